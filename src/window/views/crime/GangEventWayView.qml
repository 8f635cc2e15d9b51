import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: way

    required property ElementNode view
    readonly property ElementNode card: view.part("card")
    readonly property bool chosen: view.part("frame").active

    label: card.text + " " + view.part("chanceTitle").text + " " + chance.text
    ringRadius: 20
    implicitHeight: words.height + 24
    Accessible.role: Accessible.RadioButton
    Accessible.checkable: true
    Accessible.checked: chosen
    onClicked: card.press()

    Paper {
        anchors.fill: parent
        color: Theme.inset
        sink: Math.max(way.sink, way.chosen ? .7 : 0)
        border.width: way.chosen ? 3 : 0
        border.color: Theme.plum.base
        Column {
            id: words
            x: 14
            y: 10
            width: parent.width - 32 - chance.width
            spacing: 3
            Sans { width: parent.width; text: way.card.text; strong: true }
            Sans { width: parent.width; text: way.view.part("factors").text; size: Theme.type.smallest; color: Theme.inkSoft }
        }
        Pill {
            id: chance
            x: parent.width - width - 10
            anchors.verticalCenter: parent.verticalCenter
            text: way.view.part("chance").text
            accent: Theme.accent(way.card.color)
            size: Theme.type.tileLabel
        }
    }
}
