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
        onContentHeightChanged: if (settling) showEnd()
        onHeightChanged: if (settling) showEnd()
        Component.onCompleted: showEnd()
        onDragStarted: settling = false

        function showEnd() {
            positionViewAtEnd()
            contentY = originY + Math.max(-topMargin, contentHeight + bottomMargin - height)
        }
        // Whole, below what was before; a long one from its beginning.
        function showYear(place: int) {
            const from = contentY
            settling = false
            positionViewAtEnd()
            const year = itemAtIndex(place)
            const to = Math.min(originY + contentHeight + bottomMargin - height, year ? year.y - 34 : contentY)
            contentY = from
            turning.to = to
            turning.restart()
            if (place > newest && newest >= 0)
                book.yearPassed()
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
        onMoved: {
            list.settling = false
            turning.stop()
        }
    }
    ScrollFade { width: parent.width; upper: true }
}
