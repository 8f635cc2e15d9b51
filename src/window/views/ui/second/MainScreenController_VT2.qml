import QtQuick
import Life.Theme

MainScreenController {
    id: screen

    color: "transparent"

    SectionGround {
        view: screen.view
        color: Theme.paper
    }
}
