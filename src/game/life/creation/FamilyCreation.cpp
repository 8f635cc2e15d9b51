/*
 * Creates the people around the character: parents and siblings at birth, and step families, kids,
 * orphans, other NPCs and the dead on request. WorldGenerator supplies the raw person, and
 * NpcCreation, passed around as the town, adds filters, occupation data and the entity with its
 * money. Most relatives go through SettleRelative, which fixes the order of those steps. Parents
 * are settled before siblings, because siblings are derived from the parents' ages and races.
 * Since NPCs are held by shared pointers, looks and surnames set after settling still reach the
 * entity.
 */
#include "engine/Random.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/model/GenerationSettings.h"

#include <algorithm>

using namespace Components;

namespace {

using Relatives = std::vector<std::shared_ptr<Npc>>;

constexpr const char* NoSchoolBeforeWork = "Parent's last completed education is not find";

ecs::Entity SettleRelative(const NpcCreation& town, const std::string& worldId, const std::shared_ptr<Npc>& npc) {
    // Only a missing birthplace is filled in, so one set by the generator stays.
    if (!npc->BirthLocation) npc->BirthLocation = town.GetCurrentLocation();
    town.SetFiltersForNpc(*npc);
    town.ApplyDataOnPerson(*npc);
    ecs::Entity entity = town.Add(worldId, npc, WorldGenerator::GenerateMoney(*npc));
    entity.Put(SimulatableNpcComponent{});
    // Returned so that callers can add to it, as GenerateKid does with Newborn and the parents do
    // with a first job.
    return entity;
}

std::shared_ptr<Npc> GenerateParent(const NpcCreation& town, const std::string& worldId, const Person& child,
                                    Genders gender, const WorldGenerator::Races& races, bool dominant) {
    auto parent = WorldGenerator::GenerateParentData(child, gender, dominant, races);
    // Drawn between the threshold and 100, so a parent by birth is not left below the fertility
    // limit that children require.
    parent->Parameters->Get(ParameterType::Fertility)
        ->Set(Chance().Real(static_cast<float>(SettingsProvider::Get<FertilitySettings>().FertilityThreshold), 100));
    // The job is given to the entity, so the parent has to be settled first.
    town.GiveFirstJob(SettleRelative(town, worldId, parent), NoSchoolBeforeWork);
    return parent;
}

void GenerateParents(const NpcCreation& town, const std::string& worldId, const Person& child) {
    auto races = WorldGenerator::GetRacePriority(child.Race);
    // One draw decides for both: exactly one parent is generated as dominant, and the other gets
    // the negated flag.
    bool takesAfterFather = Chance().Real() < 0.5f;
    auto father = GenerateParent(town, worldId, child, Genders::Male, races, takesAfterFather);
    auto mother = GenerateParent(town, worldId, child, Genders::Female, races, !takesAfterFather);
    // Needs the ages and races of both parents, which is why the looks are made only after both
    // have been generated.
    auto looks = AppearanceGenerator().GenerateParentsAppearance(
        child.AppearanceState().get(), child.Race, father->AgeInYears(), mother->AgeInYears(), father->Gender,
        mother->Gender, father->Race, mother->Race, AppearanceGenerationOption::Default());
    // The results come in the order in which the parents were passed in: father first, then
    // mother.
    father->SetAppearanceState(looks.at(0));
    mother->SetAppearanceState(looks.at(1));
}

/// At most one for each age that the parents' youth allows. The oldest is the likeliest.
template<class Born> void GenerateSiblings(const Relatives& parents, Born&& born) {
    const auto& settings = SettingsProvider::Get<WorldGenerationSettings>();
    // Starts at the upper parent age, so older parents do not widen the range of sibling ages
    // beyond it.
    int youngest = settings.ParentAges.Max;
    WorldGenerator::Races races;
    for (const auto& parent : parents) {
        youngest = std::min(youngest, parent->AgeInYears());
        races.push_back(parent->Race);
    }
    float chance = settings.ParentChildrenStartChance;
    // With a youngest parent of 30 and a minimum parent age of 18, the ages tried are 12 down to
    // 1. A start chance of 0.4 becomes 0.2 at 11 and 0.1 at 10, halving whether or not a sibling
    // was born. If the youngest parent is no older than the minimum, the loop does not run.
    for (int age = youngest - settings.ParentAges.Min; age >= 1; --age, chance /= 2)
        if (chance > Chance().Real())
            born(WorldGenerator::GenerateSiblingData(parents, age, WorldGenerator::GetRacePriority(races)));
}

std::shared_ptr<Npc> GenerateStepParent(const NpcCreation& town, const std::string& worldId, const Person& character,
                                        Genders gender) {
    // A step parent's race is picked from all values, not from the child's, and the looks below
    // are likewise made without reference to the child.
    Race race = Extensions::GetRandomElement(reflect::ValuesOf<Race>());
    auto parent = WorldGenerator::GenerateParentData(character, gender, false, {race});
    parent->FamilyRelationship = FamilyRelationshipType::StepParent;
    parent->SetAppearanceState(
        WorldGenerator::GenerateNpcAppearance(parent->AgeInYears(), gender, race, FamilyRelationshipType::StepParent,
                                              PersonalRelationshipType::None, SpecialRelationshipTypeTag::None));
    // Replaces what GenerateParentData set, because a step parent need not be fertile or close to
    // the character. GenerateStepFamily tests this fertility later.
    for (ParameterType type : {ParameterType::Fertility, ParameterType::Sympathy})
        parent->Parameters->Get(type)->Set(WorldGenerator::DefaultParameterValue(type));
    town.GiveFirstJob(SettleRelative(town, worldId, parent), NoSchoolBeforeWork);
    return parent;
}

void GenerateStepFamily(const NpcCreation& town, const GenerateStepFamilyRequest& request) {
    for (ecs::Entity entity : town.Characters) {
        if (entity.At<CharacterComponent>().WorldId != request.WorldId) continue;
        const Person& character = *entity.At<CharacterComponent>().Character;
        Relatives parents;
        for (Genders gender : {Genders::Male, Genders::Female})
            parents.push_back(GenerateStepParent(town, request.WorldId, character, gender));
        // The list starts with the man, so the family name is drawn for his race and then given to
        // both.
        std::string name = WorldGenerator::LastNameGen(parents[0]->Race);
        for (const auto& parent : parents) parent->LastName = name;

        auto threshold = static_cast<float>(SettingsProvider::Get<FertilitySettings>().FertilityThreshold);
        // One step parent at or above the threshold is enough for step siblings; if neither
        // reaches it, the couple comes without children.
        if (std::any_of(parents.begin(), parents.end(), [&](const auto& parent) {
                return parent->Parameters->Get(ParameterType::Fertility)->Value() >= threshold;
            }))
            GenerateSiblings(parents, [&](const std::shared_ptr<Npc>& sibling) {
                // The tie is changed before settling, so the filters and occupation data are
                // applied to a step sibling and not to a full one.
                sibling->FamilyRelationship = FamilyRelationshipType::StepSibling;
                sibling->Parameters->Get(ParameterType::Sympathy)
                    ->Set(WorldGenerator::DefaultParameterValue(ParameterType::Sympathy));
                SettleRelative(town, request.WorldId, sibling);
            });
    }
    // Posted once for each request, after the whole family is in place.
    town.World.Post(StepFamilyCreated{});
}
SERVE_NPC_REQUEST(GenerateStepFamilyRequest, GenerateStepFamily);

/// For each character of the world; there is one.
template<class Make> void ForCharacterOf(const NpcCreation& town, const std::string& worldId, Make&& make) {
    // If the world has no character, nothing is made and the request has no effect.
    for (ecs::Entity entity : town.Characters)
        if (entity.At<CharacterComponent>().WorldId == worldId) make(*entity.At<CharacterComponent>().Character);
}

void GenerateKid(const NpcCreation& town, const GenerateKidRequest& request) {
    ForCharacterOf(town, request.WorldId, [&](const Character&) {
        // The kid's parents and its races come from separate parts of the request: the races
        // belong to the owners of the egg and the sperm, who need not be the two parents.
        auto kid = WorldGenerator::GenerateKidData(
            town.GetPersonFromId(request.ParentFirstId).get(), town.GetPersonFromId(request.ParentSecondId).get(),
            request.EggOwnerBirthCharacteristics.Race, request.SpermOwnerBirthCharacteristics.Race);
        SettleRelative(town, request.WorldId, kid).Put(Newborn{});
        town.Tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::RelationshipChanged},
                                            {TrackPairKey::NpcId, kid->Id},
                                            {TrackPairKey::FamilyRelationshipType, kid->FamilyRelationship}});
    });
}
SERVE_NPC_REQUEST(GenerateKidRequest, GenerateKid);

