pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// Somebody's card. Small it is a photo with a name, medium it adds two rows of tags, and full it scrolls to all the rest.
Paper {
    id: card

    required property ElementNode view
    readonly property bool small: view.part("small").active
    readonly property bool full: view.part("full").active
    readonly property bool loading: view.part("loading").active
    readonly property ElementNode opener: view.part("switch")
    readonly property ElementNode fame: view.part("fame")
    readonly property real inset: small ? 5 : 8
    readonly property real tagRows: 4 * Theme.type.detail + 6

    radius: small ? 20 : 26
    depth: small ? 4 : 6

    Spinner {
        visible: card.loading
        anchors.centerIn: parent
        width: 64
        height: 64
    }
    Scroller {
        id: scroll

        visible: !card.loading
        y: card.inset
        width: parent.width
        height: parent.height - 2 * card.inset - (card.full ? 8 : 0)
        contentHeight: card.full ? words.y + words.height + 12 : height
        interactive: card.full
        clip: card.full

        CardPhoto {
            id: photo

            property real opened: card.full ? 1 : 0
            readonly property real closedHeight: card.height - 2 * card.inset - title.height - (card.small ? 4 : Math.min(card.tagRows, tags.height) + 20)

            x: card.inset
            width: scroll.width - 2 * card.inset
            height: closedHeight + opened * (Math.min(closedHeight, width * .72) - closedHeight)
            name: card.view.part("background").icon
            face: card.view.part("face")

            Behavior on opened {
                NumberAnimation { duration: Theme.reducedMotion ? 0 : 200; easing.type: Easing.OutCubic }
            }
            MouseArea {
                anchors.fill: parent
                enabled: card.opener.active
                onClicked: card.opener.press()
            }
            PartDisc {
                x: parent.width - 54
                y: 10
                part: card.opener
                icon: card.full ? "down" : "up"
                enabled: true
            }
        }
        Column {
            id: words

            x: card.small ? 12 : 20
            y: photo.height + 2
            width: scroll.width - 2 * x
            spacing: 8

            Item {
                id: title

                width: parent.width
                height: name.height

                Serif {
                    id: name

                    width: Math.min(Math.ceil(implicitWidth), parent.width - badge.width - age.width - 8)
                    text: card.view.part(card.full ? "name" : "firstName").text
                    size: card.small ? Theme.type.diary : card.full ? Theme.type.popupTitle * .9 : Theme.type.name
                    strong: true
                    wrapMode: Text.NoWrap
                    elide: Text.ElideRight
                }
                Serif {
                    id: age

                    x: name.width
                    text: card.full ? "" : ", " + card.view.part("age").text
                    size: name.size
                    color: Theme.inkSoft
                    wrapMode: Text.NoWrap
                }
                FameBadge {
                    id: badge

                    anchors.right: parent.right
                    anchors.verticalCenter: parent.verticalCenter
                    part: card.fame.part("level")
                    size: card.small ? Theme.type.smallest * .9 : Theme.type.detail
                }
            }
            Bar {
                visible: card.fame.part("showSlider").active
                width: parent.width
                value: card.fame.part("experience").part("bar").fill
                fill: Theme.sun
                animated: false
            }
            Flow {
                id: tags

                width: parent.width
                spacing: 6

                Repeater {
                    model: card.view.part("tags").part("rows").rows

                    ViewHost { opacity: card.full || y < card.tagRows ? 1 : 0 }
                }
            }
            Repeater {
                model: card.full ? 1 : 0

                CardDetails { width: words.width; view: card.view }
            }
        }
    }
    ScrollFade {
        visible: card.full && !scroll.atYEnd
        x: 20
        y: scroll.y + scroll.height - height
        width: parent.width - 40
        paper: Theme.card
    }
    Hotkey {
        enabled: card.opener.active
        keys: card.full ? [Qt.Key_Down, Qt.Key_Escape] : [Qt.Key_Up]
        onPressed: card.opener.press()
    }
    onFullChanged: scroll.contentY = 0
}
