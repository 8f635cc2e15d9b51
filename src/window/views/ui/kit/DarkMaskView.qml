pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Faces
import Life.Keys
import Life.Paint
import Life.Parts
import Life.Theme

// The night veil with a hole over one control, and beside it what I have to say about it.
Item {
    id: mask

    required property ElementNode view
    readonly property string target: view.part("mask").text
    readonly property real rim: 6          // the frame stays within the window
    readonly property string slot: view.part("top").text !== "" ? "top" : view.part("bottom").text !== "" ? "bottom" : "middle"
    readonly property real corner: Math.min(26, hole.height / 2, hole.width / 2)
    property rect hole
    property Item lit

    onTargetChanged: later.restart()
    onVisibleChanged: later.restart()

    Timer { // the control finds its place first
        id: later
        interval: 0
        onTriggered: mask.look()
    }
    Timer { // a row far down a list is drawn later
        interval: 150
        repeat: true
        running: mask.visible && !mask.lit
        onTriggered: mask.look()
    }
    Connections { // the hole moves with it
        target: mask.visible ? mask.Window.window : null
        function onAfterAnimating() { mask.follow() }
    }
    ShownPlace { id: finder }

    function look() {
        const node = target && visible ? view.tagged(target) : null
        lit = node ? finder.find(mask.Window.contentItem, node) : null
        follow()
    }
    function follow() {
        finder.reveal(lit)
        const shown = finder.paperOf(lit)
        const place = shown ? shown.mapToItem(mask, 0, 0, shown.width, shown.height) : null
        if (!place)
            return hole = Qt.rect(0, 0, 0, 0)
        const wide = place.width > width - 2 * Theme.sideOf(width) - 40 // a card: what lies behind it is not meant
        const room = (wide ? 0 : 10) * view.part("mask").scale
        const left = Math.max(rim, Math.round(place.x - room)), top = Math.max(rim, Math.round(place.y - room))
        hole = Qt.rect(left, top, Math.min(width - rim, place.x + place.width + room) - left,
            Math.min(height - rim, place.y + place.height + room) - top)
    }
    function press() {
        view.part("clickable").press()
    }
    // Where the control is not drawn, any tap goes on.
    function isMeant(x: real, y: real): bool {
        return hole.width === 0 || (x >= ring.x && x < ring.x + ring.width && y >= ring.y && y < ring.y + ring.height)
    }

    MouseArea { // what began on the ring counts, wherever the ring is by the time the finger lifts
        property bool meant
        anchors.fill: parent
        hoverEnabled: true
        cursorShape: mask.isMeant(mouseX, mouseY) ? Qt.PointingHandCursor : Qt.ArrowCursor
        onPressed: mouse => {
            if (!mask.lit)
                mask.look()
            meant = mask.isMeant(mouse.x, mouse.y)
        }
        onClicked: if (meant) mask.press()
        onWheel: wheel => wheel.accepted = true
    }
    KeyCover {}
    Hotkey {
        keys: [Qt.Key_Return, Qt.Key_Enter, Qt.Key_Space]
        beforeFocus: true
        onPressed: mask.press()
    }

    Cutout {
        readonly property rect at: mask.hole
        readonly property string bend: `A${mask.corner} ${mask.corner} 0 0 0`
        anchors.fill: parent
        fill: Theme.veil
        d: `M0 0 H${width} V${height} H0 Z` + (at.width === 0 ? "" :
            ` M${at.left + mask.corner} ${at.top} ${bend} ${at.left} ${at.top + mask.corner} V${at.bottom - mask.corner}`
            + ` ${bend} ${at.left + mask.corner} ${at.bottom} H${at.right - mask.corner} ${bend} ${at.right} ${at.bottom - mask.corner}`
            + ` V${at.top + mask.corner} ${bend} ${at.right - mask.corner} ${at.top} Z`)
    }
    Rectangle {
        id: ring
        property real breath
        visible: mask.hole.width > 0
        x: Math.max(4, mask.hole.left - 2 - breath)
        y: Math.max(4, mask.hole.top - 2 - breath)
        width: Math.min(mask.width - 4, mask.hole.right + 2 + breath) - x
        height: Math.min(mask.height - 4, mask.hole.bottom + 2 + breath) - y
        radius: mask.corner + 2 + breath
        color: "transparent"
        border.width: 3 + breath
        border.color: Qt.alpha(Theme.sun, 1 - breath / 10)

        SequentialAnimation on breath {
            running: mask.visible && !Theme.reducedMotion
            loops: Animation.Infinite
            NumberAnimation { to: 4; duration: 1000; easing.type: Easing.InOutSine }
            NumberAnimation { to: 0; duration: 1000; easing.type: Easing.InOutSine }
        }
    }

    Item { // next to the hole, on the side that is asked for if there is room
        readonly property real over: mask.hole.top - height - 22
        readonly property real under: mask.hole.bottom + 22
        readonly property bool fitsUnder: under + height < mask.height - 8
        x: Theme.sideOf(mask.width) + 12
        y: (mask.slot === "top" && over > 8) || !fitsUnder ? Math.max(8, over) : under
        width: mask.width - 2 * x
        height: Math.max(bubble.height, me.height)

        Avatar {
            id: me
            visible: face.part.alpha > 0
            width: 92
            height: 92
            accent: Theme.gold
            PersonFace {
                id: face
                anchors.fill: parent
                part: mask.view.part("face")
                round: true
            }
        }
        SpeechBubble {
            id: bubble
            readonly property string header: mask.view.part(mask.slot + "Header").text
            x: me.visible ? 110 : 0
            width: parent.width - x
            maximumWidth: width
            tail: me.visible
            lineHeight: 1.1 // its words change while it is shown
            text: (header === "" ? "" : "<b>" + header + "</b><br>") + mask.view.part(mask.slot).text
        }
    }
}
