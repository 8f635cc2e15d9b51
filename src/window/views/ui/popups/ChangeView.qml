import QtQuick

BarWithTitleView {
    icon: view.part("icon").icon
    text: view.part("value").text.replace("%", "")
}
