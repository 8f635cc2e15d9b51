import QtQuick
import Life.Bridge
import Life.Parts

// Finds where an element is drawn, for what points at it or flies to it.
Revealer {
    // The item that draws the element.
    function find(item: var, node: ElementNode): Item {
        if (item.element === node || item.part === node || item.button === node)
            return item.outline ?? item
        for (let i = 0; i < item.children.length; ++i) {
            const found = find(item.children[i], node)
            if (found)
                return found
        }
        return null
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
