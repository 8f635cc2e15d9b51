import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Item {
    id: popup

    required property ElementNode view
    readonly property ElementNode stamp: view.part("stamp")
    readonly property color ink: Theme.accent(stamp.color).base

    PopupCard {
        icon: popup.view.part("icon").icon
        title: popup.view.part("header").text
        accent: Theme.sky
        closable: false
        footer: ViewRows { width: parent.width; part: popup.view.part("buttons") }

        PopupText { text: popup.view.part("content").text }
        ViewRows { width: parent.width; part: popup.view.part("info"); spacing: 12 }
        Item {
            width: parent.width
            height: 58

            Rectangle {
                anchors.centerIn: parent
                width: word.implicitWidth + 36
                height: 44
                radius: 8
                rotation: -5
                color: "transparent"
                border.color: popup.ink
                border.width: 3

                Sans {
                    id: word
                    anchors.centerIn: parent
                    text: popup.stamp.text
                    color: popup.ink
                    size: Theme.type.popupTitle
                    strong: true
                    wrapMode: Text.NoWrap
                    font.capitalization: Font.AllUppercase
                    font.letterSpacing: 2
                }
                NumberAnimation on scale {
                    from: Theme.motion.reduced ? 1 : 1.2
                    to: 1
                    duration: Theme.motion.popIn
                    easing.type: Easing.InQuart
                }
            }
        }
    }
}
