/*
 * Builds the text and price lines of a popup and shakes an element when a message names its id.
 * InfoFrameView adds the lines to one separated layout and keeps pointers to their views.
 * SetInfoText answers with places in that layout, which SetChildrenActive takes to hide or show
 * lines later. These places count separators too, so they are not indexes into InfoTexts.
 */
#include "game/ui/popups/parts/InfoFrameView.h"

ShakableView::ShakableView() {
    EventSystem::Subscribe<Messages::InteractivityStep_OnDoShakeInvoke>(this, &ShakableView::OnDoShakeInvoke);
}

void ShakableView::OnDoShakeInvoke(const std::shared_ptr<Messages::InteractivityStep_OnDoShakeInvoke>& message) {
    // Elements without an id stay still even when a message carries an empty one.
    if (!_id.empty() && message->ElementId == _id) DoShake();
}

void InfoTextView::SetData(const std::string& id, const std::string& title, const std::string& value,
                           const ui::Sprite& leftValueIcon, const ui::Sprite& rightValueIcon) {
    _id = id;
    _title = title;
    _value = value;
    _valueContainer.Active = !value.empty() || !leftValueIcon.empty() || !rightValueIcon.empty();
    _leftValueIcon.Picture = leftValueIcon;
    _rightValueIcon.Picture = rightValueIcon;
}

void InfoTextView::ChangeValue(const std::string& value) {
    _valueContainer.Active = true;
    _value = value;
    _leftValueIcon.Picture = "";
    _rightValueIcon.Picture = "";
}

void InfoPriceView::SetData(const std::string& id, const std::string& title, const std::string& value) {
    _id = id;
    _title = title;
    _value = value;
}

std::vector<std::size_t> InfoFrameView::SetInfoText(const std::vector<InfoTextSettings>& lines) {
    std::vector<std::size_t> places;
    std::string column; // values from the first line with an icon on
    for (const InfoTextSettings& line : lines) {
        auto& view = _layoutGroupSeparator.AddElement<InfoTextView>();
        view.SetData(line.Id, line.Title, line.Value, line.LeftValueIcon, line.RightValueIcon);
        // Once a line has a left icon, the line break alone keeps the column non-empty, so the
        // later lines count too, even one without a value.
        if (!column.empty() || !line.LeftValueIcon.empty()) column += line.Value + "\n";
        InfoTexts.push_back(&view);
        places.push_back(_layoutGroupSeparator.Children().size() - 1);
    }
    // Only the lines of this call: with 2 there before and 3 added, i runs from 2 to 4.
    for (std::size_t i = InfoTexts.size() - lines.size(); i < InfoTexts.size(); ++i)
        InfoTexts[i]->SetValuePreferredWidth(column);
    return places;
}

void InfoFrameView::SetInfoPrice(const std::vector<InfoPriceSettings>& lines) {
    for (const InfoPriceSettings& line : lines) {
        auto& view = _layoutGroupSeparator.AddElement<InfoPriceView>();
        view.SetData(line.Id, line.Title, line.Value);
        InfoPrices.push_back(&view);
    }
}

void InfoFrameView::SetChildrenActive(const std::vector<std::size_t>& places, bool value) {
    const auto& children = _layoutGroupSeparator.Children();
    for (std::size_t place : places) {
        children[place]->Active = value;
        if (place == 0 || !dynamic_cast<Separator*>(children[place - 1])) continue;
        bool anyBefore = false;
        for (std::size_t i = 0; i + 1 < place; ++i) anyBefore = anyBefore || children[i]->Active;
        children[place - 1]->Active = value && anyBefore;
    }
}
