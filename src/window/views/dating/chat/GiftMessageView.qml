import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

MessageBubble {
    id: bubble

    readonly property ElementNode sendBack: view.part("sendBack")

    wanted: 170
    below: Item {
        width: parent.width
        height: bubble.sendBack.active ? answer.height + 14 : 0

        PartButton { id: answer; y: 10; width: parent.width; part: bubble.sendBack; accent: Theme.gold; minimumHeight: 44; size: Theme.type.detail }
    }

    Rectangle { // a parcel with its ribbon
        width: parent.width
        height: 112
        radius: 12
        color: Theme.sunSoft

        Rectangle { x: 22; width: 12; height: parent.height; color: Theme.rose.base }
        Rectangle { y: 22; width: parent.width; height: 12; color: Theme.rose.base }
        Icon { x: 8; y: 8; name: "🎀"; size: 32 }
        Icon { x: parent.width * .58 - width / 2; y: 30; name: bubble.view.part("gift").icon; size: 62 }
    }
    OneLine { width: parent.width; topPadding: 6; text: bubble.view.part("giftLabel").text; size: Theme.type.detail; strong: true }
    Serif { visible: text !== ""; width: parent.width; text: bubble.view.part("text").text; size: Theme.type.speech }
}
