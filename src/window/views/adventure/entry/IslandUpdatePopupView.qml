import QtQuick
import Life.Bridge

InvitationCard {
    id: popup

    ViewRows { width: parent.width; part: popup.view.part("news"); spacing: 8 }
}
