import QtQuick
import Life.Bridge
import Life.Keys
import Life.Theme

DatingPage {
    id: screen

    readonly property ElementNode nobody: view.part("nobody")

    Item {
        visible: screen.view.part("hasCards").active
        anchors.horizontalCenter: parent.horizontalCenter
        y: 16 + Math.max(0, (parent.height - 116 - height) / 2)
        width: Math.min(parent.width - 24, 420)
        height: Math.min(parent.height - 116, 620)

        SearchCard { anchors.fill: parent; view: screen.view.part("first") }
        SearchCard { anchors.fill: parent; view: screen.view.part("second") }
    }
    DatingEmpty {
        visible: screen.nobody.active
        anchors.centerIn: parent
        anchors.verticalCenterOffset: -44
        width: Math.min(parent.width - 64, 320)
        face: screen.nobody.part("me")
        text: screen.nobody.part("why").text

        PartButton { width: parent.width; part: screen.nobody.part("widen"); gold: true }
        PartButton { width: parent.width; part: screen.nobody.part("retry"); gold: true }
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height - 82
        spacing: Math.min(18, (parent.width - 256) / 3)

        PartDisc { y: 8; part: screen.view.part("previous"); icon: "back"; accent: Theme.plum; size: 52 }
        PartDisc { part: screen.view.part("dislike"); icon: "close"; accent: Theme.coral; size: 68 }
        PartDisc { y: 8; part: screen.view.part("gift"); icon: "🎁"; accent: Theme.gold; size: 52 }
        PartDisc { part: screen.view.part("like"); icon: "💚"; accent: Theme.leaf; size: 68 }
    }
    Hotkey {
        keys: [Qt.Key_Left, Qt.Key_Right, Qt.Key_Backspace]
        onPressed: key => screen.view.part(key === Qt.Key_Left ? "dislike" : key === Qt.Key_Right ? "like" : "previous").press()
    }
}
