import QtQuick
import Life.Bridge

InvitationCard {
    id: popup
    proposed: "stay" // nobody asked for it, and the other answer leaves the life

    ViewRows { width: parent.width; part: popup.view.part("news"); spacing: 8 }
}
