pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

// I stand under the sky of my age and try things on: they go by on both sides of my face, their colours lie below.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode variants: view.part("variants")
    readonly property ElementNode apply: view.part("apply")

    readonly property real side: Theme.sideOf(width)
    readonly property real column: width - 2 * side
    readonly property real ground: height - controls.height
    readonly property real head: Math.max(80, Math.min(400, column * .96, ground - 90))

    color: Theme.card

    EnterKey { onPressed: screen.apply.press() }

    Scene {
        width: parent.width
        height: screen.ground + 40
        stage: screen.view.part("stage").text
        horizon: screen.ground - 60
        sunX: width / 2
        sunY: person.y + person.height * .5
        sunRadius: screen.head * .43
        townX: screen.side + screen.column - 88
        torn: false
    }
    PersonFace {
        id: person
        x: (parent.width - width) / 2
        y: screen.ground - height + 8
        width: screen.head
        height: width
        part: screen.view.part("face")
    }
    Serif {
        x: screen.side + 64
        y: 14
        width: screen.column - 128
        height: 40
        text: screen.view.part("header").part("title").text
        size: Theme.type.name
        strong: true
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        fontSizeMode: Text.Fit
        minimumPixelSize: 17
        wrapMode: Text.NoWrap
        Accessible.role: Accessible.Heading
        Accessible.name: text
    }

    component Other: RoundButton {
        required property ElementNode arrow
        y: person.y + person.height * .62
        width: 52
        height: 52
        activeFocusOnTab: false // the arrow keys do it
        enabled: arrow.interactable
        label: arrow.label
        opacity: enabled ? 1 : .5
        onClicked: arrow.press()
    }
    Other { x: screen.side + 12; arrow: screen.variants.part("left"); icon: "back" }
    Other { x: screen.side + screen.column - 64; arrow: screen.variants.part("right"); icon: "next" }

    Sheet {
        y: screen.ground
        width: parent.width
        height: parent.height - y
        padding: 0
    }
    Column {
        id: controls
        x: screen.side + 16
        y: screen.ground
        width: screen.column - 32
        topPadding: 26
        bottomPadding: 18
        spacing: 10
        Serif {
            width: parent.width
            text: screen.view.part("splitter").text
            size: Theme.type.section
            strong: true
        }
        LookControls { width: parent.width; part: screen.view }
        Sans {
            visible: text !== ""
            width: parent.width
            text: screen.view.part("locked").text
            size: Theme.type.detail
            color: Theme.inkSoft
            horizontalAlignment: Text.AlignHCenter
        }
        ActionButton {
            width: parent.width
            height: 62
            text: screen.apply.text
            gold: true
            size: Theme.type.section
            onClicked: screen.apply.press()
        }
    }
    Pill { // what is tried on
        anchors.horizontalCenter: parent.horizontalCenter
        y: screen.ground + 15 - height
        text: screen.variants.part("title").text
        accent: Theme.plum
        size: Theme.type.text
    }
    WaysBack {
        width: parent.width
        header: screen.view.part("header")
    }
}
