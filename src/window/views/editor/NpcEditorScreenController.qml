import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts

// Somebody I know stands on the stage, and is remembered a little differently.
PersonEditorPages {
    id: screen

    readonly property ElementNode close: view.part("close")

    values: ["relationship", "sympathy", "looks", "smarts", "health"]

    EscapeKey { onPressed: screen.close.press() }
    RoundButton {
        x: screen.side + screen.column - width - 12
        y: 12
        icon: "close"
        label: screen.close.label
        onClicked: screen.close.press()
    }
}
