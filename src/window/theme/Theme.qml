pragma Singleton
import QtQuick

QtObject {
    property bool dark: false
    readonly property color paper: dark ? "#1A1530" : "#FFF4E0"
}
