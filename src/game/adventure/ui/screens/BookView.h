#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"

#include <vector>

namespace Adventure {

/// Pages with a bookmark each, of which one is open. Only that one can be pressed.
class BookView : public ui::Element {
public:
    BookView(ui::Element* parent, std::string name, int pages);

    ui::List& Page(int page) { return At(page).Rows; }
    void SetTitle(int page, std::string title) { At(page).Bookmark.Text = std::move(title); }

    void StartWithPage(int page, bool lockOtherPages);
    /// A page that the book lacks is refused.
    void OpenAtPage(int page, bool lockOtherPages = false);

private:
    struct Leaf {
        Leaf(ui::Element* book, int page)
            : Bookmark(book, "bookmark" + std::to_string(page)), Rows(book, "page" + std::to_string(page)) {}
        ui::Button Bookmark;
        ui::List Rows;
    };
    bool Has(int page) const { return page >= 0 && page < std::ssize(_leaves); }
    Leaf& At(int page) { return *_leaves.at(static_cast<std::size_t>(page)); }
    void TurnBy(int step);

    std::vector<std::unique_ptr<Leaf>> _leaves;
    /// Pressed by keys.
    ui::Button _previous{this, "previousPage"}, _next{this, "nextPage"};
    int _currentPageIndex = 0;
};

} // namespace Adventure
