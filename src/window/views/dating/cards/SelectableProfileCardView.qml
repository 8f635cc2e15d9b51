import QtQuick
import Life.Bridge
import Life.Parts

Pressable {
    id: cell

    required property ElementNode view
    readonly property ElementNode button: view.part("button")

    label: view.part("card").part("name").text
    ringRadius: 20
    onClicked: button.press()

    ProfileCardView {
        anchors.fill: parent
        view: cell.view.part("card")
        sink: cell.sink

        Icon { x: 10; y: 10; name: cell.button.icon; size: 20 }
    }
}
