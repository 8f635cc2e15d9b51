pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

// Gifts side by side, each with its price, or with how many of it somebody has.
Row {
    id: row

    required property ElementNode list
    property bool priced: false

    spacing: 6

    Repeater {
        id: gifts

        model: row.list.part("rows").rows

        DatingGiftView {
            required property ElementNode element

            width: (row.width + 6) / Math.max(5, gifts.count) - 6
            view: element
            priced: row.priced
        }
    }
}
