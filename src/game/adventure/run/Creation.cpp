/*
 * Puts the castaway, the survivors and the camp into the world, drawn from the settings for a new
 * run or rebuilt from the stored record after a load. The Creation base makes that choice in Run
 * and calls Generate or Restore, which one system for each of the three parts supplies. The two
 * person systems extend Run to deal with deaths, and the NPC one also serves requests for extra
 * survivors. The Check functions at the end hold the settings to what the generators count on.
 */
#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/Diary.h"
#include "game/adventure/core/Kinds.h"
#include "game/adventure/core/World.h"
#include "game/adventure/run/GenerationSettings.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "game/adventure/run/save/AdventureSaveData.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/health/HealthComponents.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDate.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Emotions.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/model/person/Person.h"
#include "game/model/person/PersonComponents.h"
#include "game/save/PersonSaveData.h"
#include "game/save/SaveEvents.h"
#include "game/ui/navigation/NavigationEvents.h"

#include <algorithm>

using namespace Components;

namespace Adventure {

REGISTER_ONE_FRAME(AdventureGenerateNpcRequest);
REGISTER_SETTINGS(CharacterGenerationSettings);
REGISTER_SETTINGS(NpcGenerationSettings);
REGISTER_SETTINGS(CampGenerationSettings);
REGISTER_CONTENT_CHECK(CharacterGenerationSettings);
REGISTER_CONTENT_CHECK(NpcGenerationSettings);
REGISTER_CONTENT_CHECK(CampGenerationSettings);

namespace {

// The count must be exactly 1, so a type left out and a type listed twice are both reported. A
// missing preset would leave that parameter out of what Generated builds.
template<class Preset> void RequireEveryPreset(ContentFaults& faults, const std::vector<Preset>& presets) {
    for (auto type : reflect::ValuesOf<decltype(Preset::Type)>())
        faults.Require(std::ranges::count(presets, type, &Preset::Type) == 1, "Parameters",
                       reflect::NameOf(type) + " must be listed once");
}

// The two bounds may come in either order, so the lower one is found first: 21 to 55 and 55 to 21
// are both judged by 21.
void RequireAdults(ContentFaults& faults, Range ages) {
    faults.Require(std::min(ages.Min, ages.Max) >= AdultAge, "AgeRange", "everybody on the island is an adult");
}

/// Never a child, whatever the settings say.
WorldDate DrawAge(Range ages) { return WorldDate::FromYears(std::max(ages.GetRandom(), AdultAge)); }

// Calls valueOf once per preset for the starting value and takes the bounds from the preset,
// whatever rule supplied the value. The result is a shared pointer, so components and callbacks
// can hold the same live set.
template<class Preset, class ValueOf> auto Generated(const std::vector<Preset>& presets, ValueOf valueOf) {
    auto parameters = std::make_shared<Parameters<decltype(Preset::Type)>>();
    for (const Preset& preset : presets)
        parameters->Add(preset.Type, std::make_shared<Parameter>(valueOf(preset), preset.Range.Min, preset.Range.Max));
    return parameters;
}

template<class Type> std::shared_ptr<Parameters<Type>> Restored(const std::vector<Save::ParameterSaveData>& saved) {
    auto parameters = std::make_shared<Parameters<Type>>();
    parameters->Restore(saved);
    return parameters;
}

/// Makes one part of a new run, or brings it back from the stored one.
class Creation : public ecs::System {
    ecs::Filter<ecs::Inc<AdventureBegin>> _begin{this};
    ecs::Filter<ecs::Inc<SaveDataLoaded>> _loaded{this};

public:
    void Run() override {
        // A new run takes precedence: if both events are present, the stored record is ignored.
        // After a load without a stored castaway nothing is restored, the camp and the survivors
        // included.
        if (!_begin.Empty())
            Generate();
        else if (!_loaded.Empty() && StoredRun().HasCastaway())
            Restore(StoredRun());
    }

protected:
    virtual void Generate() = 0;
    virtual void Restore(const RunRecord& run) = 0;

