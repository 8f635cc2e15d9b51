/*
 * Turns living persons into save records, and a saved pregnancy back into its component. Identify
 * notes identity and looks, the shared Fill calls it and adds what all persons have, and the two
 * setters call that Fill before adding what only a character or an npc has. Occupations, locations
 * and diseases are stored by id, so the records hold no pointers to them.
 */
#include "game/save/PersonSaveData.h"

#include "game/core/CommonUtils.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/model/occupation/Occupation.h"
#include "game/model/occupation/PartTime.h"
#include "game/model/occupation/WorkComponents.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/record/Disease.h"
#include "game/save/PersonIdentity.h"
#include "game/save/SaveCatalog.h"

namespace Save {

// Of each parent's birth characteristics only the race is kept. Restored is the counterpart, and a
// field added here has to be added there too.
PregnancySaveData::PregnancySaveData(const Components::PregnancyComponent& pregnancy)
    : ParentFirstId(pregnancy.ParentFirstId),
      ParentSecondId(pregnancy.ParentSecondId),
      CountKid(pregnancy.CountKid),
      EggOwnerBirthChacacteristics{pregnancy.EggOwnerBirthCharacteristics.Race},
      SpermOwnerBirthChacacteristics{pregnancy.SpermOwnerBirthCharacteristics.Race},
      DateConception(pregnancy.DateConception),
      ConceptionType(pregnancy.ConceptionKidType) {}

// The id can be checked only after parsing. Text that parses well but names no character thus
// fails with a json::Error, instead of passing as a valid year.
void CharacterSaveData::FromText(const std::string& text) {
    SaveRecord::FromText(text);
    if (Character.Id.empty()) throw json::Error("a year without the one who lived it");
}

// The values are matched by position, so their order has to follow the members of
// PregnancyComponent.
Components::PregnancyComponent PregnancySaveData::Restored() const {
    return {ParentFirstId,
            ParentSecondId,
            CountKid,
            {EggOwnerBirthChacacteristics.Race},
            {SpermOwnerBirthChacacteristics.Race},
            DateConception,
            ConceptionType};
}

// Touches only the fields below and leaves the rest of save as it was. Birthday is not among them;
// the shared Fill sets it.
void Identify(PersonSave& save, const Person& person) {
    save.Id = person.Id;
    save.FirstName = person.FirstName;
    save.LastName = person.LastName;
    save.BirthLastName = person.BirthLastName;
    save.Nickname = person.Nickname;
    save.Gender = person.Gender;
    save.Sexuality = person.Sexuality;
    save.Race = person.Race;
    save.BirthDate = person.BirthDate;
    // Without an appearance state the saved look keeps the value it had.
    if (person.AppearanceState()) save.AppearanceState = person.AppearanceState()->GetCachedAppearanceData();
}

} // namespace Save

namespace {

using namespace Components;

// An empty string stands for no object: a person without an occupation gets an empty
// CurrentOccupationId.
template<class T> std::string IdOf(const std::shared_ptr<T>& object) { return object ? object->Id : std::string(); }

/// What the character and everybody else have in common.
void Fill(Save::PersonSave& save, const Person& person, ecs::Entity entity) {
    Identify(save, person);
    save.Birthday = person.Birthday;
    save.CurrentOccupationId = IdOf(person.CurrentOccupation);
    save.BirthLocationId = IdOf(person.BirthLocation);
    save.SubLocationType = person.SubLocationType;
    save.ParametersSave = person.Parameters->SaveList();
    save.DoubleParametersSave = person.Parameters->SaveDoubleList();
    save.SkillsSave = person.Skills->SaveList();
    // A period whose occupation is null is still saved, with an empty id and both its dates.
    for (const auto& [occupation, period] : person.OccupationHistory)
        save.OccupationHistory.push_back({IdOf(occupation), period.StartDate, period.EndDate});
    // Partner, forgiven, date: Person::Restore unpacks the entries in this same order.
    for (const auto& [cheating, date] : person.CheatingHistory)
        save.CheatingHistory.push_back({cheating->PartnerId, cheating->Forgiven, date});
    // These three components are optional. When one is missing, its field in the record is left
    // unchanged.
    if (auto* pregnancy = entity.TryGet<PregnancyComponent>()) save.PregnancySave = Save::PregnancySaveData(*pregnancy);
    if (auto* harder = entity.TryGet<WorkHarderComponent>()) save.HardWorkCount = harder->Count;
    if (auto* skipped = entity.TryGet<SkipWorkComponent>()) save.SkipWorkCount = skipped->Count;
    save.Infertile = person.Infertile;
    // Kept as text, which Person::Restore hands back to RestoreState.
    save.PrisonHistory = person.PrisonHistory.StateToString();
}

class SetSaveDataCharacter : public SaveSetter<Save::CharacterSaveData> {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

