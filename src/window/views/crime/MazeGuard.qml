pragma ComponentBehavior: Bound
import QtQuick
import Life.Paint
import Life.Parts

// A face under a cap, in the pool of his torch. As large as one cell.
Item {
    id: guard

    property bool dozing
    property real looks: 0 // -1 to the left, 1 to the right

    function puzzle() {
        wondering.restart()
    }

    Repeater {
        model: [2.1, 1.5]
        Rectangle {
            required property real modelData
            anchors.centerIn: parent
            width: guard.width * modelData * (guard.dozing ? .6 : 1)
            height: width
            radius: width / 2
            color: "#38FFD765"
            Behavior on width {
                NumberAnimation { duration: 250 }
            }
        }
    }
    component Piece: Cutout {
        width: guard.width
        height: guard.height
        boxWidth: 48
        boxHeight: 48
    }
    Piece { fill: "#E9B48C"; d: "M9 27 a15 16 0 1 0 30 0 a15 16 0 1 0 -30 0 Z" }
    Piece { fill: "#2F4C9A"; d: "M9 20 L5 10 Q24 -2 43 10 L39 20 Z" }
    Piece { fill: "#15112A"; d: "M8 18 H40 Q40 24 24 24.5 Q8 24 8 18 Z" }
    Piece { fill: "#FFC23D"; d: "M21 8 H27 V12.5 L24 15 L21 12.5 Z" }
    Piece { fill: "#5A3A2A"; d: "M15 37 Q18 31.5 24 33.5 Q30 31.5 33 37 Q28 38 24 36 Q20 38 15 37 Z" }
    Piece {
        x: guard.dozing ? 0 : guard.looks * guard.width / 24
        fill: "#15112A"
        d: guard.dozing ? "M15 28 H21 V29.6 H15 Z M27 28 H33 V29.6 H27 Z"
                        : "M16 28.5 a2 2 0 1 0 4 0 a2 2 0 1 0 -4 0 Z M28 28.5 a2 2 0 1 0 4 0 a2 2 0 1 0 -4 0 Z"
    }
    Icon {
        visible: guard.dozing
        x: guard.width * .6
        y: -guard.height * .2
        name: "💤"
        size: guard.width * .38
    }
    Rectangle {
        id: question
        x: guard.width * .66
        y: -guard.height * .26
        width: 22
        height: 22
        radius: 11
        color: "#FFFDF8"
        opacity: 0
        Sans {
            anchors.centerIn: parent
            text: "?"
            size: 16
            strong: true
            color: "#34264B"
        }
        NumberAnimation {
            id: wondering
            target: question
            property: "opacity"
            from: 1
            to: 0
            duration: 1400
            easing.type: Easing.InQuint
        }
    }
}
