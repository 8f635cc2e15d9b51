import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// An answer. What it needs sits on it as a pill; a locked one looks locked and can still be pressed.
Pressable {
    id: answer

    required property ElementNode view
    readonly property ElementNode button: view ? view.part("button") : null
    readonly property ElementNode need: view ? view.part("icon") : null
    readonly property string price: view ? view.part("value").text : ""
    readonly property bool locked: button !== null && button.color === "locked"
    readonly property bool needs: locked || (need !== null && need.active)

    label: button ? button.text + (price === "" ? "" : ", " + price) : ""
    implicitWidth: 326
    implicitHeight: Math.max(52, title.implicitHeight + 20)
    onPressStarted: button.touched()
    onClicked: button.press()

    Paper {
        anchors.fill: parent
        radius: 18
        depth: answer.locked ? 2 : 4
        sink: answer.sink
        color: answer.locked ? Theme.well : Theme.storyCyan.soft
        edge: answer.locked ? Theme.edge : Theme.storyCyan.edge

        Sans {
            id: title
            x: 16
            width: parent.width - 32 - (answer.needs ? pill.width : 0)
            anchors.verticalCenter: parent.verticalCenter
            text: answer.button ? answer.button.text : ""
            strong: true
            color: answer.locked ? Theme.inkSoft : Theme.ink
            Accessible.ignored: true
        }
        Rectangle {
            id: pill
            visible: answer.needs
            x: parent.width - width - 10
            anchors.verticalCenter: parent.verticalCenter
            width: signs.width + 16
            height: Math.max(32, signs.height + 4)
            radius: height / 2
            color: answer.locked ? Theme.coral.soft : answer.price === "" ? Theme.card : Theme.leaf.soft
            Row {
                id: signs
                anchors.centerIn: parent
                spacing: 2
                Icon {
                    visible: answer.locked
                    anchors.verticalCenter: parent.verticalCenter
                    name: "🔒"
                    size: 14
                }
                Icon {
                    visible: name !== ""
                    anchors.verticalCenter: parent.verticalCenter
                    name: answer.need ? answer.need.icon : ""
                    size: 19
                }
                Sans {
                    visible: text !== ""
                    anchors.verticalCenter: parent.verticalCenter
                    text: answer.price
                    size: Theme.type.detail
                    strong: true
                    color: Theme.leaf.text
                    Accessible.ignored: true
                }
            }
        }
    }
}
