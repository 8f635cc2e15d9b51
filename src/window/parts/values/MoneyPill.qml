import QtQuick
import Life.Theme

// What I own, on the sky. Pressing it may lead to the bank.
Pressable {
    id: pill

    property string text
    property string icon: "💰"
    property Accent accent: Theme.leaf
    property real maximumWidth: 220

    label: text
    ringRadius: 22
    implicitWidth: Math.min(maximumWidth, amount.implicitWidth + 50)
    implicitHeight: 44

    Paper {
        y: 4
        width: parent.width
        height: 36
        radius: 18
        depth: 3
        color: Theme.slot("MoneyPanel", Theme.card)
        edge: Theme.airEdge
        sink: pill.sink
        Icon {
            x: 8
            anchors.verticalCenter: parent.verticalCenter
            name: pill.icon
            size: 20
        }
        Sans {
            id: amount
            x: 37
            width: pill.width - 50
            anchors.verticalCenter: parent.verticalCenter
            text: pill.text
            strong: true
            color: pill.accent === Theme.leaf ? Theme.slot("MoneyPanelText", pill.accent.text) : pill.accent.text
            wrapMode: Text.NoWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            height: 34
            verticalAlignment: Text.AlignVCenter
            elide: Text.ElideRight
            Accessible.ignored: true
        }
    }
}