    // Common to castaway and survivors, new and restored alike, so all of them start with a
    // default HealthComponent. The caller adds its own components to the returned entity.
    ecs::Entity PostPerson(std::shared_ptr<Person> person) {
        ecs::Entity entity = Home().Post(PersonComponent{{}, std::move(person)});
        entity.Put(HealthComponent{});
        return entity;
    }
};

class AdventureCharacterCreation : public Creation {
    ecs::Filter<ecs::Inc<CharacterComponent, ToDestroyRequest>> _gone{this};

    // This override replaces the base version, so it has to call Creation::Run itself or no
    // castaway would be made. Unlike a dead survivor, a castaway marked for destruction really
    // leaves the world.
    void Run() override {
        Creation::Run();
        for (ecs::Entity castaway : _gone) castaway.Destroy();
    }

    // The generator gets a date, found by taking the drawn age from the start of the current year.
    // A parameter starts at its default plus a draw: a default of 40 and a draw of 7 give 47.
    void Generate() override {
        const auto& settings = CharacterGenerationSettings::Get();
        auto castaway = WorldGenerator::GenerateCharacter(WorldDateModule::CurrentDate().StartOfYear() -
                                                          DrawAge(settings.AgeRange));
        Post(castaway,
             {Generated(settings.Parameters,
                        [](const auto& preset) { return preset.DefaultValue + preset.RandomValue.GetRandom(); })},
             {});
    }

    void Restore(const RunRecord& run) override {
        Post(std::make_shared<Character>(run.CharacterSaveData),
             {Restored<CharacterParameterType>(run.CharacterParametersSaveData)}, Diary::RestoreDiary(run.DiarySave));
    }

