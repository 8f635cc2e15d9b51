import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

ActionsScreenController {
    id: screen

    color: "transparent"
    paper: ground.color
    tiled: view.part("grid").active

    SectionGround {
        id: ground
        view: screen.view
    }
}
