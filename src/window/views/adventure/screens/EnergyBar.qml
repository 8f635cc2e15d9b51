import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The wide bar of the day's energy. A press offers to fill it.
Pressable {
    id: bar

    required property ElementNode stat

    label: meter.label + " " + meter.text
    implicitWidth: 326
    implicitHeight: Math.max(44, meter.implicitHeight)
    transform: Translate { x: bar.stat.offset.x * bar.width }
    onClicked: stat.part("energyButton").press()

    IslandMeter {
        id: meter
        width: parent.width - 40
        anchors.verticalCenter: parent.verticalCenter
        stat: bar.stat
        fill: Theme.sky.base
    }
    Rectangle {
        anchors.right: parent.right
        anchors.verticalCenter: parent.verticalCenter
        width: 30
        height: 30
        radius: 15
        color: Theme.sunSoft
        Icon { anchors.centerIn: parent; name: "plus"; size: 16; color: Theme.sunText }
    }
}
