import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A new medal pops up, moves aside for its words, and goes again. Both corners stay free: the ways back are there. In a
// wide window the corner of a high popup, too. On the main screen it covers the whole purse.
Item {
    id: panel

    required property ElementNode view
    readonly property ElementNode medal: view.part("icon")
    readonly property bool open: view.part("band").active
    readonly property bool explains: view.part("description").active
    readonly property bool atHome: medal.active && view.tagged("AgeButton") !== null
    readonly property real edge: Theme.sideOf(width) + 64
    readonly property real from: edge - (atHome ? 56 : 0)
    readonly property real room: Math.min(width - edge - from, 318)

    component Words: Serif {
        property bool shown
        property real away

        x: 60
        y: (parent.height - height) / 2 + (shown ? 0 : away)
        width: parent.width - x - 10
        height: parent.height - 8
        opacity: shown ? 1 : 0
        lineHeight: 1 // one that goes by the lines would run in a circle with their size
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        verticalAlignment: Text.AlignVCenter
        Behavior on y { NumberAnimation { duration: 200 } }
        Behavior on opacity { NumberAnimation { duration: 200 } }
    }

    Item { // the band comes from behind the back arrow
        x: panel.from
        width: panel.room
        height: 70
        clip: true
        visible: band.out > 0
        Paper {
            id: band
            property real out: panel.open ? 1 : 0
            x: (out - 1) * width
            y: 6
            width: parent.width
            height: 56
            edge: Theme.sunEdge
            Accessible.role: Accessible.AlertMessage
            Accessible.name: panel.view.part("title").text
            Behavior on out { NumberAnimation { duration: Theme.reducedMotion ? 0 : 500; easing.type: Easing.OutQuad } }

            Words { text: panel.view.part("title").text; size: Theme.type.section; strong: true; shown: !panel.explains; away: -10 }
            Words { text: panel.view.part("description").text; size: Theme.type.detail; shown: panel.explains; away: 10 }
        }
    }
    Rosette {
        x: panel.from + 8 * band.out + (panel.room - width) / 2 * (1 - band.out)
        y: 8
        width: 44
        scale: panel.medal.active ? 1 : 0
        visible: scale > .2 // an emoji of less than a pixel cannot be drawn
        icon: panel.medal.icon
        metal: panel.medal.color
        Behavior on scale {
            NumberAnimation { duration: Theme.reducedMotion ? 120 : 700; easing.type: panel.medal.active ? Easing.OutBack : Easing.InBack }
        }

        Twinkle { anchors.fill: parent; visible: parent.scale >= 1 }
    }
}
