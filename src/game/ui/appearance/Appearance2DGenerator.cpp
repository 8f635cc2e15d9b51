/*
 * Makes up random looks for people of a given age, gender and race. Random and
 * GeneratePrisonerAppearance describe what they want in a Wish, GenerateOne rolls one look from
 * it, and GenerateUniqRandomAppearance repeats that until the look differs from the existing ones
 * or the attempts run out. The methods for relatives, NPCs and parents build on these. They share
 * _freeAppearancePartsCollection, which hands out the variants of face parts; those of a rejected
 * look must go back to it.
 */
#include "game/ui/appearance/Appearance2DGenerator.h"

#include "engine/Random.h"
#include "engine/Runtime.h"
#include "game/core/Chance.h"
#include "game/model/looks/LookBook.h"
#include "game/model/person/settings/AgeStageSettings.h"

#include <algorithm>

using appearance::Color;
using appearance::IsAccessory;
using appearance::LookBook;
using Part = AppearancePartType;

namespace {

constexpr int Attempts = 10;

// The list must not be empty. The result refers into the list, which therefore has to live as long
// as the result is used.
template<class List> const auto& AnyOf(const List& list) {
    return list[static_cast<std::size_t>(engine::Single<engine::Random>().Whole(static_cast<int>(list.size())))];
}

std::vector<Color> Natural(ColorGroupType type, int age, Race race) {
    // Only the stage Old is offered grey tones; the younger ones get the natural colours of their
    // race.
    bool old = AppearanceStageOf(age) == AgeStage::Old;
    return LookBook::Current().Colors().Get(type, race, {old ? ColorGroupTag::Gray : ColorGroupTag::Natural});
}

/// Any of all pairs of a colour for the hair and one for the beard.
void DyeAtRandom(AppearanceSet& set, Race race) {
    const auto& colors = LookBook::Current().Colors();
    const auto hair = colors.Get(ColorGroupType::Hair, race), beard = colors.Get(ColorGroupType::Beard, race);
    // Without this check an empty beard list would mean a division by zero below.
    if (hair.empty() || beard.empty()) return;
    // One number stands for a pair. With 5 hair and 3 beard colours there are 15 pairs, and number
    // 7 gives hair 7 / 3 = 2 and beard 7 % 3 = 1.
    const auto pair =
        static_cast<std::size_t>(engine::Single<engine::Random>().Whole(static_cast<int>(hair.size() * beard.size())));
    set.SetColorSilent(ColorGroupType::Hair, hair[pair / beard.size()]);
    set.SetColorSilent(ColorGroupType::Beard, beard[pair % beard.size()]);
}

} // namespace

// What a look should be like. It is filled by position, so the order of the fields has to match
// the places that build it.
struct Appearance2DGenerator::Wish {
    int Age;
    Genders Gender;
    ::Race Race;
    AppearanceGenerationOption Options;
    bool DisableSerialization;
    // Parts that GenerateOne must leave out, whether of the body or accessories.
    Excluded Without;
    // Replaces the usual colours of the race for a colour group. An empty list leaves that group
    // without a colour.
    SpecialColors Colors;
};

Appearance2DGenerator::Appearance2DGenerator() : _freeAppearancePartsCollection(LookBook::Current().Faces()) {}

std::vector<Color> Appearance2DGenerator::GetNaturalHairColors(int age, Race race) {
    return Natural(ColorGroupType::Hair, age, race);
}
std::vector<Color> Appearance2DGenerator::GetNaturalBeardColors(int age, Race race) {
    return Natural(ColorGroupType::Beard, age, race);
}

// GenerateOne leaves an accessory out when this chance lies below its roll. Parts of the body have
// chance 1.
float Appearance2DGenerator::GetGenerationChance(Part appearancePartType) {
    if (!IsAccessory(appearancePartType)) return 1;
    return appearancePartType == Part::Hat || appearancePartType == Part::Scarf ? 0.05f : 0.1f;
}

int Appearance2DGenerator::GenerateRandomIndexForGroup(int age, Genders gender, Race race, Part appearancePartType) {
    const LookBook& book = LookBook::Current();
    AgeStage stage = AppearanceStageOf(age);
    std::string name = reflect::NameOf(appearancePartType);
    // Looks among the parts of the face first and among the accessories second; a part found in
    // neither throws. The index is a plain roll and is not reserved in the collection of free
    // variants.
    const appearance::AppearanceGroup* group = book.Faces().Nearest(stage, gender, race).Find(name);
    if (!group) group = book.Accessories().Nearest(stage, gender).Find(name);
    if (!group) throw std::out_of_range("no group " + name + " for the age " + reflect::NameOf(stage));
    return engine::Single<engine::Random>().Whole(static_cast<int>(group->SlotList.size()));
}

