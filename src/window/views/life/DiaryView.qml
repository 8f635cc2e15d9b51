pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The diary stands open at its end. A new year turns the page up to it.
Item {
    id: book

    required property ElementNode diary

    signal yearPassed()

    clip: true
    ListView {
        id: list
        property int newest: -1
        property int shown: -1              // the year that stays in sight while it grows, until the player turns the page
        property bool settling: true        // rows find their heights; until then the end stays in sight

        anchors.fill: parent
        topMargin: 14
        bottomMargin: 12
        model: book.diary.rows
        cacheBuffer: 1200
        boundsBehavior: Flickable.StopAtBounds
        delegate: DiaryYearView {
            required property ElementNode element
            required property int index
            view: element
            width: list.width
            fresh: list.newest >= 0
            onHeightChanged: if (index === list.shown) grown.restart()
        }
        onContentYChanged: if (Window.height > 0) book.diary.scrolled((contentY - originY) / Window.height)
        onContentHeightChanged: if (settling) showEnd()
        onHeightChanged: if (settling) showEnd()
        Component.onCompleted: showEnd()
        onMovementStarted: leave()

        function leave() {
            settling = false
            shown = -1
            turning.stop()
        }

        function showEnd() {
            positionViewAtEnd()
            contentY = originY + Math.max(-topMargin, contentHeight + bottomMargin - height)
        }
        // Whole, below what was before; a long one from its beginning.
        function showYear(place: int) {
            const from = contentY
            settling = false
            shown = place
            positionViewAtEnd()
            const year = itemAtIndex(place)
            const to = Math.min(originY + contentHeight + bottomMargin - height, year ? year.y - 34 : contentY)
            contentY = from
            turning.to = to
            turning.restart()
        }
    }
    Timer { // its lines find their heights one by one
        id: grown
        interval: 0
        onTriggered: if (list.shown >= 0) list.showYear(list.shown)
    }
    NumberAnimation {
        id: turning
        target: list
        property: "contentY"
        duration: Theme.motion.diary
        easing.type: Easing.InQuart
    }
    Connections {
        target: book.diary
        function onRowWanted(place: int) {
            if (place < list.count) {
                list.showYear(place)
                if (place > list.newest && list.newest >= 0)
                    book.yearPassed()
            } else {
                list.showEnd()
            }
            list.newest = list.count - 1
        }
    }
    ThinBar {
        flick: list
        onMoved: list.leave()
    }
    ScrollFade { width: parent.width; upper: true }
}
