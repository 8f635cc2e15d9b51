import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode header: view.part("header")
    readonly property ElementNode nothing: view.part("nothing")
    property color paper: Theme.paper
    property alias tiled: rows.tiled

    color: paper
    RowList {
        id: rows
        anchors.fill: parent
        list: screen.view.part("list")
        name: screen.header.part("title").text
        ScreenHeader {
            id: top
            width: parent.width
            header: screen.header
            paper: screen.paper
        }
        Item { // nobody stands there while there is something to list
            y: top.height
            width: parent.width
            height: screen.nothing.active ? me.y + me.height : 0
            visible: screen.nothing.active
            SpeechBubble {
                id: words
                anchors.horizontalCenter: parent.horizontalCenter
                y: 56
                above: true
                maximumWidth: 300
                text: screen.nothing.text
            }
            PersonFace {
                id: me
                visible: part.active
                anchors.horizontalCenter: parent.horizontalCenter
                y: words.y + words.height + 4
                width: 200
                height: 200
                part: screen.view.part("me")
            }
        }
    }
    ScrollFade {
        anchors.bottom: parent.bottom
        width: parent.width
        height: 36
        paper: screen.paper
    }
    WaysBack {
        width: parent.width
        header: screen.header
        scrolled: rows.contentY
    }
}