// Rolls the body, then the accessories, then the colours. A repeated call with the same wish gives
// another look, since nothing of the last one is kept here but the indices taken from the
// collection.
Appearance2DGenerator::State2D Appearance2DGenerator::GenerateOne(const Wish& wish) {
    const LookBook& book = LookBook::Current();
    AgeStage stage = AppearanceStageOf(wish.Age);
    const appearance::AppearanceSettings& body = book.Faces().Nearest(stage, wish.Gender, wish.Race);
    const appearance::AccessorySettings& worn = book.Accessories().Nearest(stage, wish.Gender);
    AppearanceSet set;

    for (const appearance::AppearanceGroup& group : body.AllGroups()) {
        Part part = group.AppearancePartType;
        // A beard, where the settings have one, is left out when the roll is 0.5 or less.
        if (wish.Without.contains(part) || (part == Part::Beard && Roll() <= 0.5f)) continue;
        // The variant is taken under the stage, gender and race of the settings found, not of the
        // wish, as Nearest may have settled for others. Whoever releases the index must use the
        // same keys.
        set.SetAppearancePartSilent(
            part, _freeAppearancePartsCollection.GetFreeRandomIndex(body.Stage, body.Gender, body.Race, part));
    }
    if (wish.Options.GenerateAccessories)
        for (const appearance::AppearanceGroup& group : worn.AllGroups()) {
            Part part = group.AppearancePartType;
            // Accessories are rolled freely and never taken from the collection, so there is
            // nothing to give back for them.
            if (wish.Without.contains(part) || GetGenerationChance(part) < Roll()) continue;
            set.SetAppearancePartSilent(
                part, engine::Single<engine::Random>().Whole(static_cast<int>(group.SlotList.size())));
        }

    // Body and accessories may share colour groups. Joining them without duplicates gives each
    // group a single draw.
    std::vector<ColorGroupType> groups = body.GetExistingColorGroups();
    for (ColorGroupType type : worn.GetExistingColorGroups())
        if (std::ranges::find(groups, type) == groups.end()) groups.push_back(type);
    for (ColorGroupType type : groups) {
        auto special = wish.Colors.find(type);
        std::vector<Color> colors = special != wish.Colors.end() ? special->second : book.Colors().Get(type, wish.Race);
        if (!colors.empty()) set.SetColorSilent(type, AnyOf(colors));
    }
    // The beard follows the hair and loses the colour it has just drawn. Only the dyeing below can
    // make the two differ again.
    if (auto hair = set.TryGetColor(ColorGroupType::Hair)) set.SetColorSilent(ColorGroupType::Beard, *hair);
    // Nobody dyes a small child's hair, nor is it grey.
    if (wish.Options.GenerateExtendedColorsChance > Roll() && stage > AgeStage::Child) DyeAtRandom(set, wish.Race);

    // The state gets the stage of the wished age, even when the parts came from the settings of a
    // neighbouring one.
    auto state = std::make_shared<AppearanceState2D>(stage, wish.DisableSerialization);
    state->CurrentSet().SetAppearanceParts(set.AppearanceParts());
    state->CurrentSet().SetColors(set.Colors());
    return state;
}

Appearance2DGenerator::State2D Appearance2DGenerator::GenerateUniqRandomAppearance(const Wish& wish,
                                                                                   const AppearanceStates& existing) {
    const appearance::AppearanceSettings& body =
        LookBook::Current().Faces().Nearest(AppearanceStageOf(wish.Age), wish.Gender, wish.Race);
    State2D look;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        // Gives back the face variants of the rejected look before the next is rolled; otherwise
        // each failed attempt would keep them taken. The indices of the look that is returned stay
        // taken.
        if (look)
            for (const auto& [part, index] : look->CurrentSet().AppearanceParts())
                if (!IsAccessory(part))
                    _freeAppearancePartsCollection.ReleaseIndex(body.Stage, body.Gender, body.Race, part, index);
        look = GenerateOne(wish);
        // The list of existing looks may hold null entries, which are passed over.
        bool taken = std::ranges::any_of(
            existing, [&](const IAppearanceState* other) { return other && other->HasSameAppearanceParts(*look); });
        if (!taken) break;
    }
    // After ten attempts the last look is returned even if somebody already has the same parts.
    return look;
}

Appearance2DGenerator::State2D Appearance2DGenerator::Random(int age, Genders gender, Race race,
                                                             const AppearanceStates& existing, const Options& options,
                                                             bool disableSerialization) {
    // Scars, tattoos, prison wear and event accessories never come up by chance here.
    Wish wish{age,
              gender,
              race,
              options,
              disableSerialization,
              {Part::Scar, Part::Tattoo, Part::PrisonerHair, Part::PrisonerHat, Part::EventHats, Part::EventGlass,
               Part::EventScarf},
              {{ColorGroupType::Hair, GetNaturalHairColors(age, race)},
               {ColorGroupType::Beard, GetNaturalBeardColors(age, race)}}};
    wish.Colors[ColorGroupType::Hat] = LookBook::Current().Colors().GetEmptyTag(ColorGroupType::Hat, race);
    return GenerateUniqRandomAppearance(wish, existing);
}

