import QtQuick
import Life.Bridge

// An empty stage before the player comes: the morning behind everything shows through.
Item {
    required property ElementNode view
}
