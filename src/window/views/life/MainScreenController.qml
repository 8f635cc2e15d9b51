pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

// The paper theatre of a life: me before the sun, how I am, my diary, four doors, and the button of the years.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property string screenName: "main" // by which the keyboard finds its door again
    readonly property ElementNode panel: view.part("bottomPanel")
    readonly property ElementNode agePlus: panel.part("agePlus")
    readonly property ElementNode ageMinus: panel.part("ageMinus")
    readonly property string stage: view.part("stage").text
    readonly property bool jailed: view.part("jail").active
    readonly property bool leftHanded: panel.part("leftHanded").active
    readonly property real inset: Theme.sideOf(width)
    readonly property real column: width - 2 * inset

    // In a short window sky and dock give way to the diary: from 0 in a tall one to 1 in the shortest.
    readonly property real tight: Math.max(0, Math.min(1, (800 - height) / 240))
    readonly property real cardY: fit(206, 122)
    readonly property real besideButtons: (app.visible && !leftHanded ? app.x : island.visible ? island.x : inset + column) - 8

    function fit(tall: real, low: real): real {
        return Math.round(tall + (low - tall) * tight)
    }

    component WayBack: TimeButton {
        y: screen.fit(82, 59)
        height: screen.fit(62, 48)
        text: screen.ageMinus.text
        accent: screen.ageMinus.color === "" ? Theme.plum : Theme.accent(screen.ageMinus.color)
        enabled: screen.ageMinus.interactable
        onClicked: screen.ageMinus.press()
    }

    color: Theme.paper

    Timer {
        id: arriving
        interval: 700 // it slides in, and half a second more
        running: true
    }
    Scene {
        id: scene
        width: parent.width
        height: screen.cardY + 30
        horizon: screen.cardY - screen.fit(50, 26)
        stage: screen.stage
        sunX: screen.jailed ? wall.opening.x + wall.opening.width * .87 : face.x + face.width / 2
        sunY: screen.jailed ? wall.opening.y + wall.opening.height * .3 : face.y + face.height * .43
        sunRadius: screen.jailed ? 12 : face.width * .43
        town: screen.tight < .5
        readonly property int buttons: (island.visible ? 1 : 0) + (app.visible && !screen.leftHanded ? 1 : 0)
        townX: screen.inset + screen.column - 104 - 52 * buttons // beside them
        clouds: [{x: .52, y: 36, size: .8}, {x: .87, y: town ? 124 : 150, size: .6}] // clear of the name
        CellWall { // its window stands where the sun does, behind me
            id: wall
            visible: screen.jailed
            anchors.fill: parent
            opening: Qt.rect(face.x + 4, face.y - screen.fit(10, 2), face.width - 8, face.height * .6)
        }
        PersonFace {
            id: face
            x: screen.inset + 10
            y: screen.cardY + 8 - height
            width: screen.fit(140, 80)
            height: width
            part: screen.view.part("face")
        }
    }
    MoneyPill {
        id: money
        readonly property ElementNode button: screen.view.part("money").part("button")
        x: screen.inset + 12
        y: screen.fit(12, 6)
        accent: button.text.startsWith("-") ? Theme.coral : Theme.leaf
        text: Theme.money(button.text)
        onClicked: button.press()
    }
    MetaButtons {
        x: screen.leftHanded ? money.x + money.width + 8 : screen.inset + screen.column - 64 - width // beside the money or the menu
        y: screen.fit(12, 4)
        group: screen.view.part("metaButtons")
        lowest: screen.fit(81, 61) // my name begins there
    }
    RoundButton {
        x: screen.inset + screen.column - 56
        y: screen.fit(12, 4)
        icon: "menu"
        label: screen.view.part("menu").label
        mouse: !arriving.running // a click meant for the cross that was there a moment ago goes nowhere
        onClicked: screen.view.part("menu").press()
    }
    RoundButton {
        id: app
        readonly property ElementNode phone: screen.view.part("datingSim")
        visible: phone.active
        x: screen.leftHanded ? screen.inset + 12 : island.x - (island.visible ? width + 6 : 0)
        y: island.y
        icon: phone.icon
        label: phone.label
        color: Theme.rose.base
        edge: Qt.darker(Theme.rose.base, 1.35)
        badge: phone.part("dot").active
        onClicked: phone.press()
    }
    IslandButton {
        id: island
        x: screen.inset + screen.column - 56
        y: screen.cardY - height - screen.fit(14, 8)
        entry: screen.view.part("island")
    }
    Column {
        id: who
        x: face.x + face.width + 10
        y: screen.fit(78, 58)
        width: screen.column - face.width
            - (y + name.most <= island.y ? 32 : app.visible && island.visible ? screen.fit(80, 130) : app.visible || island.visible ? 80 : 32)
        Item { // two lines at most; only what needs more room gets smaller
            width: parent.width
            height: name.contentHeight
            Serif {
                id: name
                width: parent.width
                readonly property real most: screen.tight > .5 ? 1.4 * size : Math.min(2.3 * size, screen.cardY - who.y - 1.5 * Theme.type.number)
                height: most
                text: screen.view.part("name").text
                size: Theme.type.name * screen.fit(100, 76) / 100
                strong: true
                lineHeight: .88
                fontSizeMode: Text.VerticalFit
                minimumPixelSize: 13
                maximumLineCount: 4
                elide: Text.ElideRight
            }
        }
        Sans { // one line above the buttons; what is longer goes on beside them
            readonly property string work: screen.view.part("occupation").text
            readonly property string age: screen.view.part("age").text
            readonly property real from: who.y + y
            readonly property real line: 1.5 * Theme.type.number
            readonly property int rows: Math.max(1, Math.floor((screen.cardY - from) / line))
            readonly property bool above: from + line <= island.y && oneLine.advanceWidth < who.width
            width: above ? who.width : screen.besideButtons - who.x
            text: work === "" ? age : age + (rows === 1 || oneLine.advanceWidth < width ? " · " : "<br>") + work
            readonly property real widest: rows === 1 ? oneLine.advanceWidth : rows === 2 ? workLine.advanceWidth : 1 // in three it wraps
            size: Math.min(Theme.type.number, Math.max(12, .98 * Theme.type.number * width / widest))
            strong: true
            maximumLineCount: rows
            elide: Text.ElideRight
            TextMetrics {
                id: oneLine
                font.family: Theme.sans
                font.pixelSize: Theme.type.number
                font.bold: true
                text: screen.view.part("age").text + " · " + screen.view.part("occupation").text
            }
            TextMetrics {
                id: workLine
                font: oneLine.font
                text: screen.view.part("occupation").text
            }
        }
    }

    DiaryView {
        readonly property ElementNode part: diary // for the tutorial's mask, as on the card and the buttons below
        x: screen.inset
        y: screen.cardY + screen.fit(96, 86)
        width: screen.column
        height: dock.y - y
        diary: screen.view.part("diary")
        onYearPassed: scene.passYear()
    }
    Paper {
        readonly property ElementNode part: screen.view.part("parameterCard")
        x: screen.inset + 12
        y: screen.cardY
        width: screen.column - 24
        height: screen.fit(84, 78)
        color: Theme.slot("ParameterBarCounter", Theme.card)
        lift: 6
        Row {
            x: 6
            y: screen.fit(6, 3)
            EvenLetters {
                id: even
                words: cells.names.map(name => screen.view.part(name).part("button").text)
                size: Theme.type.smallest
                font.bold: false
                room: (screen.column - 36) / 5
            }
            Repeater {
                id: cells
                readonly property var names: ["happiness", "health", "smarts", "looks", "stress"]
                model: names
                ParameterCell {
                    required property string modelData
                    letters: even.letters
                    width: (screen.column - 36) / 5
                    stat: screen.view.part(modelData)
                }
            }
        }
    }

    Sheet {
        id: dock
        y: parent.height - height
        width: parent.width
        height: screen.fit(172, 128)
        padding: 8
        color: Theme.slot("PanelFrame", Theme.card)
        transform: Translate { y: screen.panel.offset.y * screen.height }
        Item {
            x: screen.inset
            width: screen.column - 16
            height: parent.height
            Row {
                id: doors
                y: 2
                anchors.horizontalCenter: parent.horizontalCenter
                readonly property var all: ["occupationButton", "assetsButton", "relationshipsButton", "activitiesButton"]
                readonly property var open: all.filter(name => screen.panel.part(name).active)
                EvenLetters {
                    id: evenDoors
                    words: doors.open.map(name => screen.panel.part(name).part("button").text)
                    room: (screen.column - 16) / 4
                }
                Repeater {
                    model: screen.leftHanded ? doors.open.slice().reverse() : doors.open
                    DockButton {
                        required property string modelData
                        readonly property ElementNode button: screen.panel.part(modelData).part("button")
                        width: (screen.column - 16) / 4
                        height: screen.fit(70, 54)
                        icon: button.icon
                        text: button.text
                        letters: evenDoors.letters
                        accent: Theme.accent(button.color)
                        enabled: button.interactable
                        onClicked: button.press()
                    }
                }
            }
            WayBack { visible: !screen.leftHanded; x: 4 }
            AgeButton {
                readonly property ElementNode button: screen.agePlus
                x: screen.leftHanded ? 4 : 86
                y: screen.fit(82, 59)
                height: screen.fit(62, 48)
                width: parent.width - 90
                text: screen.agePlus.text
                onPressStarted: screen.agePlus.touched()
                onClicked: screen.agePlus.press()
            }
            WayBack { visible: screen.leftHanded; x: parent.width - width - 4 } // Tab goes from left to right
        }
    }
    Hotkey { // Enter presses what has the focus
        keys: [Qt.Key_Space]
        beforeFocus: true
        onPressed: screen.agePlus.press()
    }
}
