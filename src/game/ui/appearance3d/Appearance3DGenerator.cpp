/*
 * Builds heads slot by slot. The public methods turn age, gender, race and relationships into a
 * filter for Generate, which picks the colour rules, has GenerateUniqRandomAppearance repeat
 * GenerateOnce until the look differs from the existing ones, and then matches the hair colours.
 * Looks for relatives are generated in full first and then get slots copied from family members.
 * The pool deals out variants of the significant slots, so discarded tries must give theirs back.
 * The filter needs at least one gender, race and age, because the first of each is read unchecked.
 */
#include "game/ui/appearance3d/Appearance3DGenerator.h"

#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"

using namespace heads;

namespace {

using Slot = AppearanceSlot;

// GenerateOnce takes these from the pool, except hair cuts, which it always picks through the full
// filter.
constexpr Slot SignificantSlots[] = {Slot::EyesForm, Slot::FaceForm, Slot::LipsForm, Slot::HairCuts};
constexpr Slot InheritableSlots[] = {Slot::Skin, Slot::EyesForm, Slot::FaceForm, Slot::LipsForm, Slot::NoseSize};

/// How likely something is drawn for a slot at all; else it gets its first variant.
struct SlotChance {
    AppearanceSlot Slot;
    // A row with one number gives cellmates the same chance as anybody.
    float Anybody, Cellmate = Anybody;
};
// A slot that isn't listed is never left out by chance. With 0.02, about two looks in a hundred
// get a drawn variant for the teeth, and the others get the first one.
constexpr SlotChance SlotChances[] = {{Slot::Hat, 0.05f},
                                      {Slot::Glasses, 0.05f},
                                      {Slot::Earphones, 0.05f},
                                      {Slot::LipPiercing, 0.1f, 0.15f},
                                      {Slot::NosePiercing, 0.1f, 0.15f},
                                      {Slot::TonguePiercing, 0.1f, 0.15f},
                                      {Slot::EyeBrowPiercing, 0.1f, 0.15f},
                                      {Slot::Blush, 0.1f},
                                      {Slot::Eyeliner, 0.1f},
                                      {Slot::EyeShadows, 0.1f},
                                      {Slot::Flies, 0.1f},
                                      {Slot::Lipstick, 0.8f},
                                      {Slot::Teeth, 0.02f}};

float DrawReal() { return engine::Single<engine::Random>().Real(); }

// The draws follow one another, so the blond chance applies only to those who didn't turn out
// ginger: if both chances were 0.1, blond would come to 0.09 of all. The race tested here skips
// both draws and always gets brown.
std::vector<ColorSetTag> NaturalHairOf(Race race) {
    if (race != Race::Nigerian) {
        if (DrawReal() < Appearance3DGenerator::GINGER_HAIR_CHANCE)
            return {ColorSetTag::GingerHair, ColorSetTag::Natural};
        if (DrawReal() < Appearance3DGenerator::BLOND_HAIR_CHANCE)
            return {ColorSetTag::BlondHair, ColorSetTag::Natural};
    }
    return {ColorSetTag::BrownHair, ColorSetTag::Natural};
}

// Passes on only the model's first colour. When the model is missing or has no colour, the
// followers keep theirs.
void ColorLike(Appearance3DState& look, Slot model, std::initializer_list<Slot> followers) {
    const AppearanceSlotState* from = look.TryGetSlotState(model);
    auto color = from ? from->TryGetColor(0) : std::nullopt;
    for (Slot slot : followers)
        if (AppearanceSlotState* state = look.TryGetSlotState(slot); state && color) state->SetColor(*color);
}

// Hands over the whole list of colours, unlike ColorLike. Nothing happens when either side lacks
// the slot.
void HandColors(const AppearanceSlotState* from, Appearance3DState& look, Slot slot) {
    if (AppearanceSlotState* state = look.TryGetSlotState(slot); state && from) state->TakeColors(from->Colors());
}

} // namespace

// ---------------------------------------------------------------- the pool

Variants heads::RecyclableAppearancePartsCollection::GetVariants(Genders gender, Race race, AppearanceSlot slot) {
    // Filters by gender and race alone, so one list serves every age and relationship.
    return AppearanceSettingsPack::Current().Of(slot).GetVariants({{gender}, {race}});
}

