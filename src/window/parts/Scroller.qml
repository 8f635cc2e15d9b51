import QtQuick

// Whatever may be higher than its place. Only then does it give way to a finger at its ends, and show its bar.
Flickable {
    id: scroller

    flickableDirection: Flickable.VerticalFlick
    boundsBehavior: bar.range > 1 ? Flickable.DragOverBounds : Flickable.StopAtBounds

    ThinBar {
        id: bar
        flick: scroller
    }
}
