import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// Somebody whom I could be, on a coloured card.
Pressable {
    id: card

    required property ElementNode view
    readonly property ElementNode button: view.part("button")
    readonly property Accent accent: Theme.accent(button.color)

    label: button.text
    ringRadius: 20
    implicitHeight: width + 62
    onClicked: button.press()

    Paper {
        anchors.fill: parent
        color: card.accent.soft
        edge: card.accent.edge
        sink: card.sink

        PersonFace {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 6
            width: parent.width + 8
            height: width
            part: card.view.part("face")
        }
        HillLine {
            y: parent.width - 14
            width: parent.width
            height: 30
            behind: false
            near: false
            paper: card.accent.soft
        }
        Serif {
            x: 5
            y: parent.width + 12
            width: parent.width - 10
            height: 44
            text: card.button.text.replace(" ", "<br>")
            size: Theme.type.number
            strong: true
            fontSizeMode: Text.Fit
            minimumPixelSize: 10
            wrapMode: Text.NoWrap
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
}
