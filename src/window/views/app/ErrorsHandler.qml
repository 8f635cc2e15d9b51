import QtQuick
import Life.Bridge

// What tells of errors lies above everything.
Item {
    id: errors

    required property ElementNode view

    ViewStack {
        part: errors.view
    }
}
