pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// The photo as it will be, and below it what can be changed.
DatingCover {
    id: screen

    readonly property ElementNode editor: view.part("editor")
    readonly property ElementNode looks: editor.part("appearanceScreen")
    readonly property ElementNode names: editor.part("namePanel")
    readonly property ElementNode page: looks.active ? looks : names.active ? names : editor.part("parametersPanel")
    readonly property ElementNode variants: looks.part("variants")
    readonly property ElementNode backgrounds: looks.part("backgrounds")
    readonly property ElementNode chooser: looks.part("chooseBackground")
    readonly property bool trying: looks.active && !backgrounds.active

    EnterKey { onPressed: screen.editor.part("apply").press() }
    Serif {
        y: 34 - height / 2
        anchors.horizontalCenter: parent.horizontalCenter
        text: screen.editor.part("title").text
        size: Theme.type.popupTitle
        strong: true
    }
    Paper {
        id: card

        anchors.horizontalCenter: parent.horizontalCenter
        y: 70
        width: Math.min(parent.width - 24, 420)
        height: apply.y - y - 18
        radius: 26
        depth: 6

        CardPhoto {
            x: 8
            y: 8
            width: parent.width - 16
            height: controls.y - 12
            name: screen.view.part("background").icon
            face: screen.editor.part("faceContainer").part("face")

            PartDisc { x: 8; y: parent.height / 2; part: screen.variants.part("left"); icon: "back"; visible: screen.trying }
            PartDisc { x: parent.width - 52; y: parent.height / 2; part: screen.variants.part("right"); icon: "next"; visible: screen.trying }
            Pill {
                visible: screen.trying
                anchors.horizontalCenter: parent.horizontalCenter
                y: parent.height - height
                text: screen.variants.part("title").text
                accent: Theme.plum
            }
        }
        Column {
            id: controls

            x: 14
            y: parent.height - Math.max(height, 216) - 12
            width: parent.width - 28
            spacing: 10

            Row {
                width: parent.width
                spacing: 8

                PartDisc { part: screen.editor.part("pages").part("left"); icon: "back"; accent: Theme.quiet; size: 32 }
                OneLine {
                    width: parent.width - x - step.width - 8
                    text: screen.page.part("panelTitle").text
                    font.family: Theme.serif
                    size: Theme.type.section
                    strong: true
                    y: 3
                }
                Sans { id: step; y: 6; text: screen.editor.part("step").text; size: Theme.type.detail; color: Theme.inkSoft }
            }
            Serif { visible: screen.names.active; width: parent.width; text: screen.editor.part("fullName").text; size: Theme.type.story }
            Sans { visible: !screen.looks.active; width: parent.width; text: screen.view.part("fixed").text; color: Theme.inkSoft }
            Row {
                id: tabs

                readonly property real each: (width + 4) / (visibleChildren.length - 1) - 4 // without the repeater

                visible: screen.looks.active
                width: parent.width
                spacing: 4

                Repeater {
                    model: screen.looks.part("tabs").part("buttons").rows

                    Choice {
                        required property ElementNode element
                        readonly property ElementNode button: element.part("button")

                        visible: element.active
                        width: tabs.each
                        icon: element.part("icon").icon
                        label: button.text
                        on: button.on && screen.trying
                        onClicked: {
                            if (screen.chooser.on)
                                screen.chooser.press()
                            button.press()
                        }
                    }
                }
                Choice { width: tabs.each; icon: "🏞️"; label: screen.chooser.text; on: screen.chooser.on; onClicked: screen.chooser.press() }
            }
            Repeater {
                model: screen.looks.part("colors").rows

                ViewHost { width: controls.width; visible: screen.trying }
            }
            Grid {
                visible: screen.looks.active && screen.backgrounds.active
                columns: 6
                spacing: 6

                Repeater {
                    model: screen.backgrounds.rows

                    ViewHost { width: (controls.width + 6) / 6 - 6; height: 52 }
                }
            }
        }
    }
    PartButton { id: apply; x: card.x; y: parent.height - 72; width: card.width; part: screen.editor.part("apply"); gold: true }
}
