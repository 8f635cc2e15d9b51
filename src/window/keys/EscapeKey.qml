import QtQuick
import Life.Keys

// Takes the way out.
Hotkey {
    keys: [Qt.Key_Escape, Qt.Key_Back]
}
