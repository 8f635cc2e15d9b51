pragma ComponentBehavior: Bound
import QtQuick
import Life.Keys
import Life.Theme

// The card of every popup: a small stage with one actor, the title, and below it whatever it holds. Stands in the middle
// of its parent; what is too high for the window scrolls.
Item {
    id: card

    property string icon
    property string title
    property bool titleOnStage: false       // stories write on the sky, the others on paper
    property Accent accent: Theme.sky
    property real stageHeight: titleOnStage ? 196 : 136
    readonly property real actorSize: width < 330 ? 124 : 164   // of somebody who speaks: leaves the words room
    property real iconScale: 1
    property real titleScale: 1
    property bool closable: true
    property string closeLabel
    property bool open: true
    property alias stage: scenery.data      // drawn between the hills, in place of the icon
    property alias sky: heaven.data         // drawn behind them all
    property alias footer: foot.data        // stays in sight below what scrolls, unless it is too high for that
    default property alias content: column.data
    readonly property real room: (parent ? parent.height : 844) - 24

    readonly property color paper: Theme.slot("PopupBg", Theme.card)
    // Only the plain stage: one in another colour tells what the popup is about.
    readonly property color stageColor: accent === Theme.sky ? Theme.slot("PopupHeader", accent.stage) : accent.stage

    property bool pullable: false

    signal closeClicked()
    // A finger on the paper; places are parts of the window.
    signal pullBegan(real x, real y)
    signal pulled(real x, real y)
    signal pullEnded(real x, real y)

    width: Math.min(parent ? parent.width - 24 : 366, 420)
    height: Math.min(room, contentTop + column.height + footRoom + 20)
    readonly property real contentTop: stageHeight + 2
    readonly property real footRoom: foot.height > 0 ? foot.height + 12 : 0
    readonly property bool crowded: footRoom > (room - contentTop) / 2
    anchors.centerIn: parent
    anchors.verticalCenterOffset: open ? 0 : 24
    scale: open ? 1 : .92
    opacity: open ? 1 : 0
    visible: opacity > 0
    Accessible.role: Accessible.Dialog
    Accessible.name: Accessible.stripHtml(title)

    Behavior on scale {
        NumberAnimation {
            duration: card.open ? Theme.motion.popIn : Theme.motion.popOut
            easing.type: card.open ? Easing.OutBack : Easing.InCubic
        }
    }
    Behavior on opacity {
        NumberAnimation { duration: Theme.motion.popOut }
    }
    Behavior on anchors.verticalCenterOffset {
        NumberAnimation {
            duration: card.open ? Theme.motion.popIn : Theme.motion.popOut
            easing.type: card.open ? Easing.OutBack : Easing.InCubic
        }
    }

    EscapeKey {
        enabled: card.closable
        onPressed: card.closeClicked()
    }
    MouseArea { // taps on paper go nowhere
        anchors.fill: parent
        preventStealing: true
        function tell(how: var) {
            const place = mapToItem(null, mouseX, mouseY)
            if (card.pullable)
                how(place.x / Window.width, place.y / Window.height)
        }
        onPressed: tell(card.pullBegan)
        onPositionChanged: tell(card.pulled)
        onReleased: tell(card.pullEnded)
        onCanceled: tell(card.pullEnded)
    }
    Paper {
        anchors.fill: parent
        radius: 28
        depth: 6
        lift: 10
        color: "transparent"
        edge: Theme.popupEdge
    }
    Rectangle {
        y: parent.height - 56
        width: parent.width
        height: 56
        radius: 28
        color: card.paper
    }
    Rectangle {
        y: card.stageHeight - 8
        width: parent.width
        height: parent.height - y - 28
        color: card.paper
    }
    Scroller {
        id: scroll
        y: card.contentTop
        width: parent.width
        height: parent.height - y - (card.crowded ? 0 : card.footRoom) - 14
        contentHeight: column.height + (card.crowded ? card.footRoom : 0) + 6
        interactive: contentHeight > height + 1
        clip: interactive
        Column {
            id: column
            x: 20
            width: scroll.width - 40
            spacing: 12
            Serif {
                visible: !card.titleOnStage && card.title !== ""
                width: parent.width
                text: card.title
                size: Theme.type.popupTitle
                strong: true
                horizontalAlignment: Text.AlignHCenter
                bottomPadding: -4
                scale: card.titleScale
                Accessible.role: Accessible.Heading
                Accessible.name: Accessible.stripHtml(text)
            }
        }
    }
    ScrollFade {
        visible: scroll.interactive && !scroll.atYEnd
        x: 20
        y: scroll.y + scroll.height - height
        width: parent.width - 40
        paper: card.paper
    }
    Item {
        id: foot
        parent: card.crowded ? scroll.contentItem : card
        x: 20
        y: card.crowded ? column.height + 12 : card.height - height - 20
        width: card.width - 40
        height: childrenRect.height
    }

    // ---- the stage
    Rectangle {
        width: parent.width
        height: 56
        radius: 28
        color: card.stageColor
    }
    Rectangle {
        y: 28
        width: parent.width
        height: card.stageHeight - 32
        color: card.stageColor
    }
    Repeater {
        model: card.icon === "" ? [] : [64, 48]
        Rectangle {
            required property int modelData
            x: card.width / 2 - modelData
            y: 66 - modelData
            width: 2 * modelData
            height: width
            radius: modelData
            color: modelData > 50 ? Qt.alpha(card.accent.base, .16) : Theme.slot("PopupObjBg", Qt.alpha(card.accent.base, .20))
        }
    }
    Item {
        id: heaven
        width: parent.width
        height: card.stageHeight
        clip: true
    }
    HillLine {
        y: card.stageHeight - 52
        width: parent.width
        height: 52
        tint: card.accent.base
        ground: heaven.children.length > 0 ? card.stageColor : "transparent"
        gentle: true
        strength: 1.07
        front: false
        near: true
    }
    Icon {
        visible: card.icon !== ""
        anchors.horizontalCenter: parent.horizontalCenter
        readonly property bool sitting: card.icon.startsWith("dog:") // behind the front hill, like a person
        y: sitting ? 4 : 22
        name: card.icon
        size: sitting ? 104 : 72
        scale: card.iconScale
    }
    Item {
        id: scenery
        width: parent.width
        height: card.stageHeight
    }
    HillLine {
        y: card.stageHeight - 52
        width: parent.width
        height: 52
        tint: card.accent.base
        gentle: true
        paper: card.paper
        behind: false
        near: false
    }
    Serif {
        visible: card.titleOnStage
        x: 20
        y: 12
        width: parent.width - (card.closable ? 84 : 40)
        text: card.title
        scale: card.titleScale
        size: Theme.type.popupTitle
        strong: true
        color: card.accent.stageInk
        horizontalAlignment: card.closable ? Text.AlignLeft : Text.AlignHCenter
        fontSizeMode: Text.Fit
        lineHeight: 1
        minimumPixelSize: 16
        height: Math.min(implicitHeight, 70)
        maximumLineCount: 2
        elide: Text.ElideRight
        Accessible.role: Accessible.Heading
        Accessible.name: Accessible.stripHtml(text)
    }
    RoundButton {
        visible: card.closable
        x: parent.width - 56
        y: 12
        icon: "close"
        label: card.closeLabel
        depth: 0
        onClicked: card.closeClicked()
    }
}
