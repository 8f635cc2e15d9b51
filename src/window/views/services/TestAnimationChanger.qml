import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

Rectangle {
    id: page

    required property ElementNode view
    readonly property ElementNode trigger: view.part("trigger")

    color: Theme.paper
    Column {
        anchors.centerIn: parent
        spacing: 16
        PersonFace { width: 280; height: 280; part: page.view.part("face") }
        ActionButton { width: 280; text: page.trigger.text || "Next emotion"; onClicked: page.trigger.press() }
    }
}
