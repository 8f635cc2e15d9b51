pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Paint
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property var stars: [view.part("star0"), view.part("star1"), view.part("star2"), view.part("star3"), view.part("star4")]
    readonly property int given: stars.filter(star => star.color === "gold").length

    EscapeKey { onPressed: popup.view.tagged("RateUsLater").press() }
    Hotkey {
        keys: [Qt.Key_Left, Qt.Key_Right]
        onPressed: key => popup.stars[Math.max(0, Math.min(4, popup.given + (key === Qt.Key_Left ? -2 : 0)))].press()
    }
    SwipeCard {
        view: popup.view
        accent: Theme.gold
        stageHeight: 186
        stage: PersonFace {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 20
            width: 164
            height: 164
            part: popup.view.part("person")
        }
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10 }

        PopupText { text: popup.view.part("content").text }
        Row {
            x: (parent.width - width) / 2 + popup.view.part("stars").offset.x * popup.width
            spacing: 6
            Repeater {
                model: 5
                Pressable {
                    id: star
                    required property int index
                    readonly property ElementNode part: popup.stars[index]
                    readonly property bool lit: index < popup.given
                    width: 48
                    height: 48
                    ringRadius: 12
                    label: part.label
                    onClicked: part.press()
                    Cutout {
                        anchors.fill: parent
                        boxWidth: 48
                        boxHeight: 48
                        scale: star.lit ? 1 : .88
                        fill: star.lit ? Theme.sun : Theme.well
                        stroke: star.lit ? Theme.sunEdge : Theme.field
                        strokeWidth: 2.5
                        d: "M24 4 L30.2 17 L44.4 18.9 L34 28.8 L36.6 42.9 L24 36.1 L11.4 42.9 L14 28.8 L3.6 18.9 L17.8 17 Z"
                        Behavior on scale {
                            NumberAnimation { duration: Theme.motion.release; easing.type: Easing.OutBack }
                        }
                    }
                }
            }
        }
    }
}
