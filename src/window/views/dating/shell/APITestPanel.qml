pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// For developers: what the dating server says, above the things that can be asked of it.
Rectangle {
    id: panel

    required property ElementNode view

    color: Theme.paper

    KeyCover {}
    MouseArea {
        anchors.fill: parent
    }
    Scroller {
        x: buttons.x
        y: 16
        width: buttons.width
        height: buttons.y - 28
        contentHeight: words.height
        clip: true
        Sans {
            id: words
            width: parent.width
            text: panel.view.part("text").text
            size: Theme.type.detail
        }
    }
    Column {
        id: buttons
        x: Theme.sideOf(panel.width) + 12
        y: parent.height - height - 16
        width: parent.width - 2 * x
        spacing: 6
        Repeater {
            model: ["button1", "button2", "button3", "button4", "button5", "button6", "button7", "button8", "close"]
            ActionButton {
                required property string modelData
                readonly property ElementNode button: panel.view.part(modelData)
                visible: button.active
                width: buttons.width
                height: 44
                text: button.text
                accent: modelData === "close" ? Theme.rose : Theme.plain
                onClicked: button.press()
            }
        }
    }
    EscapeKey {
        onPressed: panel.view.part("close").press()
    }
}
