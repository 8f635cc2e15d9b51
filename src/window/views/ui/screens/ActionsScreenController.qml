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
        screenName: screen.header.part("title").text
        ScreenHeader {
            id: top
            width: parent.width
            header: screen.header
            paper: screen.paper
        }
    }
    Item { // somebody stands at the window's foot while there is nothing to list
        id: alone
        readonly property Accent ground: Theme.accent(screen.header.part("icon").color)
        visible: screen.nothing.active
        anchors.fill: parent
        SpeechBubble {
            id: words
            anchors.horizontalCenter: parent.horizontalCenter
            y: Math.max(top.height, me.y - height - 4)
            above: true
            maximumWidth: 300
            text: screen.nothing.text
        }
        HillLine {
            y: parent.height - height
            width: parent.width
            height: 76
            tint: alone.ground.base
            front: false
            near: true
        }
        PersonFace {
            id: me
            visible: part.active
            anchors.horizontalCenter: parent.horizontalCenter
            y: parent.height - height
            width: Math.min(220, alone.height - top.height - words.height - 8)
            height: width
            part: screen.view.part("me")
        }
        HillLine {
            y: parent.height - height
            width: parent.width
            height: 76
            tint: alone.ground.base
            paper: screen.paper
            behind: false
            near: false
        }
    }
    ScrollFade {
        visible: !screen.nothing.active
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
