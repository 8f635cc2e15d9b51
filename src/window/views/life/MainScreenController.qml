pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// The paper theatre of a life: me before the sun, how I am, my diary, four doors, and the button of the years.
Rectangle {
    id: screen

    required property ElementNode view
    readonly property ElementNode panel: view.part("bottomPanel")
    readonly property ElementNode agePlus: panel.part("agePlus")
    readonly property ElementNode ageMinus: panel.part("ageMinus")
    readonly property string stage: view.part("stage").text
    readonly property bool leftHanded: panel.part("leftHanded").active
    readonly property real inset: Theme.sideOf(width)
    readonly property real column: width - 2 * inset

    color: Theme.paper

    Scene {
        id: scene
        width: parent.width
        horizon: 156
        stage: screen.stage
        sunX: screen.inset + 80
        townX: screen.inset + screen.column - 104
        clouds: [{x: .52, y: 36, size: .8}, {x: .87, y: 124, size: .6}] // clear of the name
        PersonFace {
            x: screen.inset + 10
            y: 74
            width: 140
            height: 140
            part: screen.view.part("face")
        }
        Row { // the bars of a cell
            visible: screen.view.part("jail").active
            x: screen.inset + 12
            y: 60
            spacing: 28
            Repeater {
                model: 5
                Rectangle {
                    width: 5
                    height: 160
                    radius: 2
                    color: Qt.alpha(Theme.ink, .55)
                }
            }
        }
    }
    MoneyPill {
        readonly property ElementNode button: screen.view.part("money").part("button")
        x: screen.inset + 12
        y: 12
        text: "$" + button.text
        onClicked: button.press()
    }
    RoundButton {
        x: screen.inset + screen.column - 56
        y: 12
        icon: "menu"
        label: screen.view.part("menu").label
        onClicked: screen.view.part("menu").press()
    }
    Column {
        x: screen.inset + 160
        y: 78
        width: screen.column - 172
        Item { // two lines at most; only what needs more room gets smaller
            width: parent.width
            height: name.contentHeight
            Serif {
                id: name
                width: parent.width
                height: Math.min(2.3 * size, 92)
                text: screen.view.part("name").text
                size: Theme.type.name
                strong: true
                lineHeight: .88
                fontSizeMode: Text.VerticalFit
                minimumPixelSize: 13
                maximumLineCount: 4
                elide: Text.ElideRight
            }
        }
        Sans {
            readonly property string work: screen.view.part("occupation").text
            width: parent.width
            text: screen.view.part("age").text + (work === "" ? "" : " · " + work)
            size: Theme.type.number
            strong: true
            maximumLineCount: 2
            elide: Text.ElideRight
        }
    }

    DiaryView {
        x: screen.inset
        y: 302
        width: screen.column
        height: dock.y - y
        diary: screen.view.part("diary")
        onYearPassed: scene.passYear()
    }
    Paper {
        x: screen.inset + 12
        y: 206
        width: screen.column - 24
        height: 84
        lift: 6
        Row {
            x: 6
            y: 6
            Repeater {
                model: ["happiness", "health", "smarts", "looks", "stress"]
                ParameterCell {
                    required property string modelData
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
        height: 172
        padding: 8
        transform: Translate { y: screen.panel.offset.y * screen.height }
        Item {
            x: screen.inset
            width: screen.column - 16
            height: 150
            Row {
                id: doors
                y: 2
                anchors.horizontalCenter: parent.horizontalCenter
                readonly property var all: ["occupationButton", "assetsButton", "relationshipsButton", "activitiesButton"]
                readonly property var open: all.filter(name => screen.panel.part(name).active)
                Repeater {
                    model: doors.open
                    DockButton {
                        required property string modelData
                        readonly property ElementNode door: screen.panel.part(modelData).part("button")
                        width: (screen.column - 16) / 4
                        icon: door.icon
                        text: door.text
                        accent: Theme.accent(door.color)
                        enabled: door.interactable
                        onClicked: door.press()
                    }
                }
            }
            TimeButton {
                x: screen.leftHanded ? parent.width - width - 4 : 4
                y: 82
                text: screen.ageMinus.text
                enabled: screen.ageMinus.interactable
                onClicked: screen.ageMinus.press()
            }
            AgeButton {
                x: screen.leftHanded ? 4 : 86
                y: 82
                width: parent.width - 90
                text: screen.agePlus.text
                onClicked: screen.agePlus.press()
            }
        }
    }
    Shortcut {
        sequence: "Space"
        autoRepeat: false
        enabled: !(screen.Window.activeFocusItem as Pressable) // there it presses what has the focus
        onActivated: screen.agePlus.press()
    }
}