void GenerateOrphan(const NpcCreation& town, const GenerateOrphanRequest& request) {
    // An orphan does not pass through SettleRelative, so no occupation data is applied and no
    // SimulatableNpcComponent is added. The requested service is the occupation, set before
    // sympathy is worked out.
    auto orphan = WorldGenerator::GenerateOrphanData(request.Race);
    town.SetFiltersForNpc(*orphan);
    orphan->CurrentOccupation = request.Service;
    town.SetupSympathy(*orphan);
    town.Add(request.WorldId, orphan, WorldGenerator::GenerateMoney(*orphan));
}
SERVE_NPC_REQUEST(GenerateOrphanRequest, GenerateOrphan);

/// A place like the character's own, beside theirs.
std::shared_ptr<MainOccupation> LikeThatOf(const Character& character) {
    // A new service is generated with the same type and study direction; the character's own
    // object is not shared with the NPC.
    if (auto* education = dynamic_cast<const EducationService*>(character.CurrentOccupation.get())) {
        auto place = WorldGenerator::GenerateEducationService(education->Type);
        place->StudyDirection = education->StudyDirection;
        return place;
    }
    if (auto* job = dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get()))
        return WorldGenerator::GenerateSimpleWorkService(*job);
    // Reached with no occupation or one of another kind; the NPC is then generated without a
    // matching place, as when none was asked for.
    return nullptr;
}

