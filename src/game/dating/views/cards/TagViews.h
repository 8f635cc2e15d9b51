#pragma once
#include "game/dating/views/kit/CollectionViews.h"

namespace DatingSim {

/// Its model is the tag's key.
class TagView : public BoundView<std::string> {
public:
    void Init(std::string tag) override;

private:
    PlainText _label{this, "label"};
    ui::Image _icon{this, "icon"};
};

class TagsView : public AbstractCollectionView<std::string, std::string, TagView> {
public:
    using AbstractCollectionView::AbstractCollectionView;

private:
    std::string GetItemId(const std::string& tag) const override { return tag; }
};
/// On a card; its layout shows two rows until the card is opened.
using TwoRawTagsView = TagsView;

class TagButtonView : public TagView {
public:
    ui::Toggle Button{this, "button"};
};

/// Tags to choose from.
class SelectableTagsListView : public ui::Element {
public:
    using Tags = std::vector<std::string>;
    using Element::Element;

    void Init(const Tags& tags, const Tags& selected);
    /// In the order in which they were chosen.
    const Tags& Selected() const { return _selectedTags; }

    std::size_t Limit = std::numeric_limits<std::size_t>::max();
    std::function<void()> OnTagsUpdated, OnTooMany;

private:
    void OnToggled(TagButtonView& tag, bool on);

    Tags _selectedTags;
};

} // namespace DatingSim
