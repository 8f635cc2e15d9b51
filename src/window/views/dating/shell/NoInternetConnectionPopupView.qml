import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// The connection is gone: a sheet from below that waits with the player, and keeps the way out in reach.
Item {
    id: root

    required property ElementNode view
    readonly property ElementNode again: view.part("tryAgain")
    readonly property ElementNode exit: view.part("exit")

    Veil { // stays where it is while the sheet slides
        y: -root.view.offset.y * root.height
        width: parent.width
        height: parent.height
    }
    Sheet {
        y: parent.height - height
        width: parent.width
        height: column.height + 52

        Column {
            id: column
            x: Theme.sideOf(root.width) + 8
            y: 12
            width: parent.width - 2 * x
            spacing: 12
            Icon {
                anchors.horizontalCenter: parent.horizontalCenter
                name: "📡"
                size: 40
            }
            Serif {
                width: parent.width
                text: root.view.part("text").text
                size: Theme.type.section
                horizontalAlignment: Text.AlignHCenter
            }
            Item {
                width: parent.width
                height: retry.height
                Spinner {
                    visible: root.view.part("loading").active
                    label: root.view.part("text").text
                    anchors.centerIn: parent
                }
                ActionButton {
                    id: retry
                    visible: root.again.active
                    width: parent.width
                    text: root.again.text
                    gold: true
                    onClicked: root.again.press()
                }
            }
            ActionButton {
                opacity: root.exit.active ? 1 : 0
                width: parent.width
                text: root.exit.text
                accent: Theme.rose
                onClicked: root.exit.press()
            }
        }
    }
    EnterKey {
        onPressed: root.again.press()
    }
}
