pragma ComponentBehavior: Bound
import QtQuick
import Life.Parts
import Life.Theme

// What a popup says below its title. Where a line is left empty, half of one is; a name that is told in large letters
// stands out.
Column {
    id: words

    property string text
    property real size: Theme.type.text
    property int horizontalAlignment: Text.AlignHCenter

    width: parent ? parent.width : implicitWidth
    visible: text !== ""
    spacing: size * .7

    Repeater {
        model: Theme.inked(words.text.replace(/(<br>)+$/, "").replace(/<font size="[4-7]"/g, "$& color=\"ink\"")).split(/<br>(?:<br>)+/)
        Sans {
            required property string modelData
            width: words.width
            text: modelData
            size: words.size
            color: Theme.slot("DefaultPopupsText", Theme.inkSoft)
            horizontalAlignment: words.horizontalAlignment
        }
    }
}
