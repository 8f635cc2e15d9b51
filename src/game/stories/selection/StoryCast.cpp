/*
 * Chooses the people, dogs and asset for a story, and later checks or rebuilds that choice. Find
 * fills the slots in order from the candidates it is given and gives up when one stays empty;
 * Recall restores the people from their ids and selects dogs and asset again. The list of people
 * has one place for each slot that wants somebody, and StillFits and Fill depend on that order.
 */
#include "game/stories/selection/StoryCast.h"

#include "game/model/TextEnriching.h"
#include "game/stories/selection/StoryChecks.h"

#include <algorithm>

namespace {

// In a text, place 0 is the character, 1 to 3 are the people and the dogs start at 4.
constexpr std::size_t PlaceOfFirstDog = 4;

/// One for each size that the story asks for. False when one is lacking.
bool AddDogs(StoryCast& cast, const CharacterParametersProvider& me, const StoryHeader& header,
             const std::vector<std::string>& dogIds) {
    for (AnimalSize size : header.CharacterConditionsSettings.DogsCheckSettings.Sizes) {
        auto dog = std::ranges::find_if(
            me.Dogs, [&](const StoryDog& dog) { return dog.Size == size && std::ranges::count(dogIds, dog.Id) > 0; });
        // Dogs found before the failure stay in the cast. Find throws the whole cast away, while
        // Recall keeps what there is.
        if (dog == me.Dogs.end()) return false;
        cast.Dogs.push_back(*dog);
    }
    return true;
}

} // namespace

std::vector<std::string> DogsAtHome(const CharacterParametersProvider& character) {
    std::vector<std::string> ids;
    for (const StoryDog& dog : character.Dogs)
        if (!dog.IsAway) ids.push_back(dog.Id);
    return ids;
}

std::vector<std::string> StoryCast::NpcsIds() const {
    std::vector<std::string> ids;
    // Places that Recall left empty are skipped, so an index in the result need not match a place
    // in Npcs.
    for (const StoryPerson& person : Npcs)
        if (person.Npc) ids.push_back(person.Npc->Id);
    return ids;
}

std::string StoryCast::Fill(const std::string& text, const Character& character) const {
    std::vector<const ITagHandler*> places{&character};
    for (const StoryPerson& person : Npcs) places.push_back(person.Npc.get());
    // Pads with null pointers so that dogs keep their places whatever the number of people: with
    // one person, places 2 and 3 are null and the first dog is still at 4.
    places.resize(PlaceOfFirstDog);
    for (const StoryDog& dog : Dogs) places.push_back(dog.Tags.get());
    return TextEnriching::EnrichText(text, places);
}

std::optional<StoryCast> StoryCast::Find(const CharacterParametersProvider& me, const StoryHeader& header,
                                         const StoryPeople& npcs, const std::vector<std::string>& dogIds) {
    if (header.Adult && !Adults(me.Character)) return std::nullopt;
    StoryCast cast;
    // A choice is not taken back for a later slot, so the order of both the slots and the
    // candidates decides who gets which part.
    for (const NpcConditionsSettings& slot : header.NpcsConditionsSettings) {
        auto fits = [&](const StoryPerson& person) { return StoryChecks::CheckNpcConditions(me, person, slot); };
        if (slot.UnexistenceRequired) {
            // Looks through everybody in the world, not just the candidates in npcs, because
            // somebody who was merely not offered would still be there.
            if (std::ranges::any_of(me.Npcs, fits)) return std::nullopt;
            continue;
        }
        // Nobody gets two slots, an adult story needs adults in all of them, and prisoners take
        // part only when the character is a prisoner too.
        auto found = std::ranges::find_if(npcs, [&](const StoryPerson& person) {
            return std::ranges::count(cast.Npcs, person.Npc, &StoryPerson::Npc) == 0 &&
                   (!header.Adult || Adults(*person.Npc)) && (me.Character.IsPrisoner() || !person.Npc->IsPrisoner()) &&
                   fits(person);
        });
        if (found == npcs.end()) return std::nullopt;
        cast.Npcs.push_back(*found);
    }
    if (!AddDogs(cast, me, header, dogIds)) return std::nullopt;
    // An empty choice does not fail the cast here; CheckCharacterConditions is where a required
    // asset is tested.
    cast.ChosenAssetId = StoryChecks::ChooseAsset(me, header.CharacterConditionsSettings.AssetsCheckSettings);
    return cast;
}

bool StoryCast::StillFits(const CharacterParametersProvider& me, const StoryHeader& header) const {
    std::size_t place = 0;
    return std::ranges::all_of(header.NpcsConditionsSettings, [&](const NpcConditionsSettings& slot) {
        auto fits = [&](const StoryPerson& person) { return StoryChecks::CheckNpcConditions(me, person, slot); };
        // The place moves on only for slots that want somebody, as Find adds nobody for the
        // others. With the slots person, absence, person, the people are read from places 0 and 1.
        // Only their tie to the character is checked again, not age, parameters or work. Each
        // place read must hold somebody, since it is dereferenced.
        return slot.UnexistenceRequired ? std::ranges::none_of(me.Npcs, fits)
                                        : StoryChecks::CheckNpcTie(*Npcs.at(place++).Npc, slot);
    });
}

StoryCast StoryCast::Recall(const CharacterParametersProvider& me, const StoryHeader& header,
                            const std::vector<std::string>& npcIds) {
    StoryCast cast;
    for (const std::string& id : npcIds) {
        StoryPeople found = me.NpcsAmong({id});
        cast.Npcs.push_back(found.empty() ? StoryPerson() : found.front());
    }
    cast.Npcs.resize(header.NpcsCount()); // the story may have been rewritten since
    // Neither is drawn, so the same come again.
    AddDogs(cast, me, header, DogsAtHome(me));
    cast.ChosenAssetId = StoryChecks::ChooseAsset(me, header.CharacterConditionsSettings.AssetsCheckSettings);
    return cast;
}