// The list is filled on first use. A list that has been dealt empty stays empty here, and
// GetFreeVariant refills it.
Variants& heads::RecyclableAppearancePartsCollection::FreeOf(Genders gender, Race race, AppearanceSlot slot) {
    auto [free, isNew] = _variants.try_emplace({race, gender, slot});
    if (isNew) free->second = GetVariants(gender, race, slot);
    return free->second;
}

const AppearanceVariant& heads::RecyclableAppearancePartsCollection::GetFreeVariant(Genders gender, Race race,
                                                                                    AppearanceSlot slot) {
    Variants& free = FreeOf(gender, race, slot);
    // A new round starts only when the list has run dry, so with four variants the fifth call is
    // the first that can repeat one. At least one variant has to fit the gender and race, because
    // the result is a reference.
    if (free.empty()) free = GetVariants(gender, race, slot);
    const AppearanceVariant* taken = Extensions::GetRandomElement(free);
    std::erase(free, taken);
    return *taken;
}

void heads::RecyclableAppearancePartsCollection::ReleaseIndex(Genders gender, Race race, AppearanceSlot slot,
                                                              const AppearanceVariant& variant) {
    Variants& free = FreeOf(gender, race, slot);
    // Compares addresses, so the variant must be the very object from the settings, not a copy.
    // One that is free already isn't added twice.
    if (std::ranges::find(free, &variant) == free.end()) free.push_back(&variant);
}

// ---------------------------------------------------------------- one look

bool Appearance3DGenerator::IsSignificant(AppearanceSlot slot) {
    return std::ranges::find(SignificantSlots, slot) != std::end(SignificantSlots);
}

// Gives each material of the variant a random colour: from what the slot's selector offers, or
// from all colours of the material when the slot has no selector.
AppearanceSlotState Appearance3DGenerator::CreateSlotState(AppearanceSlot slot, const AppearanceVariant& variant,
                                                           const ColorSelectors& selectors) {
    AppearanceSlotState state(slot);
    state.SetVariant(variant);
    const auto selector = selectors.find(slot);
    int matIndex = 0;
    for (const MaterialSettings& material : variant._materialSettings) {
        Colors offered = selector == selectors.end() ? material.AllColors() : selector->second(material);
        if (!offered.empty()) state.SetColor(matIndex, Extensions::GetRandomElement(offered));
        // Counts on even when no colour was offered, so that each colour keeps the index of its
        // material.
        ++matIndex;
    }
    // Skin takes its first colour for the second material as well, over whatever was drawn there,
    // so that the two match.
    if (auto skin = state.TryGetColor(0); skin && slot == Slot::Skin) state.SetColor(1, *skin);
    return state;
}

Appearance3DGenerator::State Appearance3DGenerator::GenerateOnce(const VariantFilter& who,
                                                                 const ColorSelectors& selectors,
                                                                 bool generateAccessories) {
    // Holds only when Cellmate is the single tag. An empty list counts as anybody.
    const bool cellmate = who.SpecialTags == std::vector{SpecialRelationshipTypeTag::Cellmate};
    std::set<Slot> excluded;
    // With a chance of 0.05 a draw of 0.30 leaves the slot out and a draw of 0.03 keeps it. Left
    // out means the first variant, not a missing slot.
    for (const SlotChance& chance : SlotChances)
        if ((cellmate ? chance.Cellmate : chance.Anybody) < DrawReal()) excluded.insert(chance.Slot);

    auto look = std::make_shared<Appearance3DState>();
    for (const AppearanceSlotSettingsPack& pack : AppearanceSettingsPack::Current().SettingsPack()) {
        const Slot slot = pack._slot;
        // An empty pack is reported and its slot stays unset, which is one reason why other
        // methods look slots up with TryGetSlotState and test for null.
        if (pack._variants.empty()) {
            CommonUtils::SendHandledError("Slot " + reflect::NameOf(slot) +
                                          " contains 0 available variants in AppearanceSettingsPack");
            continue;
        }
        // The fallback for slots left out by chance, for accessories nobody asked for and for
        // slots where nothing suits. It isn't checked against the filter, so the order of variants
        // in the settings matters.
        const AppearanceVariant* variant = &pack._variants.front();
        if (!excluded.contains(slot) && (generateAccessories || !IsAccessory(slot))) {
            // The pool knows nothing of age or relationships, so age 0 and hair cuts go through
            // the full filter below instead.
            if (who.Ages[0] != 0 && IsSignificant(slot) && slot != Slot::HairCuts)
                variant = &_pool.GetFreeVariant(who.Genders[0], who.Races[0], slot);
            else if (Variants suitable = pack.GetVariants(who); !suitable.empty())
                variant = Extensions::GetRandomElement(suitable);
        }
        look->SetSlotState(CreateSlotState(slot, *variant, selectors));
    }
    return look;
}

