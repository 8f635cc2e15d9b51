import QtQuick
import Life.Bridge
import Life.Parts

SectionHeading {
    required property ElementNode view

    leftPadding: 18
    rightPadding: 12
    width: parent ? parent.width : implicitWidth
    text: view.part("title").text
}
