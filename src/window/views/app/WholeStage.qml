import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The scene, ending above the banner if there is one, and in front of it all that outlives scenes. Behind it lies one
// morning: the game starts before it, and whatever has no picture yet shows it.
Item {
    id: whole

    required property ElementNode stage

    Scene {
        anchors.fill: parent
        stage: "Child"
        sunX: width / 2
        sunY: height * .3
        sunRadius: 60
        horizon: height * .62
        townX: width / 2 - 46
        torn: false
    }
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