// Tries up to ten times. If every try resembles somebody, the last one is returned all the same,
// so the result is never null but may not be unique.
Appearance3DGenerator::State Appearance3DGenerator::GenerateUniqRandomAppearance(const VariantFilter& who,
                                                                                 const AppearanceStates& existing,
                                                                                 const ColorSelectors& selectors,
                                                                                 bool generateAccessories) {
    constexpr int Attempts = 10;
    State look;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        // Variants of the rejected try go back before the next draw, or repeated tries would use
        // up the pool. The first time round there is no look and nothing to release.
        for (Slot slot : SignificantSlots)
            if (const AppearanceSlotState* discarded = look ? look->TryGetSlotState(slot) : nullptr)
                _pool.ReleaseIndex(who.Genders[0], who.Races[0], slot, discarded->Variant());
        look = GenerateOnce(who, selectors, generateAccessories);
        // Null entries among the existing looks are passed over. With no existing looks the first
        // try is accepted.
        if (std::ranges::none_of(existing, [&](auto* other) { return other && look->HasSameAppearanceParts(*other); }))
            break;
    }
    return look;
}

Appearance3DGenerator::State Appearance3DGenerator::Generate(const VariantFilter& who, const AppearanceStates& existing,
                                                             const AppearanceGenerationOption& options) {
    constexpr int GreyFrom = 60;
    const int age = who.Ages[0];
    const Race race = who.Races[0];
    const bool dyed = options.GenerateExtendedColorsChance > DrawReal();
    const auto hairTags = dyed ? std::vector{ColorSetTag::Unnatural} : NaturalHairOf(race);
    // The selectors refer to local variables of this method and mustn't be kept beyond the call.
    // Slots without a selector draw from all their colours.
    const ColorSelectors selectors{
        {Slot::Skin, [&](auto& material) { return material.GetColors(age, race, std::vector<ColorSetTag>{}, true); }},
        {Slot::Eyebrow,
         [&](auto& material) { return material.GetColors(age, race, hairTags, dyed || age < GreyFrom); }}};

    State look = GenerateUniqRandomAppearance(who, existing, selectors, options.GenerateAccessories);
    // Beard, mustaches and hair cut have drawn colours of their own by now, so they are matched
    // afterwards. Dyed hair follows the brows while the mustaches follow the beard, which keeps
    // its own colour. Undyed, all three follow the brows.
    if (dyed) {
        ColorLike(*look, Slot::Eyebrow, {Slot::HairCuts});
        ColorLike(*look, Slot::Beard, {Slot::Mustaches});
    } else {
        ColorLike(*look, Slot::Eyebrow, {Slot::Beard, Slot::Mustaches, Slot::HairCuts});
    }
    return look;
}

// Replaces only the variants that are no longer offered to this person, for instance after a
// change of age, and leaves the other slots alone.
void Appearance3DGenerator::RegenerateInvalidAppearanceVariants(Appearance3DState& look, const VariantFilter& person) {
    const AppearanceSettingsPack& packs = AppearanceSettingsPack::Current();
    for (const auto& [slot, worn] : look.AllStates()) {
        const AppearanceSlotSettingsPack& pack = packs.Of(slot);
        if (pack.Offers(worn.Variant(), person)) continue;
        Variants valid = pack.GetVariants(person);
        // Without a valid variant the worn one stays, so the look never loses a slot here.
        if (valid.empty()) {
            CommonUtils::SendHandledError("Appearance3DGenerator: Have no variants for slot " + reflect::NameOf(slot));
            continue;
        }
        AppearanceSlotState next = CreateSlotState(slot, *Extensions::GetRandomElement(valid));
        // The new state comes with random colours. The worn ones replace them, so that a new shape
        // doesn't change the colour.
        next.TakeColors(worn.Colors());
        look.SetSlotState(std::move(next));
    }
}

// ---------------------------------------------------------------- who it is for

