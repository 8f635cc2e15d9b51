#pragma once

#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/kit/AssetPicture.h"
#include "game/ui/navigation/NavigationBlock.h"

/// One line of a list, whatever it shows. Lines of a section lie on one sheet: they know whether they begin or end it.
class ListRow : public ui::View {
public:
    ListRow() { _tile.Active = false; }
    void SetEdges(bool first, bool last);
    /// In a grid it takes half a line, where it has such a form.
    virtual bool IsTile() const { return false; }
    void LayInGrid() { _tile.Active = IsTile(); }
    bool HasSeparator() const { return _separator.Active; }

private:
    ui::Element _first{this, "first"}, _last{this, "last"}, _separator{this, "separator"}, _tile{this, "tile"};
};

/// The title of a section.
class SplitterView : public ui::View {
public:
    explicit SplitterView(std::string title) { _title = std::move(title); }
    const std::string& Title() const { return _title.Value; }

private:
    ui::Text _title{this, "title"};
};

/// A button that stands for one point of the menus. A tap tells the navigation, which does the rest.
class NavigationButton : public ListRow {
public:
    NavigationButton();
    void Initialize(std::shared_ptr<NavigationPoint> point);
    /// Shows again what its point says by now.
    virtual void UpdateState() { Setup(_point->GetButtonData()); }
    const std::shared_ptr<NavigationPoint>& Point() const { return _point; }
    const std::string& Title() const { return _button.Text; }
    bool Press() { return _button.Press(); }

protected:
    virtual void Begin(const NavigationButtonData& data) { Setup(data); }
    virtual void Setup(const NavigationButtonData& data) = 0;

    ui::Button _button{this, "button"}; ///< with title and icon; its colour is that of its part of life
    ui::Text _description{this, "description"};
    ui::Element _arrow{this, "arrow"};

private:
    std::shared_ptr<NavigationPoint> _point;
};

/// A menu, an activity, a place.
class ActivityButtonView : public NavigationButton {
protected:
    void Setup(const NavigationButtonData& data) override;

private:
    void SetRightSide(const ui::Element* shown);

    ui::Image _bar{this, "bar"};
    ui::Text _barTitle{this, "barTitle"};
    ui::Toggle _toggle{this, "toggle"};
    ui::Element _lock{this, "lock"}, _fullIcon{this, "fullIcon"};
    ui::Text _comingSoon{this, "comingSoon"};
};

/// The same in a grid.
class ActivityTileView : public ActivityButtonView {
public:
    bool IsTile() const override { return true; }

protected:
    void Setup(const NavigationButtonData& data) override;

private:
    /// The two great dealers show their pictures on a ground of their own.
    ui::Image _carIcon{this, "carIcon"}, _realEstateIcon{this, "realEstateIcon"};
};

/// The version of the game, at the end of its menu.
class ApplicationVersionView : public ListRow {
public:
    void Initialize(const std::shared_ptr<NavigationPoint>&);

private:
    ui::Text _text{this, "text"};
    ui::Button _button{this, "version"};
};

/// A bar within a row; it does not move.
class RowBarView : public ui::View {
public:
    explicit RowBarView(const SliderViewData& data);

private:
    ui::Image _bar{this, "bar"};
    ui::Text _title{this, "title"}, _value{this, "value"};
};

/// Somebody. The dead are listed by a quieter kind.
class PersonButtonView : public NavigationButton {
public:
    /// Who is far out of view is not drawn.
    void HidePersonIcon() { SetPersonIcon(false); }
    void ShowPersonIcon() { SetPersonIcon(true); }
    void SetDefaultIcon(const ui::Sprite& icon);

protected:
    void Begin(const NavigationButtonData& data) override;
    void Setup(const NavigationButtonData& data) override;

private:
    void SetPersonIcon(bool state);

    PersonIcon _face{this, "face"};
    ui::Image _defaultIcon{this, "defaultIcon"};
    ui::List _bars{this, "bars"};
};
class DeathPersonButtonView : public PersonButtonView {
public:
    std::string Template() const override { return "PersonButtonView"; }

private:
    ui::Element _dead{this, "dead"};
};

/// Somebody who is offered for a price.
class PersonButtonWithPriceView : public NavigationButton {
public:
    std::string Template() const override { return "PersonButtonView"; }

protected:
    void Begin(const NavigationButtonData& data) override;
    void Setup(const NavigationButtonData& data) override;

private:
    PersonIcon _face{this, "face"};
    ui::List _bars{this, "bars"};
    ui::Text _price{this, "price"};
};

/// Something to do with a person or a dog: a tile on their screen.
class CommunicationButtonView : public NavigationButton {
public:
    void UpdateState() override {}

protected:
    void Setup(const NavigationButtonData& data) override;

private:
    ui::Element _lock{this, "lock"};
};

/// A belonging, or one that is for sale.
class AssetButtonView : public NavigationButton {
public:
    bool IsTile() const override { return true; }
    void UpdateState() override {}

protected:
    void Setup(const NavigationButtonData& data) override;

private:
    AssetPicture _picture{this, "picture"};
    ui::Text _price{this, "price"};
};

/// One choice of a few, on screens that change somebody's looks. No screen uses it yet.
class ItemButton : public ui::View {
public:
    ItemButton();
    /// For kinds that show something of the person.
    virtual void Init(const std::shared_ptr<Person>&) {}
    virtual void Activate();
    virtual void Deactivate();
    bool IsActive() const { return _isActive; }
    engine::Signal<> OnActivated;
    ui::Button Button{this, "button"};

private:
    bool _isActive = false;
};

/// Of its buttons at most one is active. No screen uses it yet.
class ItemButtonGroup {
public:
    void Add(ItemButton& button) { _itemButtons.emplace_back(button); }
    void InitButtons(const std::shared_ptr<Person>& person);

private:
    void OnButtonActivated(ItemButton& button);
    std::vector<ui::Ref<ItemButton>> _itemButtons;
    std::vector<engine::Subscription> _subscriptions;
};
