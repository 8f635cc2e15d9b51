import QtQuick

// Paper that is as high as what lies on it.
Item {
    id: card

    property real padding: 0
    property real spacing: 0
    property alias color: paper.color
    property alias edge: paper.edge
    property alias radius: paper.radius
    property alias depth: paper.depth
    property alias lift: paper.lift
    default property alias content: column.data

    implicitWidth: 366
    implicitHeight: column.height + 2 * padding

    Paper {
        id: paper
        anchors.fill: parent
        Column {
            id: column
            x: card.padding
            y: card.padding
            width: parent.width - 2 * card.padding
            spacing: card.spacing
        }
    }
}
