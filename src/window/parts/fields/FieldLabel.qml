import QtQuick
import Life.Theme

// The name over a field.
Sans {
    size: Theme.type.detail
    strong: true
    color: Theme.inkSoft
    bottomPadding: 6
    height: text === "" ? 0 : implicitHeight
    visible: text !== ""
    Accessible.ignored: true
}
