import QtQuick

// A story's own colour: deep on its stage, a breath of it on the answers.
Accent {
    property color header
    property bool pale: false       // dark letters on the stage
    property bool dark
    property color card
    readonly property color deep: Qt.darker(header, dark ? 1.33 : 1)

    stage: deep
    stageInk: pale ? "#34264B" : "#FFFFFF"
    base: Qt.darker(deep, pale ? 1.35 : 2)
    soft: Qt.tint(dark ? card : "#FFFFFF", Qt.alpha(deep, dark || pale ? .35 : .15))
    edge: dark ? Qt.darker(soft, 1.6) : Qt.tint("#FFFFFF", Qt.alpha(deep, pale ? .85 : .40))
}
