import QtQuick
import Life.Bridge
import Life.Theme

// The scene, ending above the banner if there is one, and in front of it all that outlives scenes.
Item {
    id: whole

    required property ElementNode stage

    Item {
        anchors.fill: parent
        anchors.bottomMargin: Theme.bannerRoom
        ViewStack {
            part: whole.stage
        }
    }
    ViewStack {
        part: whole.stage.part("lasting")
    }
}
