import QtQuick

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
