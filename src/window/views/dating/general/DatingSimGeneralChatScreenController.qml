pragma ComponentBehavior: Bound
import QtQuick
import Life.Bridge
import Life.Parts
import Life.Theme

// The public room: its lines, who is in it, and what can be done about each of them.
DatingPage {
    id: screen

    readonly property ElementNode members: view.part("membersPanel")
    readonly property ElementNode menu: view.part("memberMenu")

    Serif {
        x: 16
        width: who.x - 24
        anchors.verticalCenter: who.verticalCenter
        text: screen.view.part("roomTitle").text
        size: Theme.type.section
        strong: true
        maximumLineCount: 1
        elide: Text.ElideRight
    }
    PartButton {
        id: who
        x: parent.width - width - 12
        y: 4
        width: 176
        part: screen.view.part("showMembers")
        icon: "👥"
        accent: Theme.rose
        minimumHeight: 44
        size: Theme.type.detail
    }
    ConversationBody {
        id: body
        y: who.y + who.height + 8
        width: parent.width
        height: parent.height - y
        view: screen.view
    }
    DatingEmpty {
        visible: screen.view.part("messages").part("none").active && !screen.view.part("loading").active
        anchors.centerIn: body
        width: Math.min(parent.width - 64, 280)
        face: screen.view.part("me")
        text: screen.view.part("quiet").text
    }
    Pill {
        visible: screen.view.part("slowMode").active
        x: parent.width - width - 72
        y: parent.height - 36 - height / 2
        icon: "🐌"
        text: screen.view.part("slowMode").text
        accent: Theme.quiet
    }

    above: [
        DatingSheet {
            view: screen.members
            icon: "👥"

            Serif {
                visible: screen.members.part("members").part("none").active
                width: parent.width
                text: screen.members.part("alone").text
            }
            ViewRows {
                width: parent.width
                part: screen.members.part("members").part("rows")
                spacing: 10
            }
            Sans {
                visible: !screen.members.part("blocked").part("none").active
                text: screen.members.part("blockedTitle").text
                strong: true
                color: Theme.inkSoft
            }
            ViewRows {
                width: parent.width
                part: screen.members.part("blocked").part("rows")
                spacing: 10
                opacity: .55
            }
        },
        DatingSheet {
            view: screen.menu

            RoundFace {
                anchors.horizontalCenter: parent.horizontalCenter
                size: 112
                part: screen.menu.part("face")
                FameBadge {
                    x: parent.width - 24
                    y: parent.height - height
                    part: screen.menu.part("fame")
                }
            }
            Repeater {
                model: [["memberProfile", "🪪"], ["memberLike", "💚"], ["memberGift", "🎁"], ["memberBlock", "🚪"]]
                PartButton {
                    required property var modelData
                    width: parent.width
                    part: screen.menu.part(modelData[0])
                    icon: modelData[1]
                    accent: modelData[0] === "memberBlock" ? Theme.quiet : Theme.rose
                }
            }
        },
        DatingSimSimplePopupView {
            view: screen.view.part("unblock")
        },
        DatingSimSimplePopupView {
            view: screen.view.part("likeSent")
        },
        ConversationSheets {
            view: screen.view
        }
    ]
}