Appearance3DGenerator::Look Appearance3DGenerator::GenerateRandomAppearance(int age, Genders gender, Race race,
                                                                            const AppearanceStates& existing,
                                                                            const AppearanceGenerationOption& options,
                                                                            bool) {
    return Generate({{gender}, {race}, {age}}, existing, options);
}

Appearance3DGenerator::Look Appearance3DGenerator::GenerateCharacterAppearance(int age, Genders gender, Race race) {
    // There is nobody to compare with, so the first try stands.
    return Generate({{gender}, {race}, {age}}, {}, {});
}

Appearance3DGenerator::Look Appearance3DGenerator::GenerateNpcAppearance(
    int age, Genders gender, Race race, FamilyRelationshipType family, PersonalRelationshipType personal,
    SpecialRelationshipTypeTag role, const AppearanceStates& existing, const AppearanceGenerationOption& options) {
    return Generate({{gender}, {race}, {age}, {family}, {personal}, {role}}, existing, options);
}

Appearance3DGenerator::Look Appearance3DGenerator::GenerateSimilarAppearance(
    int age, Genders gender, Race race, FamilyRelationshipType family, PersonalRelationshipType personal,
    SpecialRelationshipTypeTag role, const AppearanceStates& existing, const AppearanceGenerationOption& options,
    const AppearanceStates& familyMembers) {
    // A full look comes first, since relatives supply only some slots. It is compared with the
    // existing looks before anything is inherited, so the finished look may still share parts with
    // them.
    State look = Generate({{gender}, {race}, {age}, {family}, {personal}, {role}}, existing, options);
    std::vector<const Appearance3DState*> references;
    // Relatives with another kind of appearance, and null entries, drop out here. If nobody is
    // left, the random look is the result.
    for (const IAppearanceState* member : familyMembers)
        if (auto* head = dynamic_cast<const Appearance3DState*>(member)) references.push_back(head);
    if (references.empty()) return look;

    // A relative is drawn anew for each slot, so the eyes may come from one and the lips from
    // another. Where that relative lacks the slot, the generated one stays.
    for (Slot slot : InheritableSlots)
        if (const auto* inherited = Extensions::GetRandomElement(references)->TryGetSlotState(slot))
            look->SetSlotState(inherited->Clone());
    // The skin colours get a draw of their own and may come from another relative than the skin
    // variant.
    HandColors(Extensions::GetRandomElement(references)->TryGetSlotState(Slot::Skin), *look, Slot::Skin);
    return look;
}

std::vector<Appearance3DGenerator::Look> Appearance3DGenerator::GenerateParentsAppearance(
    const IAppearanceState* child, Race childRace, int parent1Age, int parent2Age, Genders parent1Gender,
    Genders parent2Gender, Race parent1Race, Race parent2Race, const AppearanceGenerationOption& options) {
    // Each parent is generated without existing looks, so the two aren't compared with each other.
    auto parent = [&](int age, Genders gender, Race race) {
        return Generate({{gender},
                         {race},
                         {age},
                         {FamilyRelationshipType::Parent},
                         {PersonalRelationshipType::None},
                         {SpecialRelationshipTypeTag::None}},
                        {}, options);
    };
    State first = parent(parent1Age, parent1Gender, parent1Race);
    State second = parent(parent2Age, parent2Gender, parent2Race);
    // Tosses a coin on each call and returns a reference, so changes land in the parent that is
    // returned at the end.
    auto either = [&]() -> Appearance3DState& { return DrawReal() < 0.5f ? *first : *second; };

    // A child who is null or has another kind of appearance leaves both parents as generated.
    if (const auto* head = dynamic_cast<const Appearance3DState*>(child)) {
        // Works backwards from the child: each slot goes to one parent, and the other keeps the
        // generated one, so the child seems to take after both.
        for (Slot slot : InheritableSlots)
            if (const auto* own = head->TryGetSlotState(slot)) either().SetSlotState(own->Clone());
        // The first parent gets the child's skin colours when their races match. Otherwise the
        // second gets them, without a test of that parent's race.
        HandColors(head->TryGetSlotState(Slot::Skin), childRace == parent1Race ? *first : *second, Slot::Skin);
        if (const auto* brows = head->TryGetSlotState(Slot::Eyebrow)) {
            // Tossed once for all hair slots, so that one parent gets the child's hair colour
            // throughout and it isn't split between the two.
            Appearance3DState& giver = either();
            for (Slot slot : HairSlots) HandColors(brows, giver, slot);
        }
    }
    return {first, second};
}
