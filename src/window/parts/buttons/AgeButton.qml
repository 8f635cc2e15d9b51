import QtQuick
import Life.Theme

// The sun of the main screen.
Pressable {
    id: button

    property string text: "Age +1"

    label: text
    ringRadius: 24
    implicitWidth: 284
    implicitHeight: 62

    Paper {
        anchors.fill: parent
        radius: 24
        depth: 6
        sink: button.sink
        color: button.enabled ? Theme.sun : Theme.well
        edge: button.enabled ? Theme.sunEdge : Theme.edge

        Row {
            anchors.centerIn: parent
            spacing: 12
            Icon {
                id: sun
                name: "sun"
                size: 36
                color: title.color
                anchors.verticalCenter: parent.verticalCenter
            }
            Serif {
                id: title
                width: Math.min(Math.ceil(implicitWidth), button.width - sun.width - 36)
                text: button.text
                size: Theme.type.name
                strong: true
                color: button.enabled ? Theme.sunInk : Theme.inkSoft
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 14
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                anchors.verticalCenter: parent.verticalCenter
                Accessible.ignored: true
            }
        }
    }
}
