import QtQuick
import Life.Theme

// What a finger holds on a slider.
Paper {
    property Accent accent: Theme.plum

    width: 30
    height: 30
    radius: width / 2
    depth: 3
    color: Theme.knob
    edge: accent.text
    border.width: 4
    border.color: accent.base
}
