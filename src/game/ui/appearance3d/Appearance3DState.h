#pragma once

#include "game/model/looks/Appearance.h"
#include "game/ui/appearance3d/AppearancePacks.h"

/// What is worn in one slot: a variant, and a colour for each of its materials.
class AppearanceSlotState {
public:
    using Color = appearance::Color;

    explicit AppearanceSlotState(AppearanceSlot slot = {}, int index = 0, heads::Colors colors = {})
        : _appearanceSlot(slot), _index(index), _colorStates(std::move(colors)) {}
    AppearanceSlotState(AppearanceSlotState&&) = default;
    AppearanceSlotState& operator=(AppearanceSlotState&&) = default;
    /// Nobody listens to the copy.
    AppearanceSlotState Clone() const { return AppearanceSlotState(_appearanceSlot, _index, _colorStates); }

    AppearanceSlot Slot() const { return _appearanceSlot; }
    int Index() const { return _index; }
    /// An index that the slot does not have is reported, and becomes the first.
    const heads::AppearanceVariant& Variant() const;
    void SetVariant(const heads::AppearanceVariant& variant);

    const heads::Colors& Colors() const { return _colorStates; }
    std::optional<Color> TryGetColor(int matIndex) const;
    /// Materials before it that have no colour yet get an empty one.
    void SetColor(int matIndex, const Color& color);
    /// Of all materials that have one.
    void SetColor(const Color& color);
    /// Material by material; those that `colors` does not reach keep theirs.
    void TakeColors(heads::Colors colors);

    std::function<void()> StateChanged;

private:
    void Changed() const {
        if (StateChanged) StateChanged();
    }

    AppearanceSlot _appearanceSlot;
    mutable int _index;
    heads::Colors _colorStates;
};

/// The look of somebody with a modelled head.
class Appearance3DState : public IAppearanceState {
public:
    using SlotStates = engine::OrderedMap<AppearanceSlot, AppearanceSlotState>;

    Appearance3DState() = default;
    Appearance3DState(const Appearance3DState&) = delete;
    Appearance3DState& operator=(const Appearance3DState&) = delete;
    /// None for somebody who is drawn, or has no look.
    static Appearance3DState* Of(const Person& person);

    void SetSlotState(AppearanceSlotState state);
    /// The state itself: a change of it is a change of the look.
    AppearanceSlotState* TryGetSlotState(AppearanceSlot slot) { return _slotStates.Find(slot); }
    const AppearanceSlotState* TryGetSlotState(AppearanceSlot slot) const { return _slotStates.Find(slot); }
    const SlotStates& AllStates() const { return _slotStates; }
    /// What was chosen before birth and does not suit the person's age yet.
    const SlotStates& Waiting() const { return _predefinedAppearance; }

    void ApplyAgeRelatedChanges(const AppearanceOwner& person, int age) override;
    bool HasSameAppearanceParts(const IAppearanceState& appearanceState) const override;
    void SetPredefinedAppearance(int age, std::shared_ptr<IAppearanceState> appearanceState) override;
    /// Heads have no older form.
    void MigrateAppearance(const AppearanceOwner&, const Save::AppearanceStateSave*, const Save::AppearanceStateSave*,
                           const Save::AppearanceStateSave*) override {}
    void CacheAppearanceData() override { GetCachedAppearanceData(); }
    /// The text is written when it is asked for, and the slots only if they have changed since.
    const std::string& GetCachedAppearanceData() const override;
    std::string Serialize() const override { return GetCachedAppearanceData(); }
    void Deserialize(const std::string& json) override;
    std::shared_ptr<IAppearanceState> Clone(bool disableSerialization) const override;

private:
    void OnAppearanceStateChanged();
    void ApplyValidPredefinedAppearance(const heads::VariantFilter& person);
    void ApplyHairAgingChanges(Person& person, int age);

    SlotStates _slotStates, _predefinedAppearance;
    int _age = 0;
    mutable std::string _slotsText, _cachedAppearanceData; ///< empty while out of date
};
