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
        enabled: !(scene.Window.activeFocusItem as Pressable) // there it presses what has the focus
        onActivated: scene.view.part("confirm").press()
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
                    readonly property bool isPopup: place.modelData === "popupParent"
                    readonly property bool hasFocus: {
                        let at = host.Window.activeFocusItem
                        while (at && at !== host)
                            at = at.parent
                        return at === host
                    }
                    anchors.fill: parent
                    Shortcut { // the keyboard comes to the popup, not to what lies below it
                        sequence: "Tab"
                        enabled: host.isPopup && !host.hasFocus
                        onActivated: host.nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason)
                    }
                    Shortcut {
                        sequences: ["Back", "Esc"]
                        autoRepeat: false
                        enabled: host.isPopup && host.element !== null && host.element.has("close")
                        onActivated: host.element.part("close").press()
                    }
                }
            }
        }
    }
}
