/*
 * Looks up rows in the settings of dogs and trophies by breed, age or cup, and turns kinds into
 * texts. The lookups share one linear search: RequireRow throws where a row is missing, while the
 * Check methods use FindRow to gather such gaps as faults. The checks mirror what the lookups
 * need, so a change to one calls for a look at the other.
 */
#include "game/model/animals/DogSettings.h"

#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"

#include <algorithm>

REGISTER_SETTINGS(DogsCommonSettings);
REGISTER_SETTINGS(DogTrophiesCommonSettings);
REGISTER_SETTINGS(LearnCommandsSettings);
REGISTER_CONTENT_CHECK(DogsCommonSettings);
REGISTER_CONTENT_CHECK(DogTrophiesCommonSettings);

namespace {

// Gives the first match or null; the pointer leads into the vector and lasts only while that stays
// unchanged.
template<class Row, class Kind> const Row* FindRow(const std::vector<Row>& rows, Kind Row::*field, Kind kind) {
    auto found = std::ranges::find(rows, kind, field);
    return found == rows.end() ? nullptr : &*found;
}

template<class Row, class Kind> const Row& RequireRow(const std::vector<Row>& rows, Kind Row::*field, Kind kind) {
    if (const Row* found = FindRow(rows, field, kind)) return *found;
    throw std::out_of_range("the settings of dogs say nothing about " + reflect::NameOf(kind));
}

} // namespace

Maturity DogPreset::GetMaturity(int age) const {
    // With AgeOfAging 8, age 0 is a puppy, 1 to 7 an adult and 8 old. Puppies are tested first, so
    // age 0 stays a puppy even if AgeOfAging is 0.
    return age < 1 ? Maturity::Puppy : age < AgeOfAging ? Maturity::Adult : Maturity::Old;
}

const std::vector<std::string>& DogPreset::PicturesOf(Maturity maturity) const {
    // Old dogs borrow the adult row, so Check asks for no pictures of Old.
    Maturity shown = maturity == Maturity::Old ? Maturity::Adult : maturity;
    return RequireRow(_maturities, &DogMaturity::Maturity, shown).Appearance;
}

int DogPreset::GetRandomAppearanceIndex(Maturity maturity) const {
    return Chance().Whole(static_cast<int>(PicturesOf(maturity).size()));
}

const std::string& DogPreset::GetAppearance(Maturity maturity, int index) const {
    const auto& pictures = PicturesOf(maturity);
    // With three pictures, index 7 becomes 2. A negative index turns into a huge unsigned number
    // and also ends at the last picture; an empty list makes at() throw.
    return pictures.at(std::min(static_cast<std::size_t>(index), pictures.size() - 1));
}

std::string DogsCommonSettings::TextResources::GetBreedName(::Breed breed) const { return Get(reflect::NameOf(breed)); }

std::string DogsCommonSettings::TextResources::GetMaturity(::Maturity maturity) const {
    return Get(reflect::NameOf(maturity));
}

std::string DogsCommonSettings::TextResources::GetSex(AnimalSex sex) const {
    return Get("sex/" + reflect::NameOf(sex));
}

std::string DogsCommonSettings::TextResources::GetSize(AnimalSize size) const {
    return LocalizationProvider::GetRandom("size_" + reflect::NameOf(size));
}

std::string DogsCommonSettings::TextResources::GetRandomDogName(AnimalSex sex) const {
    return LocalizationProvider::GetRandom(_namesText, "name/" + reflect::NameOf(sex));
}

const DogPreset& DogsCommonSettings::GetPreset(Breed breed) const {
    return RequireRow(_presets, &DogPreset::Breed, breed);
}

const DogLifeChangesSettings& DogsCommonSettings::GetLifeChangesSettings(Maturity maturity) const {
    return RequireRow(_lifeChanges, &DogLifeChangesSettings::Maturity, maturity);
}

void DogsCommonSettings::Check(ContentFaults& faults) const {
    // A second row for a breed would never be found, since the search stops at the first.
    faults.RequireDistinct("_presets", _presets, &DogPreset::Breed);
    for (Breed breed : reflect::ValuesOf<Breed>()) {
        if (!IsRealBreed(breed)) continue;
        const std::string name = reflect::NameOf(breed);
        const DogPreset* preset = FindRow(_presets, &DogPreset::Breed, breed);
        faults.Require(preset, "_presets", name + " is missing");
        faults.Require(LocalizationProvider::Has(Localization._commonText, name), "_presets", name + " has no name");
        for (Maturity age : {Maturity::Puppy, Maturity::Adult}) {
            const DogMaturity* stage = preset ? FindRow(preset->_maturities, &DogMaturity::Maturity, age) : nullptr;
            faults.Require(!preset || (stage && !stage->Appearance.empty()), "_maturities",
                           name + " has no picture as " + reflect::NameOf(age));
        }
        for (Breed other : reflect::ValuesOf<Breed>()) {
            // Takes each pair of base breeds once: 10 breeds make 45 pairs. None and the two
            // values after it count as mixed here and are skipped too.
            if (other <= breed || IsMixedBreed(other)) continue;
            auto isTheirMix = [&](const DogPreset& mix) {
                // Order does not matter: Poodle with Labrador fits Labrador with Poodle, while a
                // list of one breed fails on its length.
                return std::ranges::is_permutation(mix.BreedType, std::vector{breed, other});
            };
            faults.Require(std::ranges::any_of(_presets, isTheirMix), "BreedType",
                           name + " and " + reflect::NameOf(other) + " have no mix");
        }
    }
    // Old needs a row of its own here, because GetLifeChangesSettings does not fall back to Adult
    // as the pictures do.
    for (Maturity age : reflect::ValuesOf<Maturity>())
        faults.Require(FindRow(_lifeChanges, &DogLifeChangesSettings::Maturity, age), "_lifeChanges",
                       reflect::NameOf(age) + " is missing");
}

std::string DogTrophiesCommonSettings::TextResources::GetTrophyName(DogChampionshipCup cup) const {
    return LocalizationProvider::GetRandom(_text, reflect::NameOf(cup));
}

const DogTrophyPreset& DogTrophiesCommonSettings::GetPreset(DogChampionshipCup cup) const {
    return RequireRow(_presets, &DogTrophyPreset::ChampionshipCup, cup);
}

void DogTrophiesCommonSettings::Check(ContentFaults& faults) const {
    for (DogChampionshipCup cup : reflect::ValuesOf<DogChampionshipCup>())
        faults.Require(FindRow(_presets, &DogTrophyPreset::ChampionshipCup, cup), "_presets",
                       reflect::NameOf(cup) + " is missing");
}
