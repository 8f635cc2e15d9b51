pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

// The castaway before the sun, the camp on the sand, the diary, four doors, and the button of the nights.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property string screenName: "island" // by which the keyboard finds its door again
    readonly property ElementNode panel: view.part("bottomPanel")
    readonly property ElementNode sleep: panel.part("sleep")
    readonly property real inset: Theme.sideOf(width)
    readonly property real column: width - 2 * inset
    // In a short window sky and dock give way to the diary: from 0 in a tall one to 1 in the shortest.
    readonly property real tight: Math.max(0, Math.min(1, (800 - height) / 240))
    readonly property real cardY: fit(236, 160)

    function fit(tall: real, low: real): real {
        return Math.round(tall + (low - tall) * tight)
    }

    color: Theme.paper

    IslandScene {
        id: scene
        width: parent.width
        height: screen.cardY + 40
        horizon: screen.cardY - screen.fit(80, 56)
        sunX: face.x + face.width / 2
        sunY: face.y + face.height * .3
        sunRadius: face.width * .45

        CampOnSand {
            x: face.x + face.width
            y: screen.cardY - height - 2
            width: screen.column - face.width - 20
            beach: screen.view.part("beach")
        }
        PersonFace {
            id: face
            x: screen.inset + 6
            y: screen.cardY + 8 - height
            width: screen.fit(136, 96)
            height: width
            part: screen.view.part("face")
        }
    }
    GemPill {
        x: screen.inset + 12
        y: 12
        panel: screen.view.part("gems")
    }
    Row {
        x: screen.inset + screen.column - width - 12
        y: 12
        spacing: 6
        Repeater {
            model: [["shop", "🛍️"], ["leave", "🏠"], ["menu", "menu"]]
            RoundButton {
                required property var modelData
                readonly property ElementNode button: screen.view.part(modelData[0])
                icon: modelData[1]
                label: button.label || button.text
                onClicked: button.press()
            }
        }
    }
    Column {
        x: face.x + face.width + 10
        y: screen.fit(70, 58)
        width: screen.column - face.width - 28

        Row {
            spacing: 8
            Serif {
                text: screen.view.part("day").text
                size: screen.fit(27, 21)
                strong: true
                wrapMode: Text.NoWrap
            }
            Pill {
                anchors.verticalCenter: parent.verticalCenter
                icon: "🧭"
                text: screen.view.part("explored").part("percent").text
                accent: Theme.plain
                size: 13
                Accessible.name: screen.view.part("explored").part("title").text + " " + text
            }
        }
        Sans {
            visible: screen.tight < .7
            width: parent.width - 50
            text: screen.view.part("name").text
            size: 15
            strong: true
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
        }
    }
    DiaryView {
        x: screen.inset
        y: values.y + values.height + 8
        width: screen.column
        height: dock.y - y
        diary: screen.view.part("diary")
        onYearPassed: scene.passNight()
    }
    Card {
        id: values
        x: screen.inset + 12
        y: screen.cardY
        width: screen.column - 24
        padding: screen.fit(12, 8)
        lift: 6
        CastawayBars { width: parent.width; owner: screen.view }
    }
    Sheet {
        id: dock
        y: parent.height - height
        width: parent.width
        height: screen.fit(172, 128)
        padding: 8
        transform: Translate { y: screen.panel.offset.y * screen.height }

        Item {
            x: screen.inset
            width: screen.column - 16
            height: parent.height

            EvenLetters {
                id: even
                words: [...doors.names.map(name => screen.panel.part(name).part("button").text), screen.panel.part("quests").text]
                room: (screen.column - 16) / 4
            }
            Row {
                id: doors
                readonly property var names: ["AdventureOccupation", "AdventureRelationships", "AdventureInventory", "AdventureActivities"]
                y: 2
                Repeater {
                    model: doors.names
                    DockButton {
                        required property string modelData
                        readonly property ElementNode door: screen.panel.part(modelData).part("button")
                        width: (screen.column - 16) / 4
                        height: screen.fit(70, 54)
                        icon: door.icon
                        text: door.text
                        letters: even.letters
                        accent: Theme.accent(door.color)
                        enabled: door.interactable
                        onClicked: door.press()
                    }
                }
            }
            DockButton {
                y: screen.fit(80, 57)
                width: (screen.column - 16) / 4
                height: screen.fit(70, 54)
                icon: "🗺️"
                text: screen.panel.part("quests").text
                letters: even.letters
                accent: Theme.gold
                onClicked: screen.panel.part("quests").press()
            }
            AgeButton {
                x: (screen.column - 16) / 4 + 4
                y: screen.fit(82, 59)
                width: parent.width - x - 4
                height: screen.fit(62, 48)
                text: screen.sleep.text
                onClicked: screen.sleep.press()
            }
        }
    }
    Hotkey { // Enter presses what has the focus
        keys: [Qt.Key_Space]
        beforeFocus: true
        onPressed: screen.sleep.press()
    }
}
