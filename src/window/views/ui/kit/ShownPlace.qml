import QtQuick
import Life.Bridge
import Life.Parts

// Finds where an element is drawn, for what points at it or flies to it.
Revealer {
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

    // Of a row of a list only its paper, without the room below.
    function paperOf(item: var): Item {
        let inner = item
        while (inner && !inner.outline && inner.children.length === 1)
            inner = inner.children[0]
        return inner?.outline ?? item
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
