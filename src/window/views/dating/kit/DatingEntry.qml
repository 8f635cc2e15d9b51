import QtQuick
import Life.Bridge
import Life.Theme

// Room to write in, which grows to a few lines. Enter hands it in.
Rectangle {
    id: entry

    required property ElementNode part
    property int lines: 4
    property int leastLines: 1
    property Item before        // had the focus when this appeared, and gets it back
    readonly property real lineHeight: Theme.type.text * 1.38

    implicitHeight: Math.max(leastLines * lineHeight, Math.min(lines * lineHeight, edit.implicitHeight)) + 26
    radius: 18
    color: Theme.card
    border.width: edit.activeFocus ? 3 : 2
    border.color: edit.activeFocus ? Theme.plum.base : Theme.field
    onVisibleChanged: {
        if (visible) {
            before = Window.activeFocusItem
            write()
        } else if (before && before.activeFocusOnTab && before.visible) {
            before.forceActiveFocus()
        }
    }

    function write() {
        edit.forceActiveFocus()
    }

    Connections {
        target: entry.part
        function onChanged() {
            if (edit.text !== entry.part.text) {
                edit.text = entry.part.text
                edit.cursorPosition = edit.length
            }
        }
    }
    MouseArea {
        anchors.fill: parent
        cursorShape: Qt.IBeamCursor
        onClicked: entry.write()
    }
    Item {
        id: window

        x: 16
        y: 13
        width: parent.width - 32
        height: parent.height - 26
        clip: true

        TextEdit {
            id: edit

            y: Math.min(0, window.height - cursorRectangle.y - cursorRectangle.height)
            width: parent.width
            wrapMode: TextEdit.Wrap
            textFormat: TextEdit.PlainText
            font.family: Theme.sans
            font.pixelSize: Theme.type.text
            color: Theme.ink
            selectionColor: Theme.plum.base
            selectedTextColor: Theme.white
            selectByMouse: true
            activeFocusOnTab: true
            Accessible.role: Accessible.EditableText
            Accessible.name: entry.part.placeholder
            Keys.onReturnPressed: entry.part.submit()
            Keys.onEnterPressed: entry.part.submit()
            onActiveFocusChanged: entry.part.focusChanged(activeFocus)
            onTextChanged: {
                const letters = text.match(/[\uD800-\uDBFF][\uDC00-\uDFFF]|[\s\S]/g) || []
                if (letters.length > entry.part.limit)
                    remove(letters.slice(0, entry.part.limit).join("").length, length)
                else
                    entry.part.type(text)
            }
        }
        OneLine {
            visible: edit.text === "" && edit.preeditText === ""
            width: parent.width
            text: entry.part.placeholder
            color: Theme.inkSoft
            Accessible.ignored: true
        }
    }
}
