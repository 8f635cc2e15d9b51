import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode header: view.part("header")

    color: Theme.paper
    RowList {
        anchors.fill: parent
        list: screen.view.part("list")
        ScreenHeader {
            width: parent.width
            header: screen.header
        }
    }
    ScrollFade {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 36
    }
    WaysBack {
        width: parent.width
        header: screen.header
    }
}
