import QtQuick
import Life.Theme

// One of a few that stand side by side; the chosen one has a coloured ring.
Pressable {
    id: choice

    property string text
    property string icon
    property bool on: false
    property Accent accent: Theme.plum

    label: text
    ringRadius: 18
    implicitWidth: Math.max(72, line.implicitWidth + 32)
    implicitHeight: Math.max(48, Theme.type.detail * 1.4 + 20)
    Accessible.role: Accessible.RadioButton
    Accessible.checkable: true
    Accessible.checked: on

    Paper {
        anchors.fill: parent
        radius: 18
        depth: 3
        sink: Math.max(choice.sink, choice.on ? .7 : 0)
        color: choice.on ? choice.accent.soft : Theme.quiet.soft
        edge: choice.on ? choice.accent.edge : Theme.quiet.edge
        border.width: choice.on ? 3 : 0
        border.color: choice.accent.base
        Row {
            id: line
            anchors.centerIn: parent
            spacing: 6
            Icon {
                id: picture
                visible: choice.icon !== ""
                name: choice.icon
                size: 22
                anchors.verticalCenter: parent.verticalCenter
            }
            Sans {
                width: Math.min(Math.ceil(implicitWidth), choice.width - 16 - (picture.visible ? picture.width + 6 : 0))
                text: choice.text
                size: Theme.type.detail
                strong: true
                color: choice.on ? choice.accent.text : Theme.ink
                height: choice.height
                verticalAlignment: Text.AlignVCenter
                horizontalAlignment: picture.visible ? Text.AlignLeft : Text.AlignHCenter
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 10
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                anchors.verticalCenter: parent.verticalCenter
                Accessible.ignored: true
            }
        }
    }
}
