pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Sheet {
    id: bar

    required property ElementNode view
    readonly property real each: Math.min(width - 12, 560) / (view.part("roomTab").active ? 5 : 4)

    // The open one is larger. None is scaled: on some machines that cuts round corners off.
    component Door: DockButton {
        property bool current: false

        width: bar.each
        height: current ? 64 : 56
        y: 64 - height
        letters: current ? Theme.type.tileLabel : Theme.type.smallest

        Behavior on height {
            NumberAnimation { duration: Theme.reducedMotion ? 0 : 200 }
        }
    }
    component Tab: Door {
        required property ElementNode part

        visible: part.active
        current: part.part("current").active
        icon: part.icon
        text: part.text
        accent: current ? Theme.rose : Theme.quiet
        badge: part.part("dot").active
        onClicked: part.press()
    }

    visible: view.active
    height: 73
    padding: 0

    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 5 // the window ends just below their frame

        Tab { part: bar.view.part("cardsTab") }
        Tab { part: bar.view.part("likesTab") }
        Tab { part: bar.view.part("chatsTab") }
        Tab { part: bar.view.part("roomTab") }
        Door {
            icon: "🏡"
            text: bar.view.part("exit").text
            onClicked: bar.view.part("exit").press()
        }
    }
}
