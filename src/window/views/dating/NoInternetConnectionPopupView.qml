import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The connection is gone: a sheet from below that waits with the player.
Item {
    id: root

    required property ElementNode view

    Veil {
        anchors.fill: parent
    }
    Sheet {
        id: sheet
        y: parent.height - 210
        width: parent.width
        height: 210

        Serif {
            y: 28
            x: 20
            width: parent.width - 40
            text: root.view.part("text").text
            size: Theme.type.section
            horizontalAlignment: Text.AlignHCenter
        }
        Spinner {
            visible: root.view.part("loading").active
            label: root.view.part("text").text
            anchors.horizontalCenter: parent.horizontalCenter
            y: 100
        }
        ActionButton {
            visible: root.view.part("tryAgain").active
            x: 20
            y: 108
            width: parent.width - 40
            text: root.view.part("tryAgain").text
            gold: true
            onClicked: root.view.part("tryAgain").press()
        }
    }
}
