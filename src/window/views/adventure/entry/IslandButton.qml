import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The way to the island on the main screen of a life. Its picture beats twice, rests, and beats again.
RoundButton {
    id: button

    required property ElementNode entry

    visible: entry.active
    caption: entry.part("countdown").part("timer").text
    captionRoom: width / 2 + 8 // the window ends there
    label: entry.part("islandButton").label + ", " + caption
    transform: Translate { x: button.entry.offset.x * (button.parent ? button.parent.width : 0) }
    onClicked: entry.part("islandButton").press()

    Icon {
        x: (parent.width - width) / 2
        y: (parent.height - height) / 2 - 3 + button.depth * button.sink
        name: button.entry.part("islandIcon").icon
        size: 22

        SequentialAnimation on scale {
            running: button.visible && !Theme.reducedMotion
            loops: Animation.Infinite
            PauseAnimation { duration: 1290 }
            NumberAnimation { to: 1.15; duration: 200 }
            NumberAnimation { to: 1; duration: 230 }
            NumberAnimation { to: 1.15; duration: 200 }
            NumberAnimation { to: 1; duration: 660 }
        }
    }
}
