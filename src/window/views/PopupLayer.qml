pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge

// What lies above the screens of a scene.
Item {
    id: scene

    required property ElementNode view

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
                    anchors.fill: parent
                    Shortcut {
                        sequences: ["Back", "Esc"]
                        autoRepeat: false
                        enabled: place.modelData === "popupParent" && host.element !== null && host.element.has("close")
                        onActivated: host.element.part("close").press()
                    }
                }
            }
        }
    }
}
