import QtQuick
import Life.Bridge
import Life.Keys

// What lies above the screens of a scene.
Item {
    id: scene

    required property ElementNode view

    component Layer: Item {
        id: sheet
        required property ElementNode part
        anchors.fill: parent
        ViewStack { part: sheet.part }
    }

    Layer { part: scene.view.part("darkBackParent") }
    // Below the popup, so that what it holds may have these keys for itself.
    EnterKey {
        enabled: scene.view.part("confirm").interactable
        onPressed: scene.view.part("confirm").press()
    }
    EscapeKey {
        enabled: scene.view.part("dismiss").interactable
        onPressed: scene.view.part("dismiss").press()
    }
    Layer { part: scene.view.part("popupParent") }
    Layer { part: scene.view.part("screenDropsParent") }
    Layer { part: scene.view.part("maskParent") }
}
