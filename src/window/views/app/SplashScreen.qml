import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// A morning before anything has happened.
Item {
    id: root

    required property ElementNode view

    Scene {
        anchors.fill: parent
        stage: "Baby"
        sunX: width / 2
        sunY: height * .42
        sunRadius: 100
        horizon: height * .62
        townX: width / 2 - 46
        torn: false
    }
    Serif {
        y: parent.height * .42 - height / 2
        width: parent.width
        text: root.view.part("logo").text
        size: 38
        strong: true
        color: Theme.sunInk
        horizontalAlignment: Text.AlignHCenter
    }
}
