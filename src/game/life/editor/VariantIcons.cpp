/*
 * Draws a strip of selectable heads, one for each entry, and reports clicks on them. Initialize
 * builds the buttons, and from then on UpdateNextIcon, called every frame, draws the head at _next
 * on a clone of the person's look. All strips share one IconTurn, which a strip holds while it has
 * pictures to draw and gives up when done, hidden or destroyed.
 */
#include "game/life/editor/VariantIcons.h"

#include "engine/Runtime.h"
#include "engine/time/Loop.h"
#include "game/model/person/Person.h"
#include "game/ui/appearance3d/HeadModel.h"

using VariantsGroup = DynamicSelectableAppearanceVariantsGroup;

namespace {

struct IconTurn {
    const VariantsGroup* ObjectThatUpdatesIconsNow = nullptr;
};

} // namespace

class VariantsGroup::SelectableAppearanceVariantButton : public ui::View {
public:
    explicit SelectableAppearanceVariantButton(const Entry& entry) : Value(*entry.Variant) {
        Button.Text = entry.Title;
    }
    std::string Template() const override { return "VariantIcon"; }

    const heads::AppearanceVariant& Value;
    ui::Toggle Button{this, "button"};
    ui::Face Icon{this, "face"};
};

VariantsGroup::DynamicSelectableAppearanceVariantsGroup(ui::Element* parent, std::string name)
    : List(parent, std::move(name)),
      _frames(engine::Single<engine::Loop>().Each(engine::Phase::Update, [this] { UpdateNextIcon(); })) {}

// A turn left behind would point to a dead strip and keep the others waiting for good.
VariantsGroup::~DynamicSelectableAppearanceVariantsGroup() { EndTurn(); }

void VariantsGroup::Initialize(std::shared_ptr<Person> person, AppearanceSlot slot, const std::vector<Entry>& entries) {
    Empty();
    _person = std::move(person);
    _slot = slot;
    _lookChanged = _person->AppearanceChanged.Subscribe([this] { _next = 0; });
    for (const Entry& entry : entries) {
        auto& item = Add<SelectableAppearanceVariantButton>(entry);
        item.Button.OnChange = [this, index = static_cast<int>(_items.size())](bool) {
            // Has to be asked before Select overwrites _selectedItem. Select runs even for the old
            // choice, so that its toggle stays on.
            const bool isNew = index != _selectedItem;
            Select(index);
            if (isNew && OnValueSelected) OnValueSelected(index);
        };
        _items.push_back(&item);
    }
}

void VariantsGroup::Empty() {
    for (auto* item : std::exchange(_items, {})) Release(*item);
    _selectedItem = -1;
    _next = 0;
}

void VariantsGroup::Select(int index) {
    _selectedItem = index;
    for (int place = 0; auto* item : _items) item->Button.On = place++ == index;
}

void VariantsGroup::EndTurn() {
    auto& turn = engine::Single<IconTurn>().ObjectThatUpdatesIconsNow;
    if (turn == this) turn = nullptr;
}

void VariantsGroup::UpdateNextIcon() {
    const Appearance3DState* look = _person ? Appearance3DState::Of(*_person) : nullptr;
    // A hidden strip starts over at the first picture when it is shown again.
    if (!ActiveInHierarchy()) _next = 0;
    if (!look || !ActiveInHierarchy() || _next >= _items.size()) return EndTurn();
    auto& turn = engine::Single<IconTurn>().ObjectThatUpdatesIconsNow;
    if (turn && turn != this) return;
    turn = this;

    // One picture per call: with three items _next goes from 0 to 3 in three frames, and the
    // fourth gives the turn up. A change of the look sets it back to 0.
    SelectableAppearanceVariantButton& item = *_items[_next++];
    auto clone = std::static_pointer_cast<Appearance3DState>(look->Clone(true));
    clone->TryGetSlotState(_slot)->SetVariant(item.Value);
    const bool inTheMouth = _slot == AppearanceSlot::Teeth || _slot == AppearanceSlot::TonguePiercing;
    item.Icon.Mood = inTheMouth ? "14_Delight" : "18_IdleNeutralHappy";
    item.Icon.Age = _person->AgeInYears();
    item.Icon.Female = _person->Gender == Genders::Female;
    item.Icon.Look = heads::PictureText(*clone, *_person);
}
