/*
 * Runs the rules of a life directly on an entity world, with no scene, screen or button. The
 * constructor picks systems from the game's pipeline, injects the clock and the tracker and starts
 * the group. Begin, LiveOneYear and Load each post or request something and then run a few frames
 * for the rules to work it off. Saved and Load together carry a life from one instance to another,
 * by way of the same text form as the save records.
 */
#pragma once

#include "engine/Random.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/Group.h"
#include "game/app/Pipeline.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/WorldDateModule.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/SaveCatalog.h"
#include "game/save/SaveEvents.h"
#include "game/save/SaveOrder.h"
#include "game/ui/facade/Model.h"

#include <set>

using namespace Components;

/// The rules of a life without anything that shows it.
struct Life {
    // Declared first, so it is made before the other members and destroyed after them; they can
    // rely on its services for their whole life.
    engine::Runtime Fresh;
    std::shared_ptr<WorldDateModule> Clock = std::make_shared<WorldDateModule>();
    std::shared_ptr<Tracker> Memory = std::make_shared<Tracker>();
    ecs::World World;
    ecs::Group Rules{World};

    /// `more` names further rules that are to run.
    explicit Life(std::uint64_t seed = 1, const std::set<std::string>& more = {}) {
        // Seeded before any system is made, so that the same seed gives the same draws from the
        // start.
        engine::Single<engine::Random>().Seed(seed);
        // The order of the pipeline, and only what people and their town need.
        std::set<std::string> needed = {"BornHandleSystem",
                                        "OrganizationProgressSystem",
                                        "StepFamilySystem",
                                        "WorldCycle",
                                        "CharacterHappiness",
                                        "CharacterSmarts",
                                        "CharacterLooks",
                                        "PersonAppearanceChange",
                                        "NpcOccupationChangingSystem",
                                        "SubLocationChangingSystem",
                                        "RandomLog",
                                        "ModifierSystem",
                                        "WorldCreationSystem",
                                        "LocationCreationSystem",
                                        "OrganizationCreationSystem",
                                        "CharacterCreationSystem",
                                        "NpcCreationSystem",
                                        "BoostersCreationSystem",
                                        "NpcDestroySystem",
                                        "DefaultDestroySystem",
                                        "Vitora.Model"};
        needed.insert(more.begin(), more.end());
        Add("Root", needed);
        // The clock and the tracker have to be injected before Init, when the rules begin to work
        // with them.
        Rules.Inject(Clock);
        Rules.Inject(Memory);
        // The model joins after all the pipeline's systems and so stands last in the group.
        Rules.Add(Vitora::Model::Shared());
        Rules.Init();
    }
    // The rules are ended in the destructor's body, while the world and the runtime still exist.
    ~Life() { Rules.Destroy(); }

    // Walks one row of the pipeline in its order. A member with '@' names another row, which is
    // added at that very place, so "@Town" would continue with the row "Town". One with '-' names
    // a one-frame type to be removed there, and is added whatever `needed` says. Any other is a
    // system, added only if it is both in the catalog and in `needed`; the rest are skipped
    // silently.
    void Add(const std::string& row, const std::set<std::string>& needed) {
        const ecs::Catalog& catalog = ecs::Catalog::Instance();
        for (const Pipeline::Row& group : Pipeline::Rows()) {
            if (group.Name != row) continue;
            for (const std::string& member : group.Members)
                if (member[0] == '@')
                    Add(member.substr(1), needed);
                else if (member[0] == '-') {
                    if (const auto* type = catalog.FindOneFrame(member.substr(1))) Rules.AddRemoval(*type);
                } else if (const auto* factory = catalog.FindSystem(member); factory && needed.contains(member))
                    Rules.Add((*factory)(), member);
        }
    }

    void Begin(CharacterOverrides choices = {"Ada", "Hartwell", Genders::Female, Race::Asian, {}, nullptr}) {
        World.Post(std::move(choices));
        World.Post(NewWorldRequest{});
        // One run may not be enough, since what one rule posts can be meant for another that has
        // already had its turn. The same count is used after a new year and after loading.
        for (int frame = 0; frame < 5; ++frame) Rules.Run();
    }
    // Does not check that the date has moved; a test that depends on it has to compare the dates
    // itself.
    void LiveOneYear() {
        Vitora::Model::Instance().NextIteration();
        for (int frame = 0; frame < 5; ++frame) Rules.Run();
    }
    /// As it would lie on the disk.
    SaveDataLoaded Saved() {
        SaveDataLoaded saved;
        // Every type gets an empty record first, because the setters below fill existing records
        // and `at` throws for a missing one.
        for (const auto& [type, make] : SaveCatalog::Instance().Records) saved.SaveData[type] = make();
        // The setters run in the order of the save, and names without a setter are passed over.
        for (const std::string& name : SaveOrder())
            if (auto known = SaveCatalog::Instance().Setters.find(name);
                known != SaveCatalog::Instance().Setters.end()) {
                auto setter = known->second();
                // A setter reads from the world, the clock and the tracker, so it must be bound
                // before it fills its record.
                setter->Bind(World, {Clock, Memory});
                setter->FillRecord(*saved.SaveData.at(setter->RecordType()));
            }
        for (auto& [type, record] : saved.SaveData) {
            // Each record is written to text and read back into a new one. Whatever the text does
            // not carry is lost here, so a test notices it as it would after a real restart.
            std::string text = record->ToText();
            record = SaveCatalog::Instance().Records.at(type)();
            record->FromText(text);
        }
        return saved;
    }
    void Load(const SaveDataLoaded& saved, WorldDate date) {
        // The date is set before the save is posted, so the rules that take up the save already
        // find it in place.
        WorldDateModule::SetCurrentDate(date);
        World.Post(saved);
        for (int frame = 0; frame < 5; ++frame) Rules.Run();
    }

    template<class T> std::vector<ecs::Entity> All() { return Vitora::Model::Instance().GetEntities<T>(); }
    std::shared_ptr<Character> Self() { return Vitora::Model::Instance().GetCharacter(); }
    std::vector<std::shared_ptr<Npc>> Npcs() {
        std::vector<std::shared_ptr<Npc>> npcs;
        for (ecs::Entity entity : All<NpcComponent>()) npcs.push_back(entity.At<NpcComponent>().Npc);
        return npcs;
    }
};