std::shared_ptr<IAppearanceState> Appearance2DGenerator::GenerateSimilarAppearance(
    int age, Genders gender, Race race, FamilyRelationshipType, PersonalRelationshipType, SpecialRelationshipTypeTag,
    const AppearanceStates& existing, const Options& options, const AppearanceStates& familyMembers) {
    // A complete look of its own comes first; all that is then taken from the family is the skin.
    State2D look = Random(age, gender, race, existing, options, false);
    // A parent may have died or left before the birth; the others pass on their skin.
    std::vector<const AppearanceState2D*> members;
    // The cast drops null entries and states of another kind alike.
    for (const IAppearanceState* member : familyMembers)
        if (auto drawn = dynamic_cast<const AppearanceState2D*>(member)) members.push_back(drawn);
    if (members.empty()) return look;
    // One relative is picked at random. If that one has no skin colour, the look keeps the one it
    // rolled.
    if (auto skin = AnyOf(members)->CurrentSet().TryGetColor(ColorGroupType::Skin))
        look->CurrentSet().SetColor(ColorGroupType::Skin, *skin);
    return look;
}

std::shared_ptr<IAppearanceState> Appearance2DGenerator::GenerateNpcAppearance(
    int age, Genders gender, Race race, FamilyRelationshipType, PersonalRelationshipType,
    SpecialRelationshipTypeTag specialRelationshipTypeTag, const AppearanceStates& existing, const Options& options) {
    // A cellmate is the one relationship that changes the look here; the others get an ordinary
    // one.
    if (specialRelationshipTypeTag == SpecialRelationshipTypeTag::Cellmate)
        return GeneratePrisonerAppearance(age, gender, race, existing, options);
    return Random(age, gender, race, existing, options, false);
}

std::vector<std::shared_ptr<IAppearanceState>>
Appearance2DGenerator::GenerateParentsAppearance(const IAppearanceState* child, Race, int parent1Age, int parent2Age,
                                                 Genders parent1Gender, Genders parent2Gender, Race parent1Race,
                                                 Race parent2Race, const Options& options) {
    // Heredity backwards: the child is passed as the only family member, so both parents take over
    // its skin colour, if it has one. The list of existing looks is empty, so the first roll is
    // accepted.
    auto parent = [&](int age, Genders gender, Race race) {
        return GenerateSimilarAppearance(age, gender, race, FamilyRelationshipType::None,
                                         PersonalRelationshipType::None, SpecialRelationshipTypeTag::None, {}, options,
                                         {child});
    };
    auto first = parent(parent1Age, parent1Gender, parent1Race);
    return {first, parent(parent2Age, parent2Gender, parent2Race)};
}

Appearance2DGenerator::State2D Appearance2DGenerator::GeneratePrisonerAppearance(int age, Genders gender, Race race,
                                                                                 const AppearanceStates& existing,
                                                                                 const Options& options) {
    const appearance::AppearanceColorSettings& colors = LookBook::Current().Colors();
    std::vector<Color> hats = colors.Get(ColorGroupType::Hat, race, {ColorGroupTag::Prisoner});
    // Ordinary hair is excluded so that the prisoner hair of the body settings remains. Scar,
    // tattoo and prisoner hat are left out as well, because they are rolled one by one below.
    Wish wish{age,
              gender,
              race,
              options,
              false,
              {Part::Hair, Part::Hat, Part::Scar, Part::Wrinkles, Part::Glasses, Part::Freckles, Part::Piercing,
               Part::Scarf, Part::Earrings, Part::Glitter, Part::PrisonerHat, Part::Tattoo, Part::EventHats,
               Part::EventGlass, Part::EventScarf},
              {{ColorGroupType::Hat, hats},
               {ColorGroupType::Hair, GetNaturalHairColors(age, race)},
               {ColorGroupType::Beard, GetNaturalBeardColors(age, race)}}};
    // Looks are compared at this point, before scar, tattoo and hat are added, so these do not
    // count towards being different.
    State2D look = GenerateUniqRandomAppearance(wish, existing);

    AgeStage stage = AppearanceStageOf(age);
    // Children and teenagers stop here, without the extras.
    if (stage == AgeStage::Child || stage == AgeStage::Teenager) return look;
    // Adds the part if the roll does not exceed the chance and says whether it did. The group is
    // looked up only after a lucky roll, and a missing one throws then.
    auto maybe = [&](Part part, float chance) {
        if (Roll() > chance) return false;
        look->CurrentSet().SetAppearancePart(part, GenerateRandomIndexForGroup(age, gender, race, part));
        return true;
    };
    maybe(Part::Scar, 0.4f);
    maybe(Part::Tattoo, LookBook::Current().PrisonerTattooChance(race));
    // The hat needs a colour of its own here, picked from the prisoner tones, of which there must
    // be at least one.
    if (maybe(Part::PrisonerHat, 0.1f)) look->CurrentSet().SetColor(ColorGroupType::Hat, AnyOf(hats));
    return look;
}

// The face drawer asks here as well, so a look and its picture agree on the stage that belongs to
// an age.
AgeStage AppearanceStageOf(int age) {
    return SettingsProvider::Get<AgeStageSettings>().GetAgeStageSetting(age)._ageStage;
}
