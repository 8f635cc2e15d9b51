pragma ComponentBehavior: Bound
import QtQuick
import Life.Faces
import Life.Theme

// The stage every menu opens with: its colour, its hills, one actor.
Item {
    id: stage

    property string icon            // an `Icon`, or "thing:" and the layers of a `Thing`
    property string title
    property string text
    property Accent accent: Theme.plum
    property color paper: Theme.paper
    property real inset: 0          // height of the phone's cut-out

    readonly property real side: Theme.sideOf(width)
    readonly property string thing: icon.startsWith("thing:") ? icon.slice(6) : ""

    implicitWidth: 390
    implicitHeight: Math.max(184, words.y + words.height + 46 - inset) + inset
    clip: true

    Rectangle {
        width: parent.width
        height: parent.height - 4
        color: stage.accent.stage
    }
    Repeater {
        model: [78, 56]
        Rectangle {
            required property int modelData
            x: actor.x + actor.width / 2 - modelData
            y: actor.y + actor.height / 2 - modelData
            width: 2 * modelData
            height: width
            radius: modelData
            color: Qt.alpha(stage.accent.base, modelData > 60 ? .14 : .18)
        }
    }
    HillLine {
        y: parent.height - 58
        width: parent.width
        tint: stage.accent.base
        front: false
    }
    Icon {
        id: actor
        x: parent.width - stage.side - 148
        y: stage.height - 129
        name: stage.thing === "" ? stage.icon : ""
        size: 76
    }
    Thing {
        visible: stage.thing !== ""
        x: parent.width - stage.side - 180
        y: stage.height - 16 - height
        width: 160
        height: 112
        layers: stage.thing
        night: Theme.dark
    }
    HillLine {
        y: parent.height - 58
        width: parent.width
        tint: stage.accent.base
        paper: stage.paper
        behind: false
    }
    WholeWords {
        id: title
        words: stage.title
        size: Theme.type.screenTitle * Math.min(1, stage.width / 375)
        room: words.width
        font.family: Theme.serif
    }
    Column {
        id: words
        x: stage.side + 16
        y: stage.inset + 62
        width: parent.width - 2 * stage.side - 32 - 148
        Serif {
            width: parent.width
            text: stage.title
            size: title.letters
            strong: true
            color: stage.accent.stageInk
            lineHeight: lineCount > 1 ? .92 : 1
            maximumLineCount: 3
            elide: Text.ElideRight
            Accessible.role: Accessible.Heading
            Accessible.name: Accessible.stripHtml(text)
        }
        Sans {
            width: parent.width
            text: stage.text
            size: Theme.type.number
            color: stage.accent.stageInk
            lineHeight: lineCount > 1 ? 1.05 : 1
            maximumLineCount: 4
            elide: Text.ElideRight
        }
    }
}
