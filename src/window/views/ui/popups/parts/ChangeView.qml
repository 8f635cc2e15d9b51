import QtQuick
import Life.Theme

BarWithTitleView {
    icon: view.part("icon").icon
    track: Theme.slot("ResultBarBg", Theme.track)
}
