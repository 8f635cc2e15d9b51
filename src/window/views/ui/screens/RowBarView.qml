import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: meter

    required property ElementNode view
    readonly property ElementNode bar: view.part("bar")

    implicitWidth: 140
    implicitHeight: name.implicitHeight + 16
    Sans {
        id: name
        width: parent.width - number.width - 6
        text: meter.view.part("title").text
        size: Theme.type.smallest
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        color: Theme.inkSoft
        elide: Text.ElideRight
        wrapMode: Text.NoWrap
    }
    Sans {
        id: number
        anchors.right: parent.right
        text: meter.view.part("value").text
        size: Theme.type.smallest
        strong: true
    }
    Bar {
        y: name.height + 2
        width: parent.width
        value: meter.bar.fill
        fill: Theme.colorOf(meter.bar.color)
    }
}
