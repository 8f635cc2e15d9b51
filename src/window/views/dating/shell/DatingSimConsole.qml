import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts
import Life.Theme

// For testers: a line of commands for the dating app, and the keys that make up pushes.
Item {
    id: root

    required property ElementNode view
    readonly property ElementNode line: view.part("line")
    readonly property ElementNode input: line.part("InputField")

    Hotkey {
        keys: [Qt.Key_T, Qt.Key_P, Qt.Key_L, Qt.Key_M, Qt.Key_N, Qt.Key_O, Qt.Key_G, Qt.Key_Y, Qt.Key_D, Qt.Key_B, Qt.Key_I]
        repeats: true
        onPressed: key => root.view.part("keys").type(String.fromCharCode(key))
    }
    ViewStack {
        part: root.view.part("panels")
    }
    Rectangle {
        visible: root.line.active
        width: parent.width
        height: 56
        color: Theme.ink
        onVisibleChanged: if (visible) field.forceActiveFocus()

        KeyCover {}
        Sans {
            x: 12
            anchors.verticalCenter: parent.verticalCenter
            text: "›"
            color: Theme.paper
        }
        TextInput {
            id: field
            x: 28
            width: parent.width - 40
            anchors.verticalCenter: parent.verticalCenter
            activeFocusOnTab: true
            clip: true
            text: root.input.text
            color: Theme.paper
            font.family: "monospace"
            font.pixelSize: Theme.type.text
            maximumLength: root.input.limit
            onTextEdited: root.input.type(text)
            onAccepted: root.line.part("run").press()
            onActiveFocusChanged: root.input.focusChanged(activeFocus)
        }
        EscapeKey {
            onPressed: root.line.part("close").press()
        }
    }
    Hotkey {
        keys: [Qt.Key_F12]
        beforeFocus: true
        onPressed: root.view.part("toggle").press()
    }
}
