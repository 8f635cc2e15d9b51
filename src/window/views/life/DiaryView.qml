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
        property int shown: -1              // the year that is followed while it grows, until the player turns the page
        property bool settling: true        // rows find their heights; until then the end stays in sight

        anchors.fill: parent
        topMargin: 14
        bottomMargin: 12
        model: book.diary.rows
        cacheBuffer: 1200
        boundsBehavior: Flickable.StopAtBounds
        delegate: DiaryYearView {
            required property ElementNode element
            view: element
            width: list.width
            fresh: list.newest >= 0
        }
        onContentYChanged: if (Window.height > 0) book.diary.scrolled((contentY - originY) / Window.height)
        onContentHeightChanged: settling ? showEnd() : turnTo(endOf(shown))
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
        function showYear(place: int) {
            const from = contentY
            leave()
            positionViewAtEnd()
            const to = endOf(place)
            contentY = from
            shown = place
            turnTo(to)
            if (place > newest && newest >= 0)
                book.yearPassed()
        }
        // Where a year is whole, below what was before; a long one is shown from its beginning.
        function endOf(place: int): real {
            const year = itemAtIndex(place)
            if (!year)
                return turning.running ? turning.to : contentY
            return Math.max(originY - topMargin, Math.min(year.y + year.height + bottomMargin - height, year.y - 34))
        }
        function turnTo(place: real) {
            if (Math.abs(place - (turning.running ? turning.to : contentY)) < 1)
                return
            turning.to = place
            turning.restart()
        }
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
            if (place < list.count)
                list.showYear(place)
            else
                list.showEnd()
            list.newest = list.count - 1
        }
    }
    ThinBar {
        flick: list
        onMoved: list.leave()
    }
    ScrollFade { width: parent.width; upper: true }
}
