import QtQuick
import Life.Theme

// One of a few pages: the open one has a pale ground.
Pressable {
    id: tab

    property string icon
    property bool open: false
    property real size: Theme.type.tileLabel

    ringRadius: 18
    implicitWidth: 80
    implicitHeight: 44 // drawn smaller than the finger needs it

    Rectangle {
        y: 4
        width: parent.width
        height: parent.height - 8
        radius: height / 2
        color: tab.open ? Theme.plum.soft : Theme.well
        border.width: Theme.dark && !tab.open ? 1 : 0 // or it could not be told from the paper of the night
        border.color: Theme.rule
    }
    Icon {
        visible: tab.icon !== ""
        anchors.centerIn: parent
        name: tab.icon
        size: 20
        opacity: tab.open ? 1 : .7
    }
    Sans {
        visible: tab.icon === ""
        anchors.fill: parent
        text: tab.label
        size: tab.size
        strong: tab.open
        color: tab.open ? Theme.plum.text : Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        Accessible.ignored: true
    }
}
