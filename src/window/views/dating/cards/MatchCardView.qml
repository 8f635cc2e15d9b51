import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Pressable {
    id: match

    required property ElementNode view
    readonly property ElementNode card: view.part("card")

    label: card.part("name").text
    implicitWidth: 76
    implicitHeight: 74 + name.height
    ringMargin: 0
    onClicked: view.part("button").press()

    Rectangle { x: 3; y: 1; width: 70; height: 70; radius: 35; color: Theme.rose.base }
    RoundFace { x: 6; y: 4; size: 64; part: match.card.part("face"); online: match.view.part("online") }
    OneLine {
        id: name

        y: 73
        width: parent.width
        text: match.card.part("firstName").text
        size: Theme.type.tileLabel
        strong: true
        horizontalAlignment: Text.AlignHCenter
    }
}
