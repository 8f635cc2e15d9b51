#pragma once
#include "engine/ui/Conversing.h"
#include "game/dating/model/Profile.h"
#include "game/dating/model/Reactive.h"
#include "game/dating/shell/views/BoundView.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/kit/AssetPicture.h"

// The small views that the app's screens are made of.
namespace DatingSim {

/// For all that may hold somebody else's words: nothing in it is taken for markup.
struct PlainText : ui::Text {
    PlainText(ui::Element* parent, std::string name, std::string text = {}) : Text(parent, std::move(name)) {
        Plain = true;
        Value = std::move(text);
    }
    using Text::operator=;
};

/// Says one of the app's texts, and does one thing.
struct LocalizedButton : ui::Button {
    LocalizedButton(ui::Element* parent, std::string name, std::string_view key, std::function<void()> action = {});
};

/// Something that is so or not, for the layout to go by.
struct Flag : ui::Element {
    Flag(ui::Element* parent, std::string name, bool on = false) : Element(parent, std::move(name)) { Active = on; }
    void operator=(bool on) { Active = on; }
    explicit operator bool() const { return Active; }
};

/// A face of the app. Those in lists stand still.
struct ProfileIcon : PersonIcon {
    using PersonIcon::PersonIcon;
    void Show(const Profile& profile, bool live = false);
};

template<class T> class BoundSelectableView : public BoundView<T> {
public:
    std::function<void(const T&)> Select;

protected:
    ui::Button _button{this, "button"};

    BoundSelectableView() {
        _button.OnClick = [this] {
            if (auto select = Select) select(T(this->Model));
        };
    }
};

template<class T> class BoundReactiveViewGeneric : public BoundPart<Reactive<T>> {
public:
    using BoundPart<Reactive<T>>::BoundPart;
    void Init(Reactive<T> value) final {
        BoundPart<Reactive<T>>::Init(value);
        this->Bind(value.Subscribe([this](const T& now) { Show(now); }));
    }

private:
    virtual void Show(const T& value) = 0;
};

using AbstractIntView = BoundPart<int>;
using AbstractItemView = BoundView<ItemData>;
using ReactiveBoolView = BoundReactiveViewGeneric<bool>;
using ReactiveIntView = BoundReactiveViewGeneric<int>;
using ReactiveFloatView = BoundReactiveViewGeneric<float>;

class ButtonTextView : public BoundSelectableView<std::string> {
public:
    void Init(std::string text) override;
};

class IntToTextView : public AbstractIntView {
public:
    using BoundView::BoundView;
    void Init(int number) override;

private:
    ui::Text _label{this, "label"};
};

/// A level of fame, on one of three badges.
class FameView : public IntToTextView {
public:
    using IntToTextView::IntToTextView;
    void Init(int level) override;

private:
    ui::Image _badge{this, "badge"};
};

class ReactiveIntToTextView : public ReactiveIntView {
public:
    using BoundReactiveViewGeneric::BoundReactiveViewGeneric;

private:
    void Show(const int& number) override { _label = std::to_string(number); }
    ui::Text _label{this, "label"};
};

class OnlineStatusView : public ReactiveBoolView {
public:
    using BoundReactiveViewGeneric::BoundReactiveViewGeneric;

private:
    void Show(const bool& online) override { _online = online; }
    Flag _online{this, "on"};
};

/// A bar that moves to its value.
class AbstractSliderReactiveView : public ReactiveFloatView {
public:
    AbstractSliderReactiveView(ui::Element* parent, std::string name);

private:
    void Show(const float& share) override;
    ui::Image _image{this, "bar"};
    engine::Motion _filling;
};

/// A car, a home, a job or a balance.
class ItemView : public AbstractItemView {
public:
    std::string Template() const override { return "DatingItemView"; }
    void Init(ItemData item) override;

private:
    PlainText _titleLabel{this, "title"};
    ui::Image _icon{this, "icon"};
    AssetPicture _layers{this, "thing"};
};

struct DatingSimDropdownData {
    std::string Label;
    std::vector<std::string> Content;
};

class DropdownView : public BoundPart<DatingSimDropdownData> {
public:
    using BoundView::BoundView;
    void Init(DatingSimDropdownData data) override;
    ui::Dropdown Dropdown{this, "dropdown"};
};

/// Of its tabs one is active, once any has been.
class TabsPanel : public ui::Element {
public:
    TabsPanel(ui::Element* parent, std::string name, const std::vector<std::string>& titles);
    /// Nothing happens for the active one, or one that is not there.
    void SetActiveTab(std::size_t place);
    std::function<void(std::size_t)> Activated;

private:
    struct Tab : ui::View {
        std::string Template() const override { return "DatingTab"; }
        ui::Button Button{this, "button"};
        Flag IsActive{this, "on"};
    };
    std::vector<Tab*> _tabs;
};

} // namespace DatingSim
