import QtQuick
import Life.Parts
import Life.Theme

// What a popup says below its title.
Sans {
    width: parent ? parent.width : implicitWidth
    visible: text !== ""
    color: Theme.slot("DefaultPopupsText", Theme.inkSoft)
    horizontalAlignment: Text.AlignHCenter
}
