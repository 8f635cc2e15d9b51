import QtQuick
import Life.Bridge
import Life.Theme

// A slice of the sheet that the rows of a section share: round at its ends, with the solid edge below the last one.
Item {
    id: slice

    required property ElementNode view
    readonly property bool first: view.part("first").active
    readonly property bool last: view.part("last").active
    property color paper: Theme.card
    default property alias content: box.data
    readonly property Item outline: box // without the room below the last one

    implicitWidth: 390
    implicitHeight: box.childrenRect.height + (last ? 22 : 0)

    Rectangle {
        visible: slice.last
        x: 12
        y: box.height - 36
        width: parent.width - 24
        height: 40
        radius: 20
        color: Theme.edge
    }
    Rectangle {
        visible: slice.first || slice.last
        x: 12
        width: parent.width - 24
        height: box.height
        radius: 20
        color: slice.paper
    }
    Rectangle {
        visible: !slice.first
        x: 12
        width: parent.width - 24
        height: box.height / 2 + 1
        color: slice.paper
    }
    Rectangle {
        visible: !slice.last
        x: 12
        y: box.height / 2
        width: parent.width - 24
        height: box.height / 2
        color: slice.paper
    }
    Item {
        id: box
        x: 12
        width: parent.width - 24
        height: childrenRect.height
    }
}
