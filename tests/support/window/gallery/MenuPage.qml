import QtQuick
import Life.Parts
import Life.Theme

Rectangle {
    color: Theme.paper

    Flickable {
        anchors.fill: parent
        contentHeight: column.height
        Column {
            id: column
            width: parent.width
            StageHeader {
                width: parent.width
                icon: "🎡"
                title: "Activities"
                text: "A free afternoon.<br>What will it be?"
            }
            SectionHeading { x: 12; text: "Body and mind" }
            Card {
                x: 12
                width: parent.width - 24
                ListRow { width: parent.width; accent: Theme.coral; icon: "🩺"; title: "See a doctor"; detail: "Someone should look at that flu."; tag: "Helps now"; price: "$80" }
                ListRow { width: parent.width; accent: Theme.coral; icon: "🧘"; title: "Meditate"; detail: "Ten minutes of silence, mostly."; price: "Free"; divider: true }
                ListRow { width: parent.width; accent: Theme.coral; icon: "🏊"; title: "Swim"; detail: "Not in this state. Get well first."; locked: true; divider: true }
            }
            Item { width: 1; height: 18 }
            SectionHeading { x: 12; text: "Learn something" }
            Card {
                x: 12
                width: parent.width - 24
                ListRow { width: parent.width; accent: Theme.sky; icon: "🎸"; title: "Guitar lessons"; detail: "You know three songs."; price: "$120"; progress: .6 }
                ListRow { width: parent.width; accent: Theme.sky; icon: "🚗"; title: "Driving licence"; detail: "Theory passed, parking pending."; price: "$450"; progress: .35; divider: true }
            }
            Item { width: 1; height: 18 }
            SectionHeading { x: 12; text: "Going out" }
            Card {
                x: 12
                width: parent.width - 24
                ListRow { width: parent.width; icon: "🎬"; title: "Cinema"; detail: "Bring someone who shares."; price: "$24" }
                ListRow { width: parent.width; icon: "🎻"; title: "Concert"; detail: "Strings, velvet and one cough."; arrow: true; divider: true }
            }
        }
    }
    RoundButton { x: 12; y: 12; icon: "back" }
    MoneyPill { anchors.right: parent.right; anchors.rightMargin: 12; y: 12; text: "$12,480" }
    ScrollFade { anchors.bottom: parent.bottom; width: parent.width; height: 36 }
}
