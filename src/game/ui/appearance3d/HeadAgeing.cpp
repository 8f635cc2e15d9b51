// A modelled head from year to year.

#include "game/core/Choice.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/model/person/settings/AgeStageSettings.h"
#include "game/ui/appearance3d/Appearance3DGenerator.h"
#include "game/ui/appearance3d/HairAgingSettings.h"
#include "game/ui/facade/Model.h"

REGISTER_SETTINGS(HairAgingSettings);

namespace {

using Role = SpecialRelationshipTypeTag;

/// The first of these roles that the NPC has in the character's life.
Role RoleOf(const Npc& npc, std::initializer_list<Role> order) {
    auto character = Vitora::Model::Instance().GetCharacter();
    // The order is a ranking, since an NPC may hold several roles at once. With Boss before
    // Colleague, someone who is both counts as Boss. Without a character there are no roles to
    // find, and the answer is None.
    for (Role role : order)
        if (character && npc.HasRole(role, *character)) return role;
    return Role::None;
}

heads::VariantFilter FilterOf(const AppearanceOwner& person, int age) {
    const auto* npc = dynamic_cast<const Npc*>(person.Wearer);
    return {{person.Gender},
            {person.Race},
            {age},
            {npc ? npc->FamilyRelationship : FamilyRelationshipType::None},
            {npc ? npc->PersonalRelationship() : PersonalRelationshipType::None},
            {npc ? RoleOf(*npc, {Role::Boss, Role::Colleague, Role::Cellmate, Role::Classmate, Role::Teacher})
                 : Role::None}};
}

/// The same face, with other hair and other things on.
void RandomizeLook(Npc& npc) {
    npc.SetAppearanceState(AppearanceGenerator().GenerateSimilarAppearance(
        npc.AgeInYears(), npc.Gender, npc.Race, npc.FamilyRelationship, npc.PersonalRelationship(),
        RoleOf(npc, {Role::Boss, Role::Cellmate, Role::Classmate, Role::Teacher, Role::Colleague}), {},
        AppearanceGenerationOption::Default(), {npc.AppearanceState().get()}));
}

// True only in the very year in which a stage starts. With stages from 13 and 20, the ages 13 and
// 20 give true and 14 gives false, so a year that is skipped also skips its new look.
bool BeginsStage(int age) {
    return std::ranges::count(SettingsProvider::Get<AgeStageSettings>()._stages, age, &AgeStageSetting::_yearMin) > 0;
}

} // namespace

// Brings the look in line with the new age in a fixed order: waiting variants that have become
// valid go on first, then what no longer fits is replaced, then an NPC entering a new stage gets a
// fresh look, and hair greys last. Without a wearer the age handed in counts and the last two
// steps fall away.
void Appearance3DState::ApplyAgeRelatedChanges(const AppearanceOwner& person, int age) {
    Person* wearer = person.Wearer;
    const auto keptAlive = wearer ? wearer->AppearanceState() : nullptr; // a new look may take the place of this one
    _age = wearer ? wearer->AgeInYears() : age;
    _cachedAppearanceData.clear();

    const heads::VariantFilter filter = FilterOf(person, _age);
    ApplyValidPredefinedAppearance(filter);
    Appearance3DGenerator::RegenerateInvalidAppearanceVariants(*this, filter);
    if (auto* npc = dynamic_cast<Npc*>(wearer); npc && BeginsStage(age)) RandomizeLook(*npc);
    // The state is looked up again because RandomizeLook may have given the wearer another one;
    // greying `this` would then colour a look that nobody wears.
    if (Appearance3DState* worn = wearer ? Of(*wearer) : nullptr) worn->ApplyHairAgingChanges(*wearer, age);
    if (AppearanceChanged) AppearanceChanged();
}

void Appearance3DState::ApplyValidPredefinedAppearance(const heads::VariantFilter& person) {
    std::vector<AppearanceSlot> applied;
    for (const auto& [slot, waiting] : _predefinedAppearance) {
        const AppearanceSlotState* worn = TryGetSlotState(slot);
        if (!worn || !heads::AppearanceSettingsPack::Current().Of(slot).Offers(waiting.Variant(), person)) continue;
        AppearanceSlotState next = Appearance3DGenerator::CreateSlotState(slot, waiting.Variant());
        // The colours are taken over before SetSlotState, because `worn` points to the state that
        // is about to be replaced.
        next.TakeColors(worn->Colors());
        SetSlotState(std::move(next));
        applied.push_back(slot);
    }
    // Erasing waits until the loop is over, since it would disturb the map being walked.
    for (AppearanceSlot slot : applied) _predefinedAppearance.Erase(slot);
    _cachedAppearanceData.clear();
}

void Appearance3DState::ApplyHairAgingChanges(Person& person, int age) {
    const auto& settings = SettingsProvider::Get<HairAgingSettings>();
    if (person.HairAgingCompleted || !settings._ageRange.Contains(static_cast<float>(age))) return;
    const bool lastChance = age == settings._ageRange.Max && dynamic_cast<Character*>(&person);
    // A chance of 0.2 lets a draw of 0.15 through and stops one of 0.6. In the last year of the
    // range the character gets a chance of 1, so greying is certain by then; an NPC may pass the
    // whole range without it.
    if ((lastChance ? 1 : settings._agingChance) < engine::Single<engine::Random>().Real()) return;

    // Set before any colour is found, so the draw succeeds once in a life even if no slot has a
    // fitting grey.
    person.HairAgingCompleted = true;
    for (auto& [slot, state] : _slotStates) {
        const heads::AppearanceVariant& variant = state.Variant();
        if (!std::ranges::count(heads::HairSlots, slot) || variant._mesh.empty() || variant._materialSettings.empty())
            continue;
        auto greys = variant._materialSettings[0].GetColors(age, {}, std::vector{settings._colorSetTag}, true);
        // Each hair slot draws its own grey, so hair and beard may differ. A slot whose first
        // material offers none keeps its colour.
        if (!greys.empty()) state.SetColor(0, Extensions::GetRandomElement(greys));
    }
}