    void Fill(Save::CharacterSaveData& record) override {
        for (ecs::Entity entity : _characters) {
            const auto& character = entity.At<CharacterComponent>().Character;
            // An entity that holds no character is passed over; if none holds one,
            // record.Character stays as it was.
            if (!character) continue;
            Save::CharacterSave save;
            ::Fill(save, *character, entity);
            for (const auto& location : character->AvailableLocations) save.AvailableLocations.push_back(location->Id);
            save.AnimalsIds = character->AnimalsIds;
            for (const auto& disease : character->CurrentDiseases) save.DiseaseSave.push_back(disease->Id);
            save.CurrentLocation = IdOf(character->CurrentLocation());
            save.PartTimeOccupation = IdOf(character->CurrentPartTimeOccupations);
            save.AgeLog = character->AgeLog.GetAgeLogSaveData();
            // The entries are filled by position. The map's key comes third, after type and
            // category, and the empty braces leave one field at its default. Type and category are
            // stored as numbers, so renumbering their enumerators would change what existing saves
            // mean.
            for (const auto& [id, story] : character->StoriesHistory)
                save.Stories.push_back({static_cast<std::int32_t>(story.StoryType),
                                        static_cast<std::int32_t>(story.StoryCategory),
                                        id,
                                        story.IsStoryOver,
                                        story.Date,
                                        story.NpcIds,
                                        {},
                                        story.WaitingAnswer});
            for (const auto& [activity, visits] : character->ActivitiesVisitsHistory)
                save.ActivityVisits.push_back({activity, visits});
            save.HaveDrivingLicense = character->HaveDrivingLicense;
            save.WeddingWorldDate = character->WeddingWorldDate;
            // The date in the game's world, not that of the clock.
            save.SaveDate = WorldDateModule::CurrentDate();
            // The record has room for one character, so with several in the filter the last would
            // win. It is built apart and moved in when complete.
            record.Character = std::move(save);
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataCharacter);

class SetSaveDataNpc : public SaveSetter<Save::NpcSaveData> {
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};

    void Fill(Save::NpcSaveData& record) override {
        // Count() is an upper bound, since the checks below may skip some entities.
        record.Npcs.reserve(_npcs.Count());
        for (ecs::Entity entity : _npcs) {
            const auto& npc = entity.At<NpcComponent>().Npc;
            // Unlike a missing character, a missing npc is reported before it is skipped.
            if (!npc) {
                CommonUtils::SendHandledError("SaveData.SetSaveDataNpc() Npc is null");
                continue;
            }
            // A passer-by is saved only once IsRelationship() is true for them; an npc without
            // that mark is saved either way.
            if (entity.Has<PasserBy>() && !npc->IsRelationship()) continue;
            // Added only after both checks, so a skipped npc leaves no blank entry. The reference
            // holds until the next emplace_back that has to reallocate, and is not used beyond
            // this round.
            Save::NpcSave& save = record.Npcs.emplace_back();
            ::Fill(save, *npc, entity);
            save.CurrentPersonalRelationship = npc->PersonalRelationship();
            save.PreviousPersonalRelationship = npc->PreviousPersonalRelationship;
            save.FamilyRelationship = npc->FamilyRelationship;
            save.FlirtProgress = npc->FlirtProgress;
            save.UnFriendYearsCount = npc->UnFriendYearsCount;
            save.ParentFirstId = npc->ParentFirstId;
            save.ParentSecondId = npc->ParentSecondId;
        }
    }
};
REGISTER_SAVE_SETTER(SetSaveDataNpc);

} // namespace
