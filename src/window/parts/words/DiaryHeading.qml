import QtQuick
import Life.Theme

// A year of the diary begins. The newest stands on gold.
Item {
    id: heading

    property string text            // "Age 24"
    property string year
    property bool now: false
    property string ink             // instead of the usual one
    property real grown: 1

    implicitWidth: 358
    implicitHeight: Math.max(32, age.implicitHeight + 6)
    Accessible.role: Accessible.Heading
    Accessible.name: Accessible.stripHtml(text)

    // The new age pops up when its year begins.
    function pop() {
        popping.restart()
    }

    Rectangle {
        id: ground
        visible: heading.now
        width: age.width + 24
        height: Math.max(28, age.implicitHeight + 2)
        radius: height / 2
        color: heading.ink === "" ? Theme.sun : Theme.rose.soft
        anchors.verticalCenter: parent.verticalCenter
        NumberAnimation on scale {
            id: popping
            running: false
            from: .6
            to: 1
            duration: Theme.motion.popIn
            easing.type: Easing.OutBack
        }
    }
    Serif {
        id: age
        x: heading.now ? 12 : 0
        width: Math.min(Math.ceil(implicitWidth), heading.width - date.width - 60)
        text: heading.text
        size: Theme.type.ageHeading * heading.grown
        strong: true
        color: heading.ink !== "" ? heading.ink : heading.now ? Theme.sunInk : Theme.ink
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        scale: ground.scale
        anchors.verticalCenter: parent.verticalCenter
        Accessible.ignored: true
    }
    Rectangle {
        x: age.x + age.width + (heading.now ? 22 : 10)
        width: parent.width - x - (heading.year === "" ? 0 : date.width + 10)
        height: 2
        radius: 1
        color: Theme.rule
        anchors.verticalCenter: parent.verticalCenter
    }
    Sans {
        id: date
        anchors.right: parent.right
        anchors.verticalCenter: parent.verticalCenter
        text: heading.year
        size: Theme.type.tileLabel
        color: Theme.inkSoft
        wrapMode: Text.NoWrap
    }
}
