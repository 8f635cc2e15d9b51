import QtQuick
import Life.Parts
import Life.Theme

// Nothing may overlap when words run long.
Rectangle {
    id: page
    color: Theme.paper
    readonly property string words: "Extraordinarily long-winded Grandmother Wilhelmina Konstantinopolitanska of Llanfairpwllgwyngyll"

    Column {
        width: parent.width
        spacing: 10
        StageHeader { width: parent.width; icon: "🎻"; title: page.words; text: page.words }
        Card {
            x: 12
            width: parent.width - 24
            ListRow { width: parent.width; icon: "🎻"; title: page.words; detail: page.words; tag: "Helps now"; price: "$1,234,567,890"; progress: .4 }
            ListRow { width: parent.width; icon: "🎻"; title: "Short"; detail: page.words; locked: true; divider: true }
        }
        Row {
            x: 12
            spacing: 10
            Tile { width: (page.width - 44) / 3; icon: "🎻"; text: page.words }
            Tile { width: (page.width - 44) / 3; icon: "🎻"; text: page.words; note: page.words; locked: true }
            Column {
                spacing: 8
                MoneyPill { maximumWidth: 112; text: "$1,234,567,890,123" }
                Pill { maximumWidth: 112; text: page.words }
            }
        }
        DiaryHeading { x: 16; width: parent.width - 32; text: page.words; year: "2049"; now: true }
        AnswerGrid {
            width: parent.width - 24
            x: 12
            ActionButton { icon: "🎻"; text: page.words; accent: Theme.sky }
            ActionButton { text: page.words; note: page.words }
        }
    }
}
