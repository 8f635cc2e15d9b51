pragma Singleton
import QtQuick

// How the game looks, by day and by night. Nothing else names a colour, a size of letters or a duration.
QtObject {
    id: theme

    property bool dark: false
    property real textScale: 1
    property bool reducedMotion: false
    property string thousandsMark: ","   // of the language that is spoken
    property string percentMark: "%"
    property string sumOfMoney: "${0}"
    property real bannerRoom: 0     // at the foot of the window, while a banner stands there

    readonly property string serif: "Noto Serif"
    readonly property string sans: "Noto Sans"
    readonly property string emoji: "Noto Color Emoji"
    readonly property TypeSizes type: TypeSizes { scale: theme.textScale }
    readonly property Motion motion: Motion { reduced: theme.reducedMotion }

    // The second game paints some surfaces in its own way: the "_VT2" slots of content/ui/ThemesContainer.json, named
    // without that ending. Empty in the first game.
    property var slots: ({})

    function slot(name: string, otherwise: color): color {
        return slots[name] ?? otherwise
    }

    // ---- paper and ink
    readonly property color paper: dark ? "#1A1530" : "#FFF4E0"
    readonly property color card: dark ? "#2B2447" : "#FFFDF8"
    readonly property color inset: dark ? "#1E1838" : "#FBF0DB"
    readonly property color well: dark ? "#1E1838" : "#F6E9D2"
    readonly property color track: dark ? "#52000000" : well // of bars; by night a well has the colour of an inset box
    readonly property color edge: dark ? "#110D22" : "#E8D4B2"
    readonly property color popupEdge: dark ? "#110D22" : "#E2CBA5"
    readonly property color rule: slots.Separator ?? (dark ? "#3B3259" : "#F0E2C8")
    readonly property color field: dark ? "#5E5287" : "#D5C2EC"
    readonly property color ink: dark ? "#FFF2DC" : "#34264B"
    readonly property color inkSoft: dark ? "#C3B6D6" : "#6B5C80"
    readonly property color inkMute: dark ? "#8D80A6" : "#8F819F"
    readonly property color veil: slots.PopupBack ?? (dark ? "#CC0B0818" : "#BD261B52")
    readonly property color shadow: dark ? "#2E000000" : "#12341A50"
    readonly property color airEdge: dark ? "#110D22" : "#55325A78"
    readonly property color hover: dark ? "#1AFFF2DC" : "#149169DA"
    readonly property color white: "#FFFFFF"
    readonly property color knob: dark ? "#FFF2DC" : "#FFFFFF"

    // ---- gold: now and next
    readonly property color sun: "#FFC23D"
    readonly property color sunInk: "#43250A"
    readonly property color sunEdge: dark ? "#B97412" : "#E0921A"
    readonly property color sunSoft: dark ? "#4A3925" : "#FFEBBB"
    readonly property color sunText: dark ? "#FFD77A" : "#8A5400"
    readonly property color moon: "#F6DFA6"
    readonly property color amber: dark ? "#FFB84D" : "#E58A12"

    // ---- accents
    readonly property Accent coral: Accent {
        base: theme.dark ? "#F47C69" : "#EE6350"
        text: theme.dark ? "#FFA596" : "#B4372A"
        soft: theme.dark ? "#4E2836" : "#FFE1D8"
        edge: theme.dark ? "#34161F" : "#F3BDAF"
        stageInk: theme.ink
    }
    readonly property Accent leaf: Accent {
        base: theme.dark ? "#55BF8B" : "#2E9968"
        text: theme.dark ? "#86DDB1" : "#1E6E4C"
        soft: theme.dark ? "#1F433F" : "#DCF2DF"
        edge: theme.dark ? "#12302C" : "#B5DDBC"
        stageInk: theme.ink
    }
    readonly property Accent sky: Accent {
        base: theme.dark ? "#62ABEA" : "#4A9BE2"
        text: theme.dark ? "#97CBF8" : "#1F62A0"
        soft: theme.dark ? "#243B60" : "#DCEDFA"
        edge: theme.dark ? "#16264A" : "#AFD0EC"
        stageInk: theme.ink
    }
    readonly property Accent plum: Accent {
        base: theme.dark ? "#A583E8" : "#9169DA"
        text: theme.dark ? "#C9B0FB" : "#6440AB"
        soft: theme.dark ? "#403069" : "#ECE2FA"
        edge: theme.dark ? "#2A1F49" : "#C9B5EC"
        stageInk: theme.ink
    }
    readonly property Accent rose: Accent {
        base: theme.dark ? "#F07FAE" : "#E8659A"
        text: theme.dark ? "#FBA9C8" : "#AC2F63"
        soft: theme.dark ? "#51294D" : "#FDE1EB"
        edge: theme.dark ? "#36173A" : "#F2BCD0"
        stageInk: theme.ink
    }
    readonly property Accent gold: Accent {
        base: theme.amber
        text: theme.sunText
        soft: theme.sunSoft
        edge: theme.dark ? "#2E2113" : "#EFD08A"
        stageInk: theme.ink
    }
    // a button that says little, on a card
    readonly property Accent quiet: Accent {
        base: theme.inkSoft
        text: theme.ink
        soft: theme.dark ? "#3B3259" : "#FBF0DB"
        edge: theme.dark ? "#1E1838" : "#E8D4B2"
        stage: theme.well
        stageInk: theme.ink
    }
    // the same straight on the paper of a screen
    readonly property Accent plain: Accent {
        base: theme.inkSoft
        text: theme.ink
        soft: theme.card
        edge: theme.edge
        stage: theme.well
        stageInk: theme.ink
    }

    function accent(name: string): Accent {
        switch (name) {
        case "coral": return coral
        case "leaf": return leaf
        case "sky": return sky
        case "plum": return plum
        case "rose": return rose
        case "amber":
        case "gold": return gold
        case "plain": return plain
        }
        return quiet
    }

    // A colour that the game names: an accent, or one of its own. None yet is no colour.
    function colorOf(name: string): color {
        return name === "" ? "transparent" : name.startsWith("#") ? name : accent(name).base
    }

    // Texts name the colours "leaf", "ink" and "mute", and the island's those of the day. Here they follow the hour.
    function inked(text: var): string {
        const inks = {leaf: leaf.text, ink: ink, mute: inkSoft, "#1E6E4C": leaf.text, "#B4372A": coral.text, "#6B5C80": inkSoft}
        return text.replace(/color="(#?\w+)"/g, (tag, name) => name in inks ? `color="${inks[name]}"` : tag)
    }

    // An amount as the game writes it, with its sign in front: "-1,400" is "−$1,400", or "−1400 $" in Spanish. A bare
    // "1400" gets its comma; a gap comes from five digits on.
    function money(amount: var): string {
        if (/^-?\d{4,}$/.test(amount) && (theme.thousandsMark === "," || Math.abs(amount) >= 10000))
            amount = amount.replace(/\d(?=(\d{3})+$)/g, "$&" + theme.thousandsMark)
        const sum = theme.sumOfMoney.split("{0}").join(String(amount).replace("-", ""))
        return amount[0] === "-" ? "−" + sum : sum
    }

    // A wide window has one column in its middle. This is left free on each side of it.
    function sideOf(width: real): real {
        return Math.max(0, (width - 560) / 2)
    }

    // The paper of a medal and its fold.
    function metal(name: string): var {
        return name === "Gold" ? ["#FFC23D", "#E0921A"] : name === "Silver" ? ["#C3CCDC", "#8E9AB3"] : ["#D9965F", "#A9642F"]
    }

    // ---- headers of stories
    readonly property Accent storyPink: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#C2437F" }
    readonly property Accent storyCyan: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#167A90" }
    readonly property Accent storyBlue: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#4F69D0" }
    readonly property Accent storyRed: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#C8432F" }
    readonly property Accent storyGreen: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#24805A" }
    readonly property Accent storyBlack: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#2B2140" }
    readonly property Accent storyYellow: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#FFD45C"; pale: true }
    readonly property Accent storyBeige: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#EBCFA4"; pale: true }
    readonly property Accent storyGold: StoryAccent { dark: theme.dark; card: theme.card; text: theme.ink; header: "#E9AE35"; pale: true }

    function story(name: string): Accent {
        switch (name) {
        case "pink": return storyPink
        case "cyan": return storyCyan
        case "red": return storyRed
        case "green": return storyGreen
        case "black": return storyBlack
        case "yellow": return storyYellow
        case "beige": return storyBeige
        case "gold": return storyGold
        }
        return storyBlue
    }

    // ---- one life is one day
    readonly property Sky babySky: Sky {
        night: theme.dark
        top: night ? "#2B2557" : "#F7B7C4"
        middle: night ? "#7C4F86" : "#FFD6BF"
        horizon: night ? "#E08C86" : "#FFF0D2"
    }
    readonly property Sky childSky: Sky {
        night: theme.dark
        top: night ? "#1F2B5E" : "#8FD6EE"
        middle: night ? "#40508F" : "#C9ECEC"
        horizon: night ? "#C78FA0" : "#FFF3D6"
    }
    readonly property Sky adultSky: Sky {
        night: theme.dark
        top: night ? "#1C2054" : "#86CBF1"
        middle: night ? "#46407F" : "#BFE5F2"
        horizon: night ? "#A5698F" : "#FFF1D0"
    }
    readonly property Sky oldSky: Sky {
        night: theme.dark
        top: night ? "#2A1D52" : "#B48AD0"
        middle: night ? "#7B3F78" : "#F5A68C"
        horizon: night ? "#E58666" : "#FFDFA6"
    }
    readonly property Sky deathSky: Sky {
        night: true
        top: "#14123A"
        middle: "#33296B"
        horizon: "#7C4D86"
    }

    // `stage` of a life, as the game names it; and Death
    function skyOf(stage: string): Sky {
        switch (stage) {
        case "Baby": return babySky
        case "Child": return childSky
        case "Old": return oldSky
        case "Death": return deathSky
        }
        return adultSky
    }

    // ---- how good a value from 0 to 100 is; of some, less is better
    function levelColor(value: real, lessIsBetter: bool): color {
        const good = lessIsBetter ? 100 - value : value
        return good >= 60 ? leaf.base : good > 30 ? amber : coral.base
    }
}