void GenerateNpc(const NpcCreation& town, const GenerateNpcRequest& request) {
    const NpcGenerationData& wanted = request.NpcGenerationData;
    ForCharacterOf(town, request.WorldId, [&](Character& character) {
        // GenerateNpcData fills this in, and it is applied only after the NPC has its filters and
        // entity.
        OccupationDataForGeneration past;
        auto npc = WorldGenerator::GenerateNpcData(wanted.InCharacterOccupation ? LikeThatOf(character) : nullptr,
                                                   wanted, town.GetCurrentLocation(), past);
        npc->BirthLocation = town.GetCurrentLocation();
        town.SetFiltersForNpc(*npc);
        ecs::Entity entity = town.Add(request.WorldId, npc, static_cast<float>(wanted.Money));
        entity.Put(SimulatableNpcComponent{});
        // The call comes first in the condition because it applies the past to the person. The
        // change of occupation is requested only if that succeeded and the data names a current
        // one.
        if (town.TryApplyOccupationDataOnPerson(*npc, past) && past.CurrentOccupation)
            entity.Put(ChangeOccupationRequest{past.CurrentOccupation, past.StartDate});
        if (wanted.IsCrush)
            town.Tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                                {TrackPairKey::NpcId, npc->Id},
                                                {TrackPairKey::ActivityType, "FlirtInteraction"}});
        // No story knows the name of whom it brings; who is with me from now on is no stranger.
        if (npc->IsClosePartner())
            character.AgeLog.AddRecord(StringUtils::Format(CommonText("new_partner"), {npc->FirstName}));
    });
}
SERVE_NPC_REQUEST(GenerateNpcRequest, GenerateNpc);

void GenerateDeadNpc(const NpcCreation& town, const GenerateDeadNpcRequest& request) {
    // Only values are copied, so the record of the dead does not depend on the NPC object. The age
    // at death is the NPC's age when the request is served.
    const Npc& npc = *request.LivedNpc;
    town.World.Post(DeadNpcComponent{.Id = npc.Id,
                                     .WorldId = request.WorldId,
                                     .FirstName = npc.FirstName,
                                     .LastName = npc.LastName,
                                     .Gender = npc.Gender,
                                     .Sexuality = npc.Sexuality,
                                     .PersonalRelationship = npc.PersonalRelationship(),
                                     .FamilyRelationship = npc.FamilyRelationship,
                                     .DeathAge = npc.AgeInYears(),
                                     .DeathReason = request.DeathReason});
}
SERVE_NPC_REQUEST(GenerateDeadNpcRequest, GenerateDeadNpc);

} // namespace

void Family::GenerateRelatives(const NpcCreation& town, const std::string& worldId) {
    ForCharacterOf(town, worldId, [&](const Character& character) {
        GenerateParents(town, worldId, character);
        // Collected from the world after GenerateParents has added them. The walk over the NPCs
        // ends before siblings are settled, so no entity is added while the filter is being read.
        Relatives parents;
        for (ecs::Entity entity : town.Npcs)
            if (const auto& npc = entity.At<NpcComponent>(); npc.WorldId == worldId && npc.Npc->IsParent())
                parents.push_back(npc.Npc);
        GenerateSiblings(parents, [&](const std::shared_ptr<Npc>& sibling) { SettleRelative(town, worldId, sibling); });
    });
}
