pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

Grid {
    id: page

    required property ElementNode view

    columns: 2
    leftPadding: 6
    enabled: view.part("current").active

    function tallest(): real {
        let height = 0
        for (let i = 0; i < all.count; ++i)
            height = Math.max(height, all.itemAt(i) ? all.itemAt(i).implicitHeight : 0)
        return height
    }
    Repeater {
        id: all
        model: page.view.part("buttons").rows
        ViewHost {
            width: (page.width - 12) / 2
            height: page.tallest()
        }
    }
}
