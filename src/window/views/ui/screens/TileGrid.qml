pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Theme

// What can be done with a person or a dog. The arrows walk over the open tiles.
Item {
    id: tiles

    required property ElementNode part
    property int mostColumns: 3
    readonly property int columns: Theme.textScale > 1.3 ? 2 : mostColumns

    implicitHeight: grid.height

    // all tiles of a line are as high as the highest
    function heightOf(place: int): real {
        let highest = 0
        for (let i = place - place % columns; i < Math.min(place - place % columns + columns, all.count); ++i)
            highest = Math.max(highest, all.itemAt(i) ? all.itemAt(i).implicitHeight : 0)
        return highest
    }
    function moveFocus(by: int) {
        let at = all.count - 1
        while (at >= 0 && !all.itemAt(at).activeFocus)
            --at
        const step = at < 0 ? 1 : by
        for (at += step; at >= 0 && at < all.count; at += step)
            if (all.itemAt(at).enabled)
                return all.itemAt(at).forceActiveFocus(Qt.TabFocusReason)
    }

    Hotkey {
        keys: [Qt.Key_Left, Qt.Key_Right, Qt.Key_Up, Qt.Key_Down]
        repeats: true
        onPressed: key => tiles.moveFocus(key === Qt.Key_Left ? -1 : key === Qt.Key_Right ? 1 : key === Qt.Key_Up ? -tiles.columns : tiles.columns)
    }
    Grid {
        id: grid
        columns: tiles.columns
        spacing: 10
        Repeater {
            id: all
            model: tiles.part.rows
            CommunicationButtonView {
                required property ElementNode element
                required property int index
                view: element
                width: (tiles.width + 10) / tiles.columns - 10
                height: Math.max(implicitHeight, tiles.heightOf(index))
            }
        }
    }
}
