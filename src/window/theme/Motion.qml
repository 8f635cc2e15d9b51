import QtQuick

// Durations in milliseconds.
QtObject {
    property bool reduced: false

    readonly property int press: 80
    readonly property int release: 120
    readonly property int popIn: reduced ? 120 : 260
    readonly property int popOut: reduced ? 120 : 160
    readonly property int veil: reduced ? 120 : 180
    readonly property int screen: reduced ? 120 : 240
    readonly property int bar: reduced ? 120 : 1000
    readonly property int year: reduced ? 120 : 700
    readonly property int diary: reduced ? 120 : 300
    readonly property int shake: reduced ? 120 : 300
}
