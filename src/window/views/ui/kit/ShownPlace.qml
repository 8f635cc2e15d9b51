import QtQuick
import Life.Bridge

// Finds where an element is drawn, for what points at it or flies to it.
QtObject {
    // The item that draws the element.
    function find(item: var, node: ElementNode): Item {
        if (item.element === node || item.part === node || item.button === node)
            return item
        for (let i = 0; i < item.children.length; ++i) {
            const found = find(item.children[i], node)
            if (found)
                return found
        }
        return null
    }
    // Scrolls the list that it lies in until all of it can be seen.
    function reveal(item: Item) {
        for (let around = item ? item.parent : null; around; around = around.parent) {
            const list = around as Flickable
            const beyond = list ? item.mapToItem(list, 0, item.height).y + 24 - list.height : 0
            if (beyond > 1)
                list.contentY = Math.min(list.contentY + beyond, Math.max(0, list.contentHeight - list.height))
        }
    }

    // Seen from `here`; null when it is not drawn.
    function of(node: ElementNode, here: Item): var {
        const item = node ? find(here.Window.contentItem, node) : null
        if (!item)
            return null
        const place = item.mapToItem(here, 0, 0)
        return Qt.rect(place.x, place.y, item.width, item.height)
    }
}
