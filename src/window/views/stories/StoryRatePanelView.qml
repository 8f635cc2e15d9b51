import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// Lies just beyond the right edge. The game moves it in: first the star, then the question.
Item {
    id: panel

    required property ElementNode view

    component Vote: ActionButton {
        required property ElementNode part
        width: 64
        size: 26
        enabled: part.interactable
        label: part.label
        onClicked: part.press()
    }

    Pressable {
        id: tab
        x: panel.width
        y: band.y
        width: panel.width * 150 / 1080
        height: 76
        label: panel.view.part("open").label
        enabled: panel.view.part("open").interactable
        onClicked: panel.view.part("open").press()
        Paper {
            width: parent.width + 24
            height: parent.height
            radius: 24
            color: Theme.slot("StoryRate", Theme.card)
        }
        Icon {
            anchors.centerIn: parent
            name: "⭐"
            size: 28
            scale: panel.view.part("star").scale
        }
    }
    Paper {
        id: band
        x: tab.x + tab.width
        y: panel.height - 92
        width: panel.width
        height: 92
        radius: 0
        color: Theme.slot("StoryRate", Theme.card)
        Serif {
            x: Theme.sideOf(panel.width) + 20
            width: votes.x - x - 12
            height: parent.height
            text: panel.view.part("text").text
            strong: true
            fontSizeMode: Text.Fit
            minimumPixelSize: Theme.type.smallest
            verticalAlignment: Text.AlignVCenter
        }
        Row {
            id: votes
            x: parent.width - width - Theme.sideOf(panel.width) - 16
            y: (parent.height - height) / 2
            spacing: 10
            Vote { part: panel.view.part("like"); text: "👍"; accent: Theme.leaf }
            Vote { part: panel.view.part("dislike"); text: "👎"; accent: Theme.coral }
        }
    }
}
