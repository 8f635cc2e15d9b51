import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One of the years that can be had again.
Pressable {
    id: item

    required property ElementNode view
    readonly property ElementNode toggle: view.part("toggle")

    label: title.text + ", " + about.text
    ringRadius: 16
    implicitWidth: 320
    implicitHeight: Math.max(60, words.height + 18)
    Accessible.role: Accessible.RadioButton
    Accessible.checked: toggle.on
    onClicked: toggle.press()

    Rectangle {
        anchors.fill: parent
        anchors.margins: 2
        radius: 16
        color: item.toggle.on ? Theme.plum.soft : Theme.inset
        opacity: item.toggle.on ? 1 : item.sink
    }
    Rectangle {
        x: 14
        width: 22
        height: 22
        radius: 11
        anchors.verticalCenter: parent.verticalCenter
        color: "transparent"
        border.width: 2
        border.color: item.toggle.on ? Theme.plum.base : Theme.field
        Rectangle {
            visible: item.toggle.on
            anchors.centerIn: parent
            width: 10
            height: 10
            radius: 5
            color: Theme.plum.base
        }
    }
    Column {
        id: words
        x: 50
        width: parent.width - 62
        anchors.verticalCenter: parent.verticalCenter
        Sans {
            id: title
            width: parent.width
            text: item.view.part("description").text
            size: Theme.type.rowTitle
            strong: true
            Accessible.ignored: true
        }
        Sans {
            id: about
            width: parent.width
            text: item.view.part("extended").text
            size: Theme.type.detail
            color: Theme.inkSoft
            Accessible.ignored: true
        }
    }
}
