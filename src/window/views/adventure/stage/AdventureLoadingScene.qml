import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: root

    required property ElementNode view

    IslandScene {
        anchors.fill: parent
        horizon: height * .6
        sunX: width / 2
        sunY: height * .42
        Icon { anchors.centerIn: parent; anchors.verticalCenterOffset: -root.height * .2; name: "✈️"; size: 64 }
    }
    Sans {
        y: parent.height * .82
        width: parent.width
        text: root.view.part("text").text
        color: Theme.sunInk
        horizontalAlignment: Text.AlignHCenter
    }
}
