pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts

// What lies above the screens of a scene.
Item {
    id: scene

    required property ElementNode view

    Shortcut {
        sequences: ["Return", "Enter"]
        autoRepeat: false
        enabled: scene.view.part("confirm").interactable && !(scene.Window.activeFocusItem as Pressable)
        onActivated: scene.view.part("confirm").press()
    }
    Shortcut {
        sequences: ["Back", "Esc"]
        autoRepeat: false
        enabled: scene.view.part("dismiss").interactable
        onActivated: scene.view.part("dismiss").press()
    }
    Repeater {
        model: ["darkBackParent", "popupParent", "screenDropsParent", "maskParent"]
        Item {
            id: place
            required property string modelData
            anchors.fill: parent
            Repeater {
                model: scene.view.part(place.modelData).rows
                ViewHost {
                    id: host
                    readonly property bool hasFocus: {
                        let at = host.Window.activeFocusItem
                        while (at && at !== host)
                            at = at.parent
                        return at === host
                    }
                    anchors.fill: parent
                    Shortcut { // the keyboard comes to the popup, not to what lies below it
                        sequence: "Tab"
                        enabled: place.modelData === "popupParent" && !host.hasFocus
                        onActivated: host.nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
                    }
                }
            }
        }
    }
}
