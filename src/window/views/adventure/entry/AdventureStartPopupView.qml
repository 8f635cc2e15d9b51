import QtQuick
import Life.Parts

InvitationCard {
    id: popup

    Medals { part: popup.view.part("medals") }
    Sans {
        visible: text !== ""
        width: parent.width
        text: popup.view.part("status").text
        strong: true
        horizontalAlignment: Text.AlignHCenter
    }
}