    // The emotion selector copies the shared pointer, not the values, so it follows later changes
    // of Mind. That copy must be taken before parameters is moved into the entity at the end.
    void Post(const std::shared_ptr<Character>& castaway, CharacterParameters parameters, Diary diary) {
        // Here the face shows how the will holds up.
        castaway->SetIdleEmotionSelector(std::make_shared<CharacterIdleEmotionSelector>(
            [values = parameters.Parameters] { return values->Get(CharacterParameterType::Mind)->NormalizedValue(); }));
        ecs::Entity entity = PostPerson(castaway);
        entity.Put(CharacterComponent{{}, castaway});
        entity.Put(std::move(diary));
        entity.Put(std::move(parameters));
    }
};
REGISTER_SYSTEM(AdventureCharacterCreation);

class AdventureNpcCreation : public Creation {
    ecs::Filter<ecs::Inc<AdventureGenerateNpcRequest>> _requests{this};
    ecs::Filter<ecs::Inc<NpcComponent, ToDestroyRequest>> _dying{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _survivors{this};
    // Bounds the search for a free first name, so it ends even when the names run out.
    static constexpr int MostDraws = 20;

    void Run() override {
        Creation::Run();
        for (ecs::Entity request : _requests) GenerateNpc(request.At<AdventureGenerateNpcRequest>().NpcProfessionType);
        // A dead survivor stays in the world: the destroy mark is taken off and DeadNpcComponent
        // put on instead. That keeps the entity available for revival, and its first name stays
        // taken because _survivors still matches it.
        for (ecs::Entity survivor : _dying) {
            survivor.Remove<ToDestroyRequest>();
            survivor.Remove<DestroyedByBonus>();
            survivor.Put(DeadNpcComponent{});
            if (Island().OpenSurvivor() == survivor) Home().Post(NavigationBack{});
        }
    }

    // The professions are shuffled and dealt out without repeats until they run out; later
    // survivors get none. With 3 professions and a count of 5, the first three are specialists and
    // the last two are not.
    void Generate() override {
        const int count = NpcGenerationSettings::Get().CountToGenerate.GetRandom();
        const auto trades = ShuffleExtension::Shuffle(reflect::ValuesOf<NpcProfessionType>());
        // Clamping comes before the cast, because a negative count turned into std::size_t would
        // become a huge number of rounds.
        for (std::size_t i = 0; i < static_cast<std::size_t>(std::max(count, 0)); ++i)
            GenerateNpc(i < trades.size() ? std::optional(trades[i]) : std::nullopt);
        AdventureGlobalState::Instance().SetNpcCountOnStart(count);
    }

    /// The island calls its people by their first names.
    bool IsTaken(const std::string& firstName) const {
        for (ecs::Entity survivor : _survivors)
            if (SurvivorOf(survivor).FirstName == firstName) return true;
        return false;
    }

    // Without a profession the starting values come from the presets. With one, Trust is drawn
    // from SpecialistTrust and the other parameters from SpecialistAttraction. The preset bounds
    // apply in both cases.
    void GenerateNpc(std::optional<NpcProfessionType> profession) {
        const auto& settings = NpcGenerationSettings::Get();
        auto npc = WorldGenerator::GenerateAdventureNpcData({.Age = DrawAge(settings.AgeRange)});
        // Each retry draws a whole new person, age included. With the first draw that makes at
        // most 21 people, and the last is accepted even if its name is taken.
        for (int draws = 0; draws < MostDraws && IsTaken(npc->FirstName); ++draws)
            npc = WorldGenerator::GenerateAdventureNpcData({.Age = DrawAge(settings.AgeRange)});
        auto standing = Generated(settings.Parameters, [&](const NpcParameterPreset& preset) {
            if (!profession) return preset.GenerationValue.GetRandom();
            return (preset.Type == NpcParameterType::Trust ? settings.SpecialistTrust : settings.SpecialistAttraction)
                .GetRandom();
        });
        ecs::Entity survivor = Post(npc, {standing});
        if (profession) survivor.Put(NpcProfession{*profession});
    }

    void Restore(const RunRecord& run) override {
        for (const Save::NpcSave& save : run.NpcSaveData) {
            const auto& standing = *std::ranges::find(run.NpcParametersSaveData, save.Id, &NpcParameterSaveData::NpcId);
            ecs::Entity survivor =
                Post(std::make_shared<Npc>(save), {Restored<NpcParameterType>(standing.ParametersSaveData)});
            // Having no profession record is normal and means a survivor without a trade.
            auto trade = std::ranges::find(run.NpcProfessionsSaveData, save.Id, &NpcProfessionSaveData::NpcId);
            if (trade != run.NpcProfessionsSaveData.end()) survivor.Put(NpcProfession{trade->npcProfessionType});
            // The graveyard holds the ids of the dead, who come back with their parameters and
            // profession, but marked.
            if (std::ranges::count(run.NpcGraveyard, save.Id)) survivor.Put(DeadNpcComponent{});
        }
    }

    ecs::Entity Post(const std::shared_ptr<Npc>& npc, NpcParameters standing) {
        npc->SetIdleEmotionSelector(std::make_shared<ConstantIdleEmotionSelector>(EmotionIdle::NeutralHappy));
        ecs::Entity entity = PostPerson(npc);
        entity.Put(std::move(standing));
        entity.Put(NpcComponent{{}, npc});
        return entity;
    }
};
REGISTER_SYSTEM(AdventureNpcCreation);

class CampCreation : public Creation {
    void Generate() override {
        const auto& settings = CampGenerationSettings::Get();
        CampComponent camp{.AvailableZones = {IslandZoneType::ExploreIsland}};
        camp.Parameters = Generated(settings.Parameters, [&](const CampParameterPreset& preset) {
            // Mood starts at the fixed StartMood, so the GenerationValue of its preset has no
            // effect, though its Range still gives the bounds.
            return preset.Type == CampParameterType::Mood ? settings.StartMood : preset.GenerationValue.GetRandom();
        });
        for (auto type : reflect::ValuesOf<CampUpgradeType>())
            camp.Upgrades.push_back({type, settings.StartUpgradeLevel});
        Home().Post(std::move(camp));
    }

    void Restore(const RunRecord& run) override {
        Home().Post(CampComponent{run.CampSave.AvailableZones, Restored<CampParameterType>(run.CampSave.Parameters),
                                  run.CampSave.Upgrades});
    }
};
REGISTER_SYSTEM(CampCreation);

} // namespace

void CharacterGenerationSettings::Check(ContentFaults& faults) const {
    RequireEveryPreset(faults, Parameters);
    RequireAdults(faults, AgeRange);
}

void NpcGenerationSettings::Check(ContentFaults& faults) const {
    RequireEveryPreset(faults, Parameters);
    RequireAdults(faults, AgeRange);
}

void CampGenerationSettings::Check(ContentFaults& faults) const { RequireEveryPreset(faults, Parameters); }

} // namespace Adventure
