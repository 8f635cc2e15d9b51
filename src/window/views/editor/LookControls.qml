pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Keys
import Life.Parts

// What a look is changed with: the parts, small heads that wear their variants where there are such, and colours.
Column {
    id: controls

    required property ElementNode part
    property Item groups: null  // of colours; only hair has some

    spacing: 2

    component Strip: SideScroller { // it reaches over the sheet's margins, so that the next one peeps in
        x: -margin
        width: controls.width + 2 * margin
        margin: 16
        centred: true
    }
    component Tabs: Strip {
        id: tabs
        required property ElementNode buttons
        readonly property int count: shown.count > 0 ? line.visibleChildren.length - 1 : 1 // without the repeater
        Row {
            id: line
            spacing: tabs.spacing
            Repeater {
                id: shown
                model: tabs.buttons.rows
                Choice {
                    id: tab
                    required property ElementNode element
                    readonly property ElementNode button: element.part("button")
                    visible: element.active
                    width: Math.max(tabs.count > 7 ? 48 : 36, (tabs.room + tabs.spacing) / tabs.count - tabs.spacing)
                    icon: element.part("icon").icon
                    text: icon ? "" : button.text
                    label: button.text
                    on: button.on
                    enabled: button.interactable
                    opacity: enabled ? 1 : .45
                    scale: on ? 1 : .9
                    onClicked: button.press()
                    onOnChanged: if (on) tabs.reveal(tab)
                    Behavior on scale {
                        NumberAnimation { duration: 100 }
                    }
                }
            }
        }
    }

    Hotkey { // while the colours have the focus, these keys are theirs
        enabled: controls.part.active
        keys: [Qt.Key_Left, Qt.Key_Right]
        repeats: true
        onPressed: key => controls.part.part("variants").part(key === Qt.Key_Left ? "left" : "right").press()
    }
    Tabs { buttons: controls.part.part("tabs").part("buttons") }
    Strip {
        id: strip
        visible: icons.count > 0
        Repeater {
            id: icons
            model: controls.part.part("icons").rows
            VariantIcon {
                id: icon
                required property ElementNode element
                view: element
                onOnChanged: if (on) strip.reveal(icon)
                onXChanged: if (on) strip.place(icon)
            }
        }
    }
    Repeater {
        model: controls.part.part("groups").rows
        Tabs {
            required property ElementNode element
            visible: element.active
            buttons: element.part("buttons")
            Component.onCompleted: controls.groups = this
        }
    }
    Item {
        width: parent.width
        height: 56
        Repeater {
            model: controls.part.part("colors").rows
            ViewHost { width: controls.width }
        }
    }
    Item { // the face and the arrows beside it stay where they are when a part has no such groups
        visible: controls.groups !== null && !controls.groups.visible
        width: 1
        height: controls.groups ? controls.groups.height : 0
    }
}
