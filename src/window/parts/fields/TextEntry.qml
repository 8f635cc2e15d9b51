import QtQuick
import Life.Theme

// A line to write on. `text` may be set; `edited` tells what the player wrote.
Item {
    id: entry

    property string label
    property string text
    property string placeholder
    property int maximumLength: 32767
    property bool capitals: false           // names begin with one
    property bool wrong: false              // shown in coral

    signal edited(string text)
    signal accepted()

    implicitWidth: 326
    implicitHeight: name.height + box.height

    onTextChanged: if (input.text !== text) input.text = text

    FieldLabel {
        id: name
        width: parent.width
        text: entry.label
        opacity: input.text !== "" || entry.placeholder !== entry.label ? 1 : 0 // the empty box says it
    }
    Rectangle {
        id: box
        y: name.height
        width: parent.width
        height: Math.max(50, input.implicitHeight + 20)
        radius: 16
        color: entry.enabled ? Theme.card : Theme.well
        border.width: input.activeFocus ? 3 : 2
        border.color: entry.wrong ? Theme.coral.base : input.activeFocus ? Theme.plum.base : Theme.field

        TextInput {
            id: input
            x: 16
            width: parent.width - 32
            anchors.verticalCenter: parent.verticalCenter
            clip: true
            font.family: Theme.sans
            font.pixelSize: Theme.type.text
            font.bold: true
            color: Theme.ink
            selectionColor: Theme.plum.base
            selectedTextColor: "#FFFFFF"
            selectByMouse: true
            activeFocusOnTab: true
            maximumLength: entry.maximumLength
            inputMethodHints: Qt.ImhNoPredictiveText
            Accessible.role: Accessible.EditableText
            Accessible.name: entry.label || entry.placeholder
            onTextEdited: {
                if (entry.capitals) {
                    const raised = text.replace(/(^|[\s-])(\S)/g, (all, before, letter) => before + letter.toUpperCase())
                    if (raised !== text) {
                        const cursor = cursorPosition
                        text = raised
                        cursorPosition = cursor
                    }
                }
                entry.edited(text)
            }
            onAccepted: entry.accepted()
            HoverHandler { cursorShape: Qt.IBeamCursor }
        }
        Sans {
            visible: input.text === "" && input.preeditText === ""
            x: 16
            width: parent.width - 32
            anchors.verticalCenter: parent.verticalCenter
            text: entry.placeholder
            color: Theme.inkSoft
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
            Accessible.ignored: true
        }
    }
}
