pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

// Somebody stands on the stage and gets a name, a start, a face. The pages lie on the sheet below; a finger that
// pushes the stage aside turns them.
Rectangle {
    id: screen

    required property ElementNode view
    property var values // the sliders of the second page
    readonly property ElementNode editor: view.part("editor")
    readonly property ElementNode pages: editor.part("pages")
    readonly property ElementNode face: editor.part("faceContainer")
    readonly property ElementNode name: editor.part("namePanel")
    readonly property ElementNode start: editor.part("parametersPanel")
    readonly property ElementNode looks: editor.part("appearanceScreen")

    readonly property real turned: -pages.part("content").offset.x // 0 to 2, on the way also between
    readonly property real side: Theme.sideOf(width)
    readonly property real column: width - 2 * side
    readonly property real ground: height - dock.height - between(namePage.height, startPage.height, looksPage.height)
    readonly property real head: Math.max(80, Math.min(350, column * .9, ground - words.height - 26))

    // Of one value for each page, the one that holds now.
    function between(first: real, second: real, third: real): real {
        return turned < 1 ? first + (second - first) * turned : second + (third - second) * (turned - 1)
    }

    color: Theme.card

    EnterKey {
        enabled: !screen.editor.part("ignoreConfirmKey").active
        onPressed: screen.editor.part("apply").press()
        onEnabledChanged: if (!enabled) next.focus = false // its words were others when it was chosen
    }

    Scene {
        width: parent.width
        height: screen.ground + 40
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
        y: screen.ground - height + 8 + screen.face.offset.y * screen.height * .3
        width: screen.head
        height: width
        part: screen.face.part("face")
    }
    Sparks {
        x: person.x + person.width / 2
        y: person.y + person.height / 2
        part: screen.face.part("particles")
    }
    Item { // where a finger turns the pages
        width: parent.width
        height: screen.ground
        DragHandler {
            readonly property ElementNode touch: screen.pages.part("touch")
            target: null
            yAxis.enabled: false
            onActiveChanged: {
                if (active)
                    touch.dragBegan(centroid.scenePressPosition.x / screen.width, centroid.scenePressPosition.y / screen.height)
                else
                    touch.dragEnded(centroid.scenePosition.x / screen.width, centroid.scenePosition.y / screen.height)
            }
            onCentroidChanged: if (active) touch.dragged(centroid.scenePosition.x / screen.width, centroid.scenePosition.y / screen.height)
        }
    }
    Column {
        id: words
        x: screen.side + 64
        y: 14
        width: screen.column - 128
        Sans {
            width: parent.width
            text: screen.editor.part("title").text
            size: Theme.type.detail
            strong: true
            horizontalAlignment: Text.AlignHCenter
        }
        Serif {
            width: parent.width
            text: screen.editor.part("fullName").text
            size: Theme.type.name
            strong: true
            horizontalAlignment: Text.AlignHCenter
            height: Math.min(implicitHeight, 40)
            fontSizeMode: Text.Fit
            minimumPixelSize: 17
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            Accessible.role: Accessible.Heading
            Accessible.name: Accessible.stripHtml(text)
        }
    }
    SpeechBubble { // where there is room above the head
        readonly property real hair: person.y + person.height * .13
        visible: text !== "" && hair - words.y - words.height > height + 30
        above: true
        x: (parent.width - width) / 2
        y: hair - height - 20
        maximumWidth: screen.column - 90
        text: screen.editor.part("content").text
    }
    RoundButton {
        readonly property ElementNode arrow: screen.pages.part("left")
        visible: arrow.active
        x: screen.side + 12
        y: 12
        icon: "back"
        label: arrow.label
        onClicked: arrow.press()
    }

    // ---- try on: the variants of a part go by on both sides of the face
    component Other: RoundButton {
        required property ElementNode arrow
        y: person.y + person.height * .5
        width: 52
        height: 52
        visible: screen.looks.active
        enabled: arrow.interactable
        label: arrow.label
        opacity: enabled ? 1 : .5
        onClicked: arrow.press()
    }
    Other {
        x: screen.side + 12
        arrow: screen.looks.part("variants").part("left")
        icon: "back"
    }
    Other {
        x: screen.side + screen.column - 64
        arrow: screen.looks.part("variants").part("right")
        icon: "next"
    }

    Sheet {
        y: screen.ground
        width: parent.width
        height: parent.height - y
        padding: 0
        Item {
            width: parent.width
            height: parent.height
            clip: true
            component Page: Column {
                id: page
                required property int place
                required property ElementNode panel
                x: screen.side + 16 + (place - screen.turned) * screen.width
                width: screen.column - 32
                topPadding: 14
                bottomPadding: 6
                spacing: 10
                visible: Math.abs(place - screen.turned) < 1
                Row {
                    width: parent.width
                    bottomPadding: 10 - page.spacing
                    Serif {
                        width: parent.width - step.width
                        text: page.panel.part("panelTitle").text
                        size: Theme.type.section
                        strong: true
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 14
                        wrapMode: Text.NoWrap
                    }
                    Sans {
                        id: step
                        anchors.verticalCenter: parent.verticalCenter
                        text: screen.editor.part("step").text
                        size: Theme.type.detail
                        color: Theme.inkSoft
                    }
                }
            }
            Page {
                id: namePage
                place: 0
                panel: screen.name
                TextEntry {
                    readonly property ElementNode input: screen.name.part("input")
                    width: parent.width
                    text: input.text
                    placeholder: input.placeholder
                    maximumLength: input.limit
                    capitals: input.names
                    onEdited: text => input.type(text)
                }
                Row {
                    id: genders
                    visible: part.active
                    readonly property ElementNode part: screen.name.part("genders")
                    width: parent.width
                    spacing: 10
                    Choice {
                        width: (parent.width - 10) / 2
                        icon: "👩"
                        text: genders.part.part("female").text
                        on: genders.part.part("femaleOn").active
                        onClicked: genders.part.part("female").press()
                    }
                    Choice {
                        width: (parent.width - 10) / 2
                        icon: "👨"
                        text: genders.part.part("male").text
                        on: genders.part.part("maleOn").active
                        onClicked: genders.part.part("male").press()
                    }
                }
            }
            Page {
                id: startPage
                place: 1
                panel: screen.start
                spacing: 2
                Repeater {
                    model: screen.values
                    StartValue {
                        required property string modelData
                        visible: part.active
                        width: startPage.width
                        part: screen.start.part(modelData)
                    }
                }
            }
            Page {
                id: looksPage
                place: 2
                panel: screen.looks
                LookControls { width: parent.width; part: screen.looks }
            }
        }
    }
    Pill { // what is tried on
        visible: screen.looks.active
        anchors.horizontalCenter: parent.horizontalCenter
        y: screen.ground + 15 - height
        text: screen.looks.part("variants").part("title").text
        accent: Theme.plum
        size: Theme.type.text
    }

    Item {
        id: dock
        readonly property ElementNode dice: screen.editor.part("random")
        x: screen.side + 16
        y: parent.height - height
        width: screen.column - 32
        height: 86
        DiceButton {
            visible: dock.dice.active
            y: 6
            text: dock.dice.text
            icon: dock.dice.icon
            label: dock.dice.label + " " + text
            onClicked: dock.dice.press()
        }
        ActionButton {
            id: next
            property real start: dock.dice.active ? 86 : 0
            x: start
            y: 6
            width: parent.width - start
            height: 62
            text: screen.editor.part("apply").text
            gold: true
            size: Theme.type.section
            onClicked: screen.editor.part("apply").press()
            Behavior on start {
                NumberAnimation { duration: Theme.motion.screen; easing.type: Easing.OutCubic }
            }
        }
    }
}
