import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A strip at the foot of the window. The scene ends above it.
Item {
    id: banner

    required property ElementNode view

    Binding { target: Theme; property: "bannerRoom"; value: banner.visible ? strip.height : 0 }
    Rectangle {
        id: strip
        y: parent.height - height
        width: parent.width
        height: 50
        color: Theme.sky.stage
        MouseArea { anchors.fill: parent }
        HillLine { width: parent.width; height: parent.height; tint: Theme.leaf.base; gentle: true; front: false; opacity: .5 }
        Rectangle { width: parent.width; height: 2; color: Theme.edge }
        Serif {
            x: 14
            width: mark.x - 24
            height: parent.height
            text: banner.view.part("slogan").text
            size: Theme.type.detail
            strong: true
            lineHeight: .9
            maximumLineCount: 2
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        PlaceholderMark {
            id: mark
            x: parent.width - width - 10
            anchors.verticalCenter: parent.verticalCenter
            text: banner.view.part("mark").text
        }
    }
}
