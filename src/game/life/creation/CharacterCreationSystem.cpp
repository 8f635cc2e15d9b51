/*
 * Puts the player's character into a world in one of three ways. Generate creates a newborn and
 * applies the player's choices, Restore rebuilds a person from a save and relinks places, diseases
 * and stories, and BecomeCharacter turns an existing NPC entity into the character. Each way ends
 * with an entity carrying CharacterComponent, ParametersComponent and PersonComponent that share
 * one Character, and asks for part-time vacancies. Locations must already exist when Generate or
 * Restore runs.
 */
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/ScheduleSettings.h"
#include "game/health/HealthComponents.h"
#include "game/health/HealthSaveData.h"
#include "game/health/diseases/Diseases.h"
#include "game/life/creation/CreationSystem.h"
#include "game/life/creation/npcs/RoleSaveData.h"
#include "game/life/creation/town/SavedPlaces.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDateModule.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/RoleComponents.h"
#include "game/stories/StoryRequests.h"

using namespace Components;

namespace {

/// The player's character: born into a new world, taken out of a save, or an heir who takes over.
class CharacterCreationSystem : public CreationSystem {
    ecs::Filter<ecs::Inc<LocationComponent>> _locations{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<CharacterOverrides>> _overrides{this};
    ecs::Filter<ecs::Inc<NpcComponent, ConvertToCharacterRequest>> _heirs{this};

public:
    void Run() override {
        // Heirs are converted before new, loaded and destroyed worlds are handled.
        for (ecs::Entity entity : _heirs) BecomeCharacter(entity);
        FollowWorlds();
    }

private:
    /// The entity keeps all else that it carries.
    static void BecomeCharacter(ecs::Entity entity) {
        auto& request = entity.At<ConvertToCharacterRequest>();
        // exchange sets the flag and returns its old value, so the first call goes on and a
        // repeated one leaves at once.
        if (std::exchange(request.Finished, true)) return;
        auto character = request.Character;
        // Copied, because the NpcComponent that holds it is removed further down while the id is
        // still needed.
        std::string worldId = entity.At<NpcComponent>().WorldId;
        entity.GetOrAdd<ParametersComponent>().ParametersOwner = character;
        entity.GetOrAdd<PersonComponent>().Person = character;
        entity.Put(DynastyStarted{});
        entity.Home()->Post(GeneratePartTimeVacanciesRequest{worldId});
        entity.Put(CharacterComponent{worldId, character});
        entity.Remove<SimulatableNpcComponent>();
        // Without this the entity would be both an NPC and the character, and would still match
        // _heirs.
        entity.Remove<NpcComponent>();

        if (const auto& occupation = character->CurrentOccupation) {
            if (occupation->Organization) occupation->Organization->MoveServiceInDefaultGroup(occupation);
            // Only simple work gets the hours of a new job; other occupations, such as education,
            // keep theirs.
            if (dynamic_cast<const SimpleWorkService*>(occupation.get()))
                occupation->SetHoursPerWeek(SettingsProvider::Get<ScheduleSettings>().HoursOfNewJob());
        }
        auto& wallet = entity.GetOrAdd<Wallet>();
        // The heir gets a fresh account with the old balance: 250 stays 250, and a wallet without
        // money starts at 0.
        wallet.Money = std::make_shared<BankAccount>(wallet.Money ? wallet.Money->Value() : 0.f, 0.f);
    }

    void Generate(const std::string& worldId) override {
        auto character = WorldGenerator::GenerateCharacter(WorldDateModule::CurrentDate());
        SetCharacterOverrides(*character);
        // Each location of this world becomes available. Birthplace and current location are
        // overwritten on each pass, so with several locations the last one visited stays.
        for (ecs::Entity entity : _locations) {
            const auto& place = entity.At<LocationComponent>();
            if (place.WorldId != worldId) continue;
            character->BirthLocation = place.Location;
            character->SetCurrentLocation(place.Location);
            character->AvailableLocations.push_back(place.Location);
        }
        ecs::Entity entity = Home().Post(CharacterComponent{worldId, character});
        entity.Put(ParametersComponent{character});
        entity.Put(PersonComponent{worldId, character});
        // Only a newborn gets this request, which makes BornHandleSystem open the diary; restored
        // characters and heirs go without it.
        entity.Put(BornHandleRequest{});
        entity.Put(HealthComponent{});
        entity.Put(Wallet{std::make_shared<BankAccount>(0.f, 0.f)});
        entity.Put(DrugAddictionComponent{});
        Home().Post(GeneratePartTimeVacanciesRequest{worldId});
    }

    // An empty name and one made of spaces are both blank, since find_first_not_of then returns
    // npos. Other whitespace, such as a tab, counts as a name.
    static bool IsBlank(const std::string& name) { return name.find_first_not_of(' ') == name.npos; }

    /// What the player chose holds for this life only.
    void SetCharacterOverrides(Character& character) {
        for (ecs::Entity entity : _overrides) {
            const CharacterOverrides& chosen = entity.At<CharacterOverrides>();
            character.Gender = chosen.Gender;
            character.Race = chosen.Race;
            // Nobody goes without a name or a face.
            Genders called = chosen.Gender == Genders::any ? WorldGenerator::GetRandomGender() : chosen.Gender;
            // The gender in `called` is rolled once when the choice is `any`, and serves both the
            // first name and the generated face, so the two agree. The character itself keeps
            // `any`.
            character.FirstName =
                IsBlank(chosen.FirstName) ? WorldGenerator::GetFirstName(called, chosen.Race) : chosen.FirstName;
            // The birth name is set along with the last name, so a newborn has the same value in
            // both.
            character.LastName = character.BirthLastName =
                IsBlank(chosen.LastName) ? WorldGenerator::LastNameGen(chosen.Race) : chosen.LastName;
            // A face that was chosen is used as it is; otherwise one is generated for age 0.
            character.SetAppearanceState(
                chosen.AppearanceState ? chosen.AppearanceState
                                       : AppearanceGenerator().GenerateCharacterAppearance(0, called, chosen.Race));
            // Has to follow the line above, as it works on the state just set, whether chosen or
            // generated.
            character.AppearanceState()->ApplyAgeRelatedChanges({character.Gender, character.Race, false, &character},
                                                                0);
            // A chosen parameter that the character does not have is skipped.
            for (const auto& [type, value] : chosen.Parameters)
                if (Parameter* parameter = character.Parameters->Get(type)) parameter->Set(value);
            entity.Destroy();
        }
    }

    void Restore(const std::string& worldId, const SaveDataLoaded& saved) override {
        auto* record = saved.Get<Save::CharacterSaveData>();
        // Without a record or a character id no entity is made, so the loaded world gets no
        // character from here.
        if (!record || record->Character.Id.empty()) return;
        const Save::CharacterSave& save = record->Character;
        SavedPlaces places(Home(), saved);
        auto character = std::make_shared<Character>(save);
        WorldGenerator::ReplaceLostParameters(*character);
        places.Link(*character, save);
        character->CurrentPartTimeOccupations = places.FindPartTime(save.PartTimeOccupation);
        character->SetCurrentLocation(places.FindLocation(save.CurrentLocation));
        // Ids that no longer lead to a location are dropped from the list.
        for (const std::string& id : save.AvailableLocations)
            if (auto location = places.FindLocation(id)) character->AvailableLocations.push_back(location);
        SetupStoryHistoryFromSave(save, *character);

        ecs::Entity entity = Home().Post(CharacterComponent{worldId, character});
        entity.Put(ParametersComponent{character});
        entity.Put(PersonComponent{worldId, character});
        places.AddComponents(entity, save);
        // Must come after the entity has its CharacterComponent, because the diseases are looked
        // up for the character read from it.
        RestoreDiseases(entity, save, saved);
        // The saved list is keyed by person, so the component is added only if the character's own
        // id is in it.
        for (const auto& romance : SavedList(saved, &Save::RomanticLifeSaveData::RomanticAutoActionSaves))
            if (romance.PersonId == save.Id) entity.Put(RomanticAutoActionComponent{});
        Home().Post(GeneratePartTimeVacanciesRequest{worldId});
        Home().Post(RemoveUnusedOrganizationsRequest{worldId});
        Home().Post(GenerateVacanciesRequest{JobPositionFactory::CreateOffers(*character, true)}); // they are not saved
    }

    static void RestoreDiseases(ecs::Entity entity, const Save::CharacterSave& save, const SaveDataLoaded& saved) {
        for (const Save::Disease& record : SavedList(saved, &Save::DiseaseSaveData::Disease)) {
            // The records are not sorted by person; those whose id is not listed in this
            // character's save are passed over.
            if (std::ranges::count(save.DiseaseSave, record.Id) == 0) continue;
            auto disease =
                DiseasesSettings::Get().FindDiseaseSettings(record, *entity.At<CharacterComponent>().Character);
            // A disease without settings is skipped, and one that is not being cured needs no
            // further step here.
            if (disease && record.IsBeingCured) Diseases::Cure(entity, {disease});
        }
    }

    /// The story of the year comes back if it was not answered. Themed ones are their requester's business.
    void SetupStoryHistoryFromSave(const Save::CharacterSave& save, Character& character) {
        for (const Save::StorySave& story : save.Stories) {
            const bool yearly = story.StoryType == static_cast<std::int32_t>(StoryType::AgePlus);
            const auto category = static_cast<StoryCategory>(story.StoryCategory);
            // Stories are keyed by id, so a later save with the same id replaces an earlier one.
            // Any type but AgePlus is stored as ActionReference.
            character.StoriesHistory[story.StoryId] = {yearly ? StoryType::AgePlus : StoryType::ActionReference,
                                                       category,
                                                       story.Date,
                                                       story.NpcsIds,
                                                       story.IsStoryOver,
                                                       story.WaitingAnswer};
            if (!yearly || story.IsStoryOver) continue;
            // The request gets its own copy of the saved variables, so the story resumes with the
            // values it had and leaves the save data alone.
            Home().Post(
                ContinueStoryRequest{.StoryType = StoryType::AgePlus,
                                     .StoryCategory = category,
                                     .StoryId = story.StoryId,
                                     .NpcsIds = story.NpcsIds,
                                     .VariableStorage = std::make_shared<VariableStorage>(story.VariableStorage)});
        }
    }

    void Clear(const std::string& worldId) override { DestroyOf<CharacterComponent>(_characters, worldId); }
};
REGISTER_SYSTEM(CharacterCreationSystem);

} // namespace
