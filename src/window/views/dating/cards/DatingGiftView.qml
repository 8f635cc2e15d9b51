import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: gift

    required property ElementNode view
    property bool priced: false
    readonly property ElementNode button: view.part("button")
    readonly property string figure: view.part(priced ? "price" : "count").text

    label: button.text + ", " + figure
    ringRadius: 16
    implicitHeight: 78
    onClicked: button.press()

    Paper {
        anchors.fill: parent
        radius: 16
        depth: gift.enabled ? 3 : 0
        color: gift.figure === "0" ? Theme.inset : Theme.rose.soft
        edge: gift.figure === "0" ? Theme.edge : Theme.rose.edge
        sink: gift.sink

        Icon {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 8
            name: gift.button.icon
            size: 30
            opacity: gift.figure === "0" ? .45 : 1
        }
        OneLine {
            y: 50
            width: parent.width
            text: (gift.priced ? "🪙" : "") + gift.figure
            size: Theme.type.tileLabel
            strong: true
            color: gift.priced ? Theme.leaf.text : Theme.inkSoft
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
