import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

Sans {
    required property ElementNode view

    text: view.part("text").text
    size: 10
    color: Theme.sky.text
}
