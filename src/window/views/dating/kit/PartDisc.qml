import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A round button of any size that presses a part.
Pressable {
    id: disc

    required property ElementNode part
    property string icon
    property Accent accent: Theme.plain
    property real size: 44

    visible: part.active
    enabled: part.interactable
    label: part.label
    ringRadius: size / 2
    implicitWidth: size
    implicitHeight: size
    onClicked: part.press()

    Paper {
        anchors.fill: parent
        radius: width / 2
        depth: disc.size > 50 ? 4 : 3
        color: disc.enabled ? disc.accent.soft : Theme.well
        edge: disc.enabled ? disc.accent.edge : Theme.edge
        sink: disc.sink

        Icon {
            anchors.centerIn: parent
            name: disc.icon
            size: disc.size * .48
            color: disc.accent.text
            opacity: disc.enabled ? 1 : .4
        }
    }
}
