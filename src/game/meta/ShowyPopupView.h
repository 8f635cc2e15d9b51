#pragma once

#include "game/services/ads/Banner.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupView.h"

/// A popup that pops up block by block, has the screen to itself, and is gone at once.
template<class T> class ShowyPopupView : public PopupView<T> {
public:
    void Show() override {
        this->Active = true;
        Vitora::Model::Instance().Send(Components::ForceChangeBannerState{true});
        this->DoResultPopupAnimation(Blocks(), _root, PopupSoundType::Open);
    }
    void Hide(bool) override {
        Vitora::Model::Instance().Send(Components::ForceChangeBannerState{false});
        PopupViewBase::Hide(false);
    }

protected:
    virtual std::vector<ui::Element*> Blocks() = 0;

private:
    ui::Element _root{this, "root"};
};
