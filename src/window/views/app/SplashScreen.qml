import QtQuick
import Life.Bridge

// A morning before anything has happened: all of it lies behind the scenes.
Item {
    required property ElementNode view
}
