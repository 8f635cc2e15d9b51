import QtQuick
import Life.Bridge
import Life.Parts

// A picture that comes to the middle, and then jumps in an arc into its place and gets as small as that.
Item {
    id: sky

    required property ElementNode view
    property real rise: 0
    property real jump: 0
    property rect goal: Qt.rect(0, 0, 0, 0)
    readonly property point start: Qt.point(view.offset.x * Window.width, view.offset.y * Window.height)

    Connections {
        target: sky.view
        function onEffect() {
            const place = finder.of(sky.view.tagged(sky.view.part("target").text), sky)
            if (!place)
                return
            sky.goal = place
            flight.restart()
        }
    }
    ShownPlace { id: finder }
    SequentialAnimation {
        id: flight
        NumberAnimation { target: sky; property: "rise"; from: 0; to: 1; duration: 900; easing.type: Easing.OutCubic }
        NumberAnimation { target: sky; property: "jump"; from: 0; to: 1; duration: 600 }
    }
    Icon {
        readonly property real middleX: sky.width / 2 - sky.rise * sky.start.x
        readonly property real middleY: sky.height / 2 - sky.rise * sky.start.y
        x: middleX + sky.jump * (sky.goal.x + sky.goal.width / 2 - middleX) - width / 2
        y: middleY + sky.jump * (sky.goal.y + sky.goal.height / 2 - middleY) - height / 2
           - 240 * sky.jump * (1 - sky.jump)
        name: sky.view.part("picture").icon
        size: 72
        scale: 1 + sky.jump * (sky.goal.width / width - 1)
    }
}
