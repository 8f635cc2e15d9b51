pragma ComponentBehavior: Bound
import QtQuick
import Life.Faces
import Life.Theme

// What stands before an entry of a `Picker`: an icon, or a face, which is named "face:age:female:race:look".
Item {
    id: picture

    property string name
    readonly property var fields: name.split(":")
    readonly property bool isFace: fields[0] === "face"

    visible: name !== ""
    x: 9
    width: 36
    height: 36
    Icon {
        anchors.centerIn: parent
        name: picture.isFace ? "" : picture.name
    }
    Repeater {
        model: picture.isFace ? 1 : 0
        Avatar {
            width: picture.width
            height: picture.height
            accent: Theme.plum
            Face {
                anchors.fill: parent
                round: true
                live: false
                age: Number(picture.fields[1])
                female: picture.fields[2] === "1"
                race: Number(picture.fields[3])
                look: picture.fields.slice(4).join(":")
            }
        }
    }
}
