pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Parts
import Life.Theme

// A story's question, or its reply, on the story's own stage.
Item {
    id: popup

    required property ElementNode view
    readonly property string design: view.part("design").icon
    readonly property Accent answerAccent: Theme.dark && design === "black" ? Theme.storyBlue : card.accent
    readonly property ElementNode person: view.part("person")
    readonly property var actors: view.part("scene").icon.split(" ").filter(actor => actor !== "")

    // The keyboard begins at no answer, so that the key that aged gives none.
    function moveFocus(by: int) {
        const buttons = []
        for (let i = 0; i < answers.count; ++i)
            buttons.push(answers.itemAt(i))
        const at = buttons.findIndex(button => button.activeFocus)
        const next = buttons[at < 0 ? 0 : at + by]
        if (next)
            next.forceActiveFocus(Qt.TabFocusReason)
    }
    Hotkey {
        keys: [Qt.Key_Left, Qt.Key_Right, Qt.Key_Up, Qt.Key_Down]
        repeats: true
        onPressed: key => popup.moveFocus(key === Qt.Key_Left ? -1 : key === Qt.Key_Right ? 1 : key === Qt.Key_Up ? -2 : 2)
    }

    PopupCard {
        id: card
        title: popup.view.part("header").text
        titleOnStage: true
        closable: false
        accent: Theme.story(popup.design)
        stageHeight: Math.round(set.height * set.scale)
        footer: ViewRows { width: parent.width; part: popup.view.part("button") }
        stage: StoryStage {
            id: set
            design: popup.view.part("cell").active && popup.design === "black" ? "cell" : popup.design
            accent: card.accent
            transformOrigin: Item.TopLeft
            scale: card.width / width

            PersonFace {
                x: popup.actors.length > 2 ? 76 : 92
                y: 62
                width: 126
                height: 126
                part: popup.person
                visible: part.active
            }
            Row {
                id: cast
                // The first one leads; beside a face they all move closer.
                readonly property real lead: !popup.person.active ? 60 : [56, 50, 42][popup.actors.length - 1] || 0
                x: (popup.person.active ? 274 : 226) - width / 2
                y: 170 - height
                height: lead * 1.25
                spacing: popup.person.active ? -2 : 2
                Repeater {
                    model: popup.actors
                    Icon {
                        required property string modelData
                        required property int index
                        y: cast.height - height
                        name: modelData
                        size: cast.lead * [1, .8, .68][index]
                    }
                }
            }
        }

        Serif {
            width: parent.width
            text: popup.view.part("content").text
            size: Theme.type.story
            lineHeight: 1.14
            bottomPadding: grid.visible ? 8 : 0
        }
        AnswerGrid {
            id: grid
            visible: popup.view.part("buttons").active
            Repeater {
                id: answers
                model: popup.view.part("buttons").rows
                ActionButton {
                    required property ElementNode element
                    readonly property ElementNode button: element ? element.part("button") : null
                    minimumHeight: 68
                    size: Theme.type.number
                    accent: button && button.color ? Theme.accent(button.color) : popup.answerAccent
                    icon: button ? button.icon : ""
                    text: button ? button.text : ""
                    onPressStarted: button.touched()
                    onClicked: button.press()
                }
            }
        }
    }
    ViewStack {
        part: popup.view.part("rate")
    }
}
