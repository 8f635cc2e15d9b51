import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// An empty stage before the player comes.
Rectangle {
    required property ElementNode view

    color: Theme.slot("PopupFullBg", Theme.sky.stage)
    Scene {
        anchors.fill: parent
        horizon: height * .62
        sunX: width / 2
        sunY: height * .3
        sunRadius: 84
        torn: false
    }
}
