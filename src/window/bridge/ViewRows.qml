pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

// The rows of a part, one below the other.
Column {
    id: rows

    required property ElementNode part

    visible: part ? part.active : false
    Repeater {
        model: rows.part ? rows.part.rows : null
        ViewHost {
            width: rows.width
        }
    }
}
