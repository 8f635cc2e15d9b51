/*
 * Passes text, cut-out and face on to the mask view of the stage. Each static call looks the view
 * up anew and does nothing when there is none, so no pointer to it is kept between calls. The view
 * starts hidden, and a press on it goes out as an event.
 */
#include "game/ui/kit/DarkMask.h"

#include "engine/ui/Stage.h"
#include "game/ui/facade/Model.h"

namespace {
DarkMaskView* Mask() { return engine::Single<ui::Stage>().FindOf<DarkMaskView>(); }
} // namespace

DarkMaskView::DarkMaskView() {
    Tag = "DarkMaskableParent";
    Covers = true;
    Active = false;
    _clickable.OnClick = [] { EventSystem::Send<Messages::DarkMaskClick>(); };
}

void DarkMaskableController::Setup(const std::string& parentTag, float maskScale, bool useFaceMask,
                                   const DarkMaskableTextContent& text) {
    DarkMaskView* mask = Mask();
    if (!mask) return;
    mask->Active = true;
    SetText(text);
    // Has to follow the switch to active above, because it has the last word: when no control
    // carries this tag, the mask is hidden again.
    SetMask(parentTag, maskScale);
    SetFaceMask(useFaceMask);
}

void DarkMaskableController::SetText(const DarkMaskableTextContent& text) {
    DarkMaskView* mask = Mask();
    if (!mask || text.TextType == DarkMaskableTextEnum::None) return;
    // All three slots are written, so a text for Top also empties what Middle and Bottom showed
    // before.
    for (auto [type, slot] : {std::pair{DarkMaskableTextEnum::Top, &mask->_top},
                              {DarkMaskableTextEnum::Middle, &mask->_middle},
                              {DarkMaskableTextEnum::Bottom, &mask->_bottom}}) {
        slot->Header = type == text.TextType ? text.HeaderText : std::string();
        slot->Body = type == text.TextType ? text.BodyText : std::string();
    }
}

void DarkMaskableController::SetMask(const std::string& parentTag, float maskScale) {
    DarkMaskView* mask = Mask();
    if (!mask) return;
    mask->_mask = parentTag;
    mask->_mask.Scale = maskScale;
    mask->Active = engine::Single<ui::Stage>().FindTagged(parentTag) != nullptr;
}

void DarkMaskableController::SetFaceMask(bool useFaceMask) {
    if (DarkMaskView* mask = Mask())
        mask->_characterFace.Initialize(useFaceMask ? Vitora::Model::Instance().GetCharacter() : nullptr);
}

void DarkMaskableController::Disable() {
    if (DarkMaskView* mask = Mask()) mask->Active = false;
}
