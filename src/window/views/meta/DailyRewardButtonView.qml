import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// One day of the calendar: a parcel that is wrapped, today's in gold, or opened.
Item {
    id: parcel

    required property ElementNode view
    readonly property bool today: view.part("today").active
    readonly property bool opened: view.part("collected").active
    readonly property bool wrapped: !today && !opened
    readonly property ElementNode label: view.part("label")
    readonly property color ink: today ? Theme.sunInk : opened ? Theme.inkSoft : Theme.ink

    implicitHeight: 104

    Paper {
        y: 10
        width: parent.width
        height: parent.height - 14
        radius: 14
        depth: parcel.opened ? 0 : 4
        color: parcel.today ? Theme.sun : parcel.opened ? Theme.well : Theme.plum.soft
        edge: parcel.today ? Theme.sunEdge : Theme.plum.edge

        Rectangle { // the ribbon
            visible: parcel.wrapped
            y: 26
            width: parent.width
            height: 10
            color: Qt.alpha(Theme.plum.base, .45)
        }
        Icon {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 12
            name: parcel.view.part("icon").icon
            size: 30
            opacity: parcel.opened ? .5 : 1
        }
        Sans {
            x: 2
            y: 50
            width: parent.width - 4
            height: parent.height - y - 3
            text: "<b>" + parcel.view.part("title").text + "</b>" + (parcel.label.active ? "<br>" + parcel.label.text : "")
            size: Math.min(Theme.type.smallest, 13) // larger ones would shrink each to its own size
            color: parcel.ink
            lineHeight: .95
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
            wrapMode: Text.NoWrap
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Pill {
        anchors.horizontalCenter: parent.horizontalCenter
        height: 20
        text: parcel.view.part("day").text
        icon: parcel.opened ? "check" : ""
        size: 11
        accent: parcel.opened ? Theme.leaf : parcel.today ? Theme.coral : Theme.plain
    }
    Twinkle {
        anchors.fill: parent
        visible: parcel.today
    }
}
