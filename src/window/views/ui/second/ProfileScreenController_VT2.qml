import QtQuick
import Life.Theme

ProfileScreenController {
    id: screen

    color: "transparent"

    SectionGround {
        view: screen.view
        color: Theme.slot("ProfileBg", Theme.paper)
    }
}
