import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The scene, ending above the banner if there is one, and in front of it all that outlives scenes. Behind it lies one
// morning: the game starts before it, and whatever has no picture yet shows it.
Item {
    id: whole

    required property ElementNode stage
    readonly property ElementNode scene: scenes.count > 0 ? (scenes.itemAt(0) as ViewHost).element : null
    readonly property string logo: scene && scene.has("logo") ? scene.part("logo").text : ""

    onLogoChanged: if (logo !== "") name.text = logo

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
    GameName { id: name } // of the first scene that tells it; it stays there until the game begins
    Item {
        anchors.fill: parent
        anchors.bottomMargin: Theme.bannerRoom
        ViewStack {
            id: scenes
            part: whole.stage
        }
    }
    ViewStack {
        part: whole.stage.part("lasting")
    }
}
