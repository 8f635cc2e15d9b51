pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Sheet {
    id: bar

    required property ElementNode view
    readonly property real each: Math.min(width - 12, 560) / (view.part("roomTab").active ? 5 : 4)

    component Door: DockButton {
        required property ElementNode part
        readonly property bool current: part.part("current").active

        visible: part.active
        width: bar.each
        height: 66
        icon: part.icon
        text: part.text
        accent: current ? Theme.rose : Theme.quiet
        badge: part.part("dot").active
        scale: current ? 1 : .86
        transformOrigin: Item.Bottom
        onClicked: part.press()

        Behavior on scale {
            NumberAnimation { duration: Theme.reducedMotion ? 0 : 200 }
        }
    }

    visible: view.active
    height: 73
    padding: 0

    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 6

        Door { part: bar.view.part("cardsTab") }
        Door { part: bar.view.part("likesTab") }
        Door { part: bar.view.part("chatsTab") }
        Door { part: bar.view.part("roomTab") }
        DockButton {
            width: bar.each
            height: 66
            scale: .86
            transformOrigin: Item.Bottom
            icon: "🏡"
            text: bar.view.part("exit").text
            onClicked: bar.view.part("exit").press()
        }
    }
}
