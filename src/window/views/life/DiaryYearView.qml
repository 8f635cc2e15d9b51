pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts

Item {
    id: year

    required property ElementNode view
    property bool fresh: false

    implicitHeight: lines.height + 10
    Column {
        id: lines
        x: 16
        width: parent.width - 32
        spacing: 6
        DiaryHeading {
            width: parent.width
            text: year.view.part("age").text
            ink: year.view.part("age").color
            grown: year.view.part("age").scale
            now: year.view.part("newest").active
            Component.onCompleted: if (now && year.fresh) pop()
        }
        Repeater {
            model: year.view.part("lines").rows
            DiaryLineView {
                required property ElementNode element
                view: element
                width: lines.width
            }
        }
    }
}
