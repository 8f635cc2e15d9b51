#pragma once

#include <QQuickItem>

#include <set>
#include <string>

/// The visible texts below an item that do not fit their place: ended by dots, or wider than it.
inline std::set<std::string> CutWords(QQuickItem& item) {
    std::set<std::string> cut;
    if (!item.isVisible() || item.opacity() == 0) return cut;
    if (item.inherits("QQuickText") && item.width() > 0 &&
        (item.property("truncated").toBool() || item.property("contentWidth").toReal() > item.width() + 2))
        cut.insert(item.property("text").toString().toStdString());
    for (QQuickItem* child : item.childItems()) cut.merge(CutWords(*child));
    return cut;
}
