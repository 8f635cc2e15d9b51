import QtQuick

// Brings into sight what lies below the end of its list.
QtObject {
    // Scrolls the list that it lies in until all of it can be seen.
    function reveal(item: Item) {
        for (let around = item ? item.parent : null; around; around = around.parent) {
            const list = around as Flickable
            const beyond = list ? item.mapToItem(list, 0, item.height).y + 24 - list.height : 0
            if (beyond > 1)
                list.contentY = Math.min(list.contentY + beyond, Math.max(0, list.contentHeight - list.height))
        }
    }
}
