import QtQuick

// Sizes of letters by what they say. The first block is set in serif, the second in sans.
QtObject {
    property real scale: 1

    readonly property real screenTitle: 28 * scale
    readonly property real name: 27 * scale
    readonly property real popupTitle: 24 * scale
    readonly property real section: 18 * scale
    readonly property real story: 18 * scale
    readonly property real ageHeading: 17 * scale
    readonly property real speech: 17 * scale
    readonly property real diary: 16 * scale

    readonly property real text: 16 * scale
    readonly property real rowTitle: 16 * scale
    readonly property real number: 15 * scale
    readonly property real detail: 14 * scale
    readonly property real tileLabel: 13 * scale
    readonly property real smallest: 12 * scale
}
