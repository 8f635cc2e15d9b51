import QtQuick
import Life.Theme

// Small companion of the Age button: an icon over its word.
Pressable {
    id: button

    property string text
    property string icon: "⏳"
    property Accent accent: Theme.plum

    label: text
    ringRadius: 22
    implicitWidth: 72
    implicitHeight: 62

    Paper {
        anchors.fill: parent
        radius: 22
        depth: 5
        sink: button.sink
        color: button.accent.soft
        edge: button.accent.edge
        Icon {
            anchors.horizontalCenter: parent.horizontalCenter
            y: Math.max(2, (button.height - 52) / 2)
            size: button.height < 56 ? 20 : 24
            name: button.icon
            opacity: button.enabled ? 1 : .45
        }
        Sans {
            x: 4
            y: button.height * .68 - 5
            width: parent.width - 8
            height: parent.height - y - 2
            text: button.text
            size: Theme.type.smallest
            strong: true
            color: button.accent.text
            horizontalAlignment: Text.AlignHCenter
            fontSizeMode: Text.Fit
            minimumPixelSize: 9
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            Accessible.ignored: true
        }
    }
}
