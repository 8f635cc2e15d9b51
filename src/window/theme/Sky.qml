import QtQuick

QtObject {
    property color top
    property color middle
    property color horizon
    property bool night
}
