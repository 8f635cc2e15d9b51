import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// An entry of a list in the second game: its picture, its words, and at the foot what else there is to say.
Item {
    id: place

    required property ElementNode view
    readonly property ElementNode button: view.part("button")
    property string detail: view.part("description").text
    property string price
    property bool locked: false
    property color paper: Theme.slot("DefaultBtnColor", Theme.card)
    property real iconSize: 32
    property real pictureHeight: 52
    property bool ownPicture: false // in place of the icon
    property alias picture: stage.data
    property alias foot: bottom.data

    implicitWidth: 183
    implicitHeight: words.y + words.height + (bottom.height > 0 ? bottom.height + 18 : 10) + 14

    Pressable {
        id: tile

        readonly property bool locked: place.locked

        anchors.fill: parent
        anchors.margins: 6
        anchors.bottomMargin: 8
        enabled: place.button.interactable
        label: place.button.text + (place.detail ? ", " + place.detail : "") + (place.price ? ", " + place.price : "")
        ringRadius: 20
        onPressStarted: place.button.touched()
        onClicked: place.button.press()

        WholeWords {
            id: whole
            words: place.button.text
            size: Theme.type.number
            room: tile.width - 16
        }
        Paper {
            anchors.fill: parent
            depth: place.locked ? 0 : 4
            color: place.locked ? Theme.well : place.paper
            sink: tile.sink

            Item {
                id: stage
                x: 8
                y: 10
                width: parent.width - 16
                height: place.pictureHeight

                IconTile {
                    visible: place.button.icon !== "" && !place.ownPicture
                    anchors.centerIn: parent
                    width: 68
                    height: 52
                    radius: 17
                    size: place.iconSize
                    icon: place.button.icon
                    accent: Theme.accent(place.button.color)
                    off: place.locked
                }
            }
            Column { // the titles of neighbours are level, whatever stands below them
                id: words
                x: 8
                y: stage.y + stage.height + 8
                width: parent.width - 16
                spacing: 1
                Sans {
                    width: parent.width
                    text: place.button.text
                    size: whole.letters
                    strong: true
                    color: place.locked ? Theme.inkSoft : Theme.ink
                    lineHeight: 1
                    horizontalAlignment: Text.AlignHCenter
                    maximumLineCount: 2
                    elide: Text.ElideRight
                    Accessible.ignored: true
                }
                Sans {
                    visible: text !== ""
                    width: parent.width
                    text: place.detail
                    size: Theme.type.smallest
                    color: Theme.inkSoft
                    lineHeight: 1
                    horizontalAlignment: Text.AlignHCenter
                    maximumLineCount: Theme.textScale > 1.3 ? 4 : 2
                    elide: Text.ElideRight
                    Accessible.ignored: true
                }
            }
            Column {
                id: bottom
                x: 14
                y: parent.height - height - (height > 0 ? 10 : 4)
                width: parent.width - 28

                Pill {
                    visible: place.price !== ""
                    anchors.horizontalCenter: parent.horizontalCenter
                    maximumWidth: parent.width
                    size: Theme.type.smallest
                    text: place.price
                }
            }
            Icon {
                visible: place.locked
                x: parent.width - 28
                y: 10
                name: "🔒"
                size: 16
            }
        }
    }
}
