pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

// What it did to me, two by two where there is room for it.
Flow {
    id: changes

    required property ElementNode part

    visible: part.active && rows.count > 0
    width: parent ? parent.width : 0
    spacing: 12
    Repeater {
        id: rows
        model: changes.part.rows
        ViewHost {
            width: rows.count > 1 && changes.width > 320 ? Math.floor((changes.width - changes.spacing) / 2) : changes.width
        }
    }
}
