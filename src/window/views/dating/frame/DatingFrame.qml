import QtQuick
import Life.Bridge
import Life.Keys

// Header and bar, the screens between and over them, and the sheets over all.
Item {
    id: frame

    required property ElementNode view

    EscapeKey { onPressed: frame.view.part("bar").part("exit").press() } // where no screen has a way back of its own
    DatingSimHeaderView { width: parent.width; view: frame.view.part("header") }
    DatingSimBottomNavigationPanel { y: parent.height - height; width: parent.width; view: frame.view.part("bar") }
    Item {
        anchors.fill: parent

        ViewStack { part: frame.view.part("screens") }
    }
    DatingSimSearchOptionsView { view: frame.view.part("optionsSheet") }
    SetTagsPopupView { view: frame.view.part("tagsSheet") }
    DescriptionPopupView { view: frame.view.part("descriptionSheet") }
    DatingSimLevelUpPopupView { view: frame.view.part("levelUpSheet") }
    BanPopupView { view: frame.view.part("banSheet") }
}
