pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode parents: view.part("parents")

    PopupCard {
        id: card
        scale: popup.view.part("root").scale
        title: popup.view.part("header").text
        titleScale: popup.view.part("header").scale
        accent: Theme.accent(popup.view.part("icon").color)
        stageHeight: 168
        closable: popup.view.part("close").active
        closeLabel: popup.view.part("close").label
        onCloseClicked: popup.view.part("close").press()
        stage: [
            Repeater {
                model: popup.parents.rows
                DogPicture {
                    id: dog
                    required property ElementNode element
                    required property int index
                    x: card.width / 2 + (index === 0 ? 4 - width : -4)
                    y: 16
                    width: 148
                    height: 148
                    name: element.part("icon").icon
                    DogPicture {
                        visible: !name.startsWith("cup:none")
                        x: dog.index === 0 ? -22 : dog.width - 30
                        y: 78
                        width: 52
                        height: 52
                        name: dog.element.part("trophy").icon
                    }
                }
            },
            Sparks {
                anchors.centerIn: parent
                part: popup.view.part("stars")
            }
        ]

        Row {
            id: names
            width: parent.width
            Repeater {
                model: popup.parents.rows
                DogsReproductionView {
                    required property ElementNode element
                    view: element
                    width: names.width / 2
                }
            }
        }
        PopupText { text: popup.view.part("content").text; scale: popup.view.part("content").scale }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12; scale: part.scale }
        ViewRows { width: parent.width; part: popup.view.part("buttons"); spacing: 10; bottomPadding: 4; scale: part.scale }
    }
}
