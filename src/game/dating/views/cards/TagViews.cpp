/*
 * Draws tags by their key, and keeps the list of chosen ones in step with the toggles.
 */
#include "game/dating/views/cards/TagViews.h"

#include "game/dating/model/Libraries.h"

namespace DatingSim {

void TagView::Init(std::string tag) {
    BoundView::Init(tag);
    _label = TagsLibrary::Get().LabelOf(tag);
    _icon.Picture = TagsLibrary::Get().IconOf(tag);
    _icon.Color = tag == TagsLibrary::Townsfolk ? "sky" : "rose";
}

void SelectableTagsListView::Init(const Tags& tags, const Tags& selected) {
    Clear();
    _selectedTags.clear();
    for (const std::string& key : tags) {
        auto& tag = Add<TagButtonView>();
        tag.Init(key);
        // With a Limit of 3 and five selected, the first three in the order of `tags` are switched
        // on and the others stay off.
        tag.Button.On = std::ranges::count(selected, key) > 0 && _selectedTags.size() < Limit;
        tag.Button.OnChange = [this, &tag](bool on) { OnToggled(tag, on); };
        if (tag.Button.On) _selectedTags.push_back(key);
    }
}

void SelectableTagsListView::OnToggled(TagButtonView& tag, bool on) {
    // One too many is switched off again and the list stays as it was; the owner hears OnTooMany
    // instead of OnTagsUpdated.
    if (on && _selectedTags.size() >= Limit) {
        tag.Button.On = false;
        return OnTooMany();
    }
    if (on)
        _selectedTags.push_back(tag.Model);
    else
        std::erase(_selectedTags, tag.Model);
    OnTagsUpdated();
}

} // namespace DatingSim
