/*
 * Builds a book of numbered pages and turns them. Bookmarks, the two turning buttons and
 * StartWithPage all go through OpenAtPage, which hides the old page, shows the new one and
 * remembers it.
 */
#include "game/adventure/ui/screens/BookView.h"

namespace Adventure {

BookView::BookView(ui::Element* parent, std::string name, int pages) : Element(parent, std::move(name)) {
    for (int page = 0; page < pages; ++page) {
        Leaf& leaf = *_leaves.emplace_back(std::make_unique<Leaf>(this, page));
        leaf.Rows.Active = false;
        leaf.Bookmark.OnClick = [this, page] { OpenAtPage(page); };
    }
    _previous.OnClick = [this] { TurnBy(-1); };
    _next.OnClick = [this] { TurnBy(1); };
}

void BookView::StartWithPage(int page, bool lockOtherPages) {
    // A page the book lacks falls back to the current one, which is 0 at first.
    if (Has(page)) _currentPageIndex = page;
    OpenAtPage(_currentPageIndex, lockOtherPages);
}

void BookView::OpenAtPage(int page, bool lockOtherPages) {
    if (!Has(page)) return;
    if (lockOtherPages)
        for (auto& leaf : _leaves) leaf->Bookmark.Interactable = false;
    At(_currentPageIndex).Rows.Active = false;
    At(page).Rows.Active = true;
    // Must follow the locking loop, which locks this bookmark too.
    At(page).Bookmark.Interactable = true;
    _currentPageIndex = page;
}

void BookView::TurnBy(int step) {
    // There is no wrapping round, and a locked page stops the turn instead of being skipped.
    if (const int page = _currentPageIndex + step; Has(page) && At(page).Bookmark.Interactable) OpenAtPage(page);
}

} // namespace Adventure
