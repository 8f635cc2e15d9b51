import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The gift that waits and the event of the week, on the sky of the main screen.
Row {
    id: buttons

    required property ElementNode group
    property real lowest: 1000      // where on the screen the clock has to end
    readonly property ElementNode medal: group.tagged("NewMedal")
    readonly property bool covered: medal !== null && medal.part("icon").active // what sticks out would peep round it
    readonly property ElementNode gift: group.part("gift")
    readonly property ElementNode challenge: group.part("event")

    visible: group.active
    spacing: 8
    transform: Translate { x: buttons.group.offset.x * buttons.Window.width }

    RoundButton {
        visible: buttons.gift.active
        icon: "🎁"
        badge: !buttons.covered
        label: buttons.gift.label
        onClicked: buttons.gift.press()
    }
    RoundButton {
        visible: buttons.challenge.active
        icon: "🏆"
        badge: !buttons.covered && buttons.challenge.part("eventWaits").active
        label: buttons.challenge.label
        onClicked: buttons.challenge.press()

        Rectangle { // too long for a caption: it hangs below its neighbours
            visible: !buttons.covered
            x: Math.min((parent.width - width) / 2, parent.width + 4 - width) // beside the menu
            y: Math.min(45, buttons.lowest - height - buttons.y)
            width: timer.implicitWidth + 12
            height: 17
            radius: 8.5
            color: Theme.ink
            Sans {
                id: timer
                anchors.centerIn: parent
                text: buttons.challenge.part("eventTimer").text
                size: 11
                strong: true
                color: Theme.paper
                wrapMode: Text.NoWrap
            }
        }
    }
}
