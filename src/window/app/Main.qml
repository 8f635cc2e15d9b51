import QtQuick
import QtQuick.Window
import Life.Gallery
import Life.Theme

Window {
    width: 390
    height: 844
    visible: true
    title: "One Life"
    color: Theme.paper

    MainPage {
        anchors.fill: parent
    }
}
