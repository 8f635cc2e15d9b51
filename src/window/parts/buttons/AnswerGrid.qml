import QtQuick

// Buttons two by two. The last one fills the odd place; equal height in a row.
Item {
    id: grid

    property real spacing: 10
    // One below the other instead, for answers that are whole sentences.
    property bool stacked: false
    default property alias buttons: box.data

    width: parent ? parent.width : implicitWidth
    implicitWidth: 326
    implicitHeight: box.total
    onStackedChanged: box.arrange()

    Item {
        id: box
        property real total: 0
        anchors.fill: parent
        onWidthChanged: arrange()
        onChildrenChanged: watch()
        Component.onCompleted: watch()

        property var watched: []
        function watch() {
            for (let i = 0; i < children.length; ++i) {
                const button = children[i]
                if (watched.includes(button))
                    continue
                watched.push(button)
                button.implicitHeightChanged.connect(box.arrange)
                button.visibleChanged.connect(box.arrange)
            }
            arrange()
        }

        function arrange() {
            if (!children) // the grid is going
                return
            const shown = []
            for (let i = 0; i < children.length; ++i)
                if (children[i].visible && children[i].implicitHeight > 0)
                    shown.push(children[i])
            let y = 0
            const perRow = grid.stacked ? 1 : 2
            for (let i = 0; i < shown.length; i += perRow) {
                const pair = shown.slice(i, i + perRow)
                const width = pair.length === 1 ? box.width : (box.width - grid.spacing) / 2
                pair.forEach(button => button.width = width)
                const height = Math.max(...pair.map(button => button.implicitHeight))
                pair.forEach((button, side) => {
                    button.x = side * (width + grid.spacing)
                    button.y = y
                    button.height = height
                })
                y += height + grid.spacing
            }
            total = Math.max(0, y - grid.spacing)
        }
    }
}
