import QtQuick
import Life.Keys

// Takes the answer that is proposed.
Hotkey {
    keys: [Qt.Key_Return, Qt.Key_Enter]
}
