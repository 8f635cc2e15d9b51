#pragma once

#include <QFontMetricsF>
#include <QQuickItem>
#include <QRegularExpression>

#include <set>
#include <string>

/// Whether a text of several lines has a word that is longer than a line.
inline bool BreaksAWord(const QQuickItem& text) {
    if (text.property("lineCount").toInt() < 2 || text.property("fontSizeMode").toInt() != 0) return false;
    const QFontMetricsF letters(text.property("font").value<QFont>());
    for (const QString& word : text.property("text").toString().split(QRegularExpression("<[^>]*>|&\\w+;|[\\s/-]")))
        if (letters.horizontalAdvance(word) > text.width() + 1) return true;
    return false;
}

/// The visible texts below an item that do not fit their place: ended by dots, wider than it, or broken in a word.
inline std::set<std::string> CutWords(QQuickItem& item) {
    std::set<std::string> cut;
    if (!item.isVisible() || item.opacity() == 0) return cut;
    if (item.inherits("QQuickText") && item.width() > 0 &&
        (item.property("truncated").toBool() || item.property("contentWidth").toReal() > item.width() + 2 ||
         BreaksAWord(item)))
        cut.insert(item.property("text").toString().toStdString());
    for (QQuickItem* child : item.childItems()) cut.merge(CutWords(*child));
    return cut;
}
