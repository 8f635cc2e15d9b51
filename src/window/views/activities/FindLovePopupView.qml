import QtQuick
import Life.Bridge

Item {
    id: popup

    required property ElementNode view

    StrangerCard {
        view: popup.view
        night: false

        StatMeter { width: parent.width; stat: popup.view.part("looks") }
        StatMeter { width: parent.width; stat: popup.view.part("smarts") }
        StatMeter { width: parent.width; stat: popup.view.part("wealth") }
    }
}
