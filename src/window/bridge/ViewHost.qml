import QtQuick
import Life.Bridge

// Shows a view of the game with the QML file of its name, moved and faded as the game tells.
Item {
    id: host

    required property ElementNode element
    // What lies in front of a file's name; tests look into the same folder.
    property string folder: "qrc:/qt/qml/Life/Views/"

    implicitWidth: loader.implicitWidth
    implicitHeight: loader.implicitHeight
    visible: element ? element.active : false
    opacity: element ? element.alpha : 0
    scale: element ? element.scale : 1
    rotation: element ? element.rotation : 0
    transform: Translate {
        x: host.element ? host.element.offset.x * host.Window.width : 0
        y: host.element ? host.element.offset.y * host.Window.height : 0
    }

    Loader {
        id: loader
        anchors.fill: parent
    }

    Connections {
        target: host.element
        function onGone() {
            loader.source = "";
        }
    }

    Component.onCompleted: {
        if (element && element.template)
            loader.setSource(folder + element.template + ".qml", {
                "view": element
            });
    }
}
