pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Paint
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view

    component Sweetheart: PersonFace {
        property int side

        x: (parent.width - width) / 2 + side * 62
        y: 50
        width: 164
        height: 164
        rotation: -9 * side
    }

    NewsCard {
        view: popup.view
        stageHeight: 210
        stage: Item {
            id: stage

            anchors.fill: parent
            anchors.bottomMargin: 4
            clip: true

            Rectangle { x: parent.width / 2 - 76; y: 22; width: 152; height: 152; radius: 76; color: Theme.dark ? Theme.moon : Theme.sun }
            Sweetheart { side: -1; part: popup.view.part("me") }
            Sweetheart { side: 1; part: popup.view.part("match") }
            Repeater {
                model: [[.5, 26, 34, 0], [.12, 44, 22, -18], [.24, 16, 16, 12], [.74, 18, 18, 16], [.9, 92, 20, 20]]

                Cutout {
                    required property var modelData

                    x: modelData[0] * stage.width - width / 2
                    y: modelData[1]
                    width: modelData[2]
                    height: width
                    rotation: modelData[3]
                    boxWidth: 24
                    boxHeight: 24
                    fill: Theme.rose.base
                    d: "M12 22 C3 15 1 12 1 8.5 C1 2.5 9 1 12 7 C15 1 23 2.5 23 8.5 C23 12 21 15 12 22 Z"
                }
            }
        }

        Serif {
            width: parent.width
            text: popup.view.part("description").text
            size: Theme.type.story
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
