import QtQuick
import Life.Bridge
import Life.Faces
import Life.Parts
import Life.Theme

// Where there is nothing to list: a face under the sun, one line, and perhaps a way on.
Column {
    id: empty

    required property ElementNode face
    property string text
    property real size: 170

    spacing: 14

    Item {
        anchors.horizontalCenter: parent.horizontalCenter
        width: empty.size
        height: width

        Rectangle {
            anchors.fill: parent
            anchors.margins: -10
            radius: width / 2
            color: Theme.rose.soft
        }
        Avatar {
            anchors.fill: parent
            accent: Theme.gold

            PersonFace { anchors.fill: parent; part: empty.face; round: true }
        }
    }
    Serif {
        visible: text !== ""
        width: parent.width
        topPadding: 10
        text: empty.text
        size: Theme.type.story
        horizontalAlignment: Text.AlignHCenter
        lineHeight: 1.08
        maximumLineCount: 4
        elide: Text.ElideRight
    }
}
