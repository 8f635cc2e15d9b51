import QtQuick
import Life.Parts
import Life.Theme

RowSheet {
    id: sheet

    Sans {
        width: parent.width
        height: implicitHeight + 24
        text: sheet.view.part("text").text
        size: Theme.type.detail
        color: Theme.inkSoft
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        MouseArea { anchors.fill: parent; onPressed: sheet.view.part("version").press() }
    }
}
