import QtQuick
import Life.Theme

// What scrolls away fades into the paper: at the lower end, or at the upper one.
Rectangle {
    id: fade

    property color paper: Theme.paper
    property bool upper: false

    implicitHeight: 30
    gradient: Gradient {
        GradientStop { position: 0; color: Qt.alpha(fade.paper, fade.upper ? 1 : 0) }
        GradientStop { position: 1; color: Qt.alpha(fade.paper, fade.upper ? 0 : 1) }
    }
}
