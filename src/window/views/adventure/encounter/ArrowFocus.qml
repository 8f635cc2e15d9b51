import QtQuick
import Life.Keys

// The arrows walk through the items of a repeater. They begin at none, so that a key still held answers nothing.
Hotkey {
    required property Repeater among

    function move(by: int) {
        const items = []
        for (let i = 0; i < among.count; ++i)
            if (among.itemAt(i).visible && among.itemAt(i).enabled)
                items.push(among.itemAt(i))
        const at = items.findIndex(item => item.activeFocus)
        if (items.length > 0)
            items[at < 0 ? 0 : (at + by + items.length) % items.length].forceActiveFocus(Qt.TabFocusReason)
    }

    keys: [Qt.Key_Left, Qt.Key_Right, Qt.Key_Up, Qt.Key_Down]
    repeats: true
    onPressed: key => move(key === Qt.Key_Left || key === Qt.Key_Up ? -1 : 1)
}
