import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The same morning, while the game gets ready.
Item {
    id: root

    required property ElementNode view
    readonly property ElementNode bar: view.part("bar")
    readonly property ElementNode line: view.part("text")
    readonly property ElementNode trouble: view.part("trouble")

    LoadingBar {
        x: 40
        y: parent.height * .82
        width: parent.width - 80
        height: 12
        value: root.bar.fill
        animated: false // the game moves it
        fill: Theme.sun
    }
    Sans {
        visible: root.line.active
        x: root.line.offset.x * parent.width
        y: parent.height * .82 + 28
        width: parent.width
        text: root.line.text
        horizontalAlignment: Text.AlignHCenter
    }
    Veil {
        anchors.fill: parent
        open: root.trouble.active
    }
    PopupCard {
        open: root.trouble.active
        icon: "📡"
        title: root.trouble.part("header").text
        closable: false
        Sans {
            width: parent.width
            text: root.trouble.part("content").text
            horizontalAlignment: Text.AlignHCenter
        }
        ActionButton {
            width: parent.width
            text: root.trouble.part("retry").text
            onClicked: root.trouble.part("retry").press()
        }
        ActionButton {
            width: parent.width
            text: root.trouble.part("back").text
            onClicked: root.trouble.part("back").press()
        }
    }
}
