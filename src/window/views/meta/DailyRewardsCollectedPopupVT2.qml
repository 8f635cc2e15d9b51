pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts

// What was in the parcels stands on the stage, side by side.
DailyRewardsCollectedPopupView {
    id: popup

    icon: ""
    stage: Row {
        anchors.centerIn: parent
        anchors.verticalCenterOffset: -6
        Repeater {
            id: things
            model: popup.view.part("items").rows
            Icon {
                required property ElementNode element
                name: element ? element.part("icon").icon : ""
                size: Math.min(64, 250 / Math.max(1, things.count))
            }
        }
    }
}
