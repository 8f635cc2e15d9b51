import QtQuick

// One colour of the game in all the strengths it is used in.
QtObject {
    property color base     // bars, marks, hills
    property color text     // readable on card and on soft
    property color soft     // tiles and button faces
    property color edge     // the solid edge below soft
    property color stage: soft
    property color stageInk
}
