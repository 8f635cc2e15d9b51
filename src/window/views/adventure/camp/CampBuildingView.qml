import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Column {
    id: building

    required property ElementNode view

    Icon { anchors.horizontalCenter: parent.horizontalCenter; name: building.view.part("picture").icon; size: 52 }
    Sans { width: parent.width; text: building.view.part("title").text; size: Theme.type.tileLabel; strong: true; horizontalAlignment: Text.AlignHCenter }
    Sans { width: parent.width; text: building.view.part("counter").text; size: Theme.type.smallest; color: Theme.inkSoft; horizontalAlignment: Text.AlignHCenter }
}
