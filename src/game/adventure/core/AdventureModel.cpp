/*
 * Gives the rest of the game one shared view of the island: its flags, its current encounter, its
 * items and the parameters of castaway, camp and survivors. Entities are found through the model's
 * filters, and parameters are returned as references that callers change in place. The free
 * functions at the end answer questions about one survivor or pick a text key.
 */
#include "game/adventure/core/AdventureModel.h"

#include "engine/Reflect.h"
#include "engine/Runtime.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/navigation/NavigationUtils.h"

using namespace Components;

namespace Adventure {
namespace {

struct AdventureModelContainer {
    std::shared_ptr<AdventureModel> Model = std::make_shared<AdventureModel>();
};

// Callers chain Inc or Value directly onto the result, so a missing parameter throws with its name
// instead of coming back as null.
template<class Type> Parameter& Required(const Parameters<Type>& parameters, Type type) {
    if (Parameter* found = parameters.Get(type)) return *found;
    throw std::out_of_range("the island lacks the parameter " + reflect::NameOf(type));
}

} // namespace

const std::shared_ptr<AdventureModel>& AdventureModel::Shared() {
    return engine::Single<AdventureModelContainer>().Model;
}

// Returns a copy, so changes to it are lost; code that sets a flag goes through LiveFlags. The
// filter is tested first because without a flags entity there is nothing live to read.
Flags AdventureModel::GetFlags() const { return _flagsFilter.Empty() ? Flags() : LiveFlags(); }

// The order is the precedence: a hike hides a supply trip, and both hide a night encounter.
ecs::Entity AdventureModel::GetCurrentEncounter() const {
    if (ecs::Entity hike = _exploreEncounterFilter.First()) return hike;
    if (ecs::Entity trip = _tripForSuppliesEncounterFilter.First()) return trip;
    return _nightEncounterFilter.First();
}

bool AdventureModel::Holds(ItemType type) const {
    for (ecs::Entity item : _itemsFilter)
        if (item.At<AdventureItem>().ItemType == type) return true;
    return false;
}

ecs::Entity AdventureModel::OpenSurvivor() const {
    // Without a world there are no navigation blocks to search, so the result is an empty entity.
    if (!World()) return {};
    return NavigationUtils::GetLastEntityInChain<NpcComponent>(NavigationUtils::ActiveBlocks(*World()),
                                                               NavigationBlockType::AdventureMain);
}

Parameter& AdventureModel::ValueOf(CharacterParameterType type) const {
    return Required(*CastawayEntity().At<CharacterParameters>().Parameters, type);
}

Parameter& AdventureModel::ValueOf(CampParameterType type) const { return Required(*Camp().Parameters, type); }

void AdventureModel::UnpauseInteraction() const {
    // Every entity in the filter goes, so one call also lifts several pauses at once.
    for (ecs::Entity pause : _pauses) pause.Destroy();
}

Parameter& StandingOf(ecs::Entity survivor, NpcParameterType type) {
    return Required(*survivor.At<NpcParameters>().Parameters, type);
}

std::optional<NpcProfessionType> ProfessionOf(ecs::Entity survivor) {
    const auto* profession = survivor.TryGet<NpcProfession>();
    return profession ? std::optional(profession->NpcProfessionType) : std::nullopt;
}

// Returns a key, not the text. For "greeting" it gives "greeting/alone" if the castaway is alone
// and the file has that entry, and otherwise "greeting", so a separate wording is optional.
std::string VoiceOf(const LocalizedText& file, std::string_view key) {
    std::string forOne = std::string(key) + "/alone";
    return Island().IsAlone() && LocalizationProvider::Has(file, forOne) ? forOne : std::string(key);
}

} // namespace Adventure
