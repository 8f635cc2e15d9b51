import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts

// A small head that wears one variant.
Choice {
    required property ElementNode view

    width: 62
    height: 62
    activeFocusOnTab: false // the arrow keys walk the strip
    label: view.part("button").text
    on: view.part("button").on
    onClicked: view.part("button").press()

    PersonFace {
        anchors.centerIn: parent
        width: 54
        height: 54
        round: true
        part: parent.view.part("face")
    }
}
