// Where the people of a gang come from, and how many of them it keeps.

#include "engine/Log.h"
#include "game/core/Choice.h"
#include "game/core/CommonUtils.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/crime/gangs/squad/SquadSettings.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/model/WorldDateModule.h"

using namespace Components;

namespace {

/// Who would be turned away for this trait gets one that is let in. True when it has changed.
template<class Trait, class Group>
bool FitTrait(Npc& npc, Trait Person::*trait, const Group& group, const std::string& otherwise) {
    // Somebody who fits already is left alone, and the false tells the caller that nothing needs
    // redrawing.
    if (group.IsMatch(npc)) return false;
    const Trait drawn = npc.*trait;
    std::vector<Trait> allowed;
    // IsMatch judges a whole person, so the values are tried on the NPC itself. That overwrites
    // the trait, which is why the drawn one is kept aside.
    for (Trait value : reflect::ValuesOf<Trait>()) {
        npc.*trait = value;
        if (group.IsMatch(npc)) allowed.push_back(value);
    }
    if (allowed.empty()) engine::LogError(otherwise);
    // With no value let in, the drawn one comes back and the NPC is used as it is, with an entry
    // in the log.
    npc.*trait = allowed.empty() ? drawn : Extensions::GetRandomElement(allowed);
    return !allowed.empty();
}

std::shared_ptr<Npc> GenerateGangMemberData(const Gang& gang, int years, const std::shared_ptr<Location>& location) {
    years = std::max(years, AdultAge);
    auto npc =
        WorldGenerator::GenerateNpcForFightData(WorldDateModule::CurrentDate() - WorldDate::FromYears(years), location);
    npc->BirthLocation = location;
    const GangConfiguration* configuration = gang.Configuration();
    if (!configuration || gang.Kind() != GangType::OrdinaryGang) return npc;
    const std::string where = " requirements in gang configuration " + gang.Id();
    // The looks were made for the old race, so a change needs new ones. Sexuality is not among the
    // things that looks are generated from, so the result of its call goes unused.
    if (FitTrait(*npc, &Person::Race, configuration->Requirements.Race, "Wrong race" + where))
        npc->SetAppearanceState(
            WorldGenerator::GenerateNpcAppearance(years, npc->Gender, npc->Race, FamilyRelationshipType::None,
                                                  PersonalRelationshipType::None, SpecialRelationshipTypeTag::None));
    FitTrait(*npc, &Person::Sexuality, configuration->Requirements.Sexuality, "Wrong sexuality" + where);
    return npc;
}

ecs::Entity AddGangster(const NpcCreation& town, const Gang& gang, int years) {
    auto npc = GenerateGangMemberData(gang, years, town.GetCurrentLocation());
    town.SetFiltersForNpc(*npc);
    town.SetupSympathy(*npc);
    return town.Add(town.Characters.First().At<CharacterComponent>().WorldId, npc, WorldGenerator::GenerateMoney(*npc));
}

void Enrol(ecs::Entity npc, const Gang& gang, int rank, const FloatRange& connectionsInPercent) {
    GangMemberComponent member{._rank = rank,
                               .GangId = gang.Id(),
                               .GangType = gang.Kind(),
                               .LastPromotionDate = WorldDateModule::CurrentDate()};
    if (const GangRankSettings* row = gang.RankRow(rank)) member._standing = row->StandingRange.GetRandom();
    // From percent to the 0 to 1 that Membership keeps: 25 becomes 0.25.
    member._policeConnections = connectionsInPercent.GetRandom() * 0.01f;
    member.IncomeBase = GangsCommonSettings::Get().IncomeBaseRange.GetRandom();
    // Put comes last, when the component is full: the roster's listener hears of the newcomer and
    // reads GangId.
    npc.Put(std::move(member));
}

void GenerateGangMemberEntity(const NpcCreation& town, const GenerateGangMemberRequest& request) {
    const Gang gang = Gang::Find(request.GangId);
    // The request holds an id, and the gang may be gone by the time it is served.
    if (!gang || town.Characters.Empty()) return;
    const auto years = static_cast<int>(GangsGenerationSettings::Of(gang.Kind()).GangMembersAgeRange.GetRandom());
    Enrol(AddGangster(town, gang, years), gang, request.Rank,
          GangsCommonSettings::Get().PoliceConnectionsRange(gang.Kind()));
}

void GenerateGangSquadCandidateEntity(const NpcCreation& town, const GenerateGangSquadCandidateRequest&) {
    const Membership me(town.Characters.First());
    if (!me) return;
    const auto& settings = SettingsProvider::Get<GangSquadRecruitMemberSettings>();
    ecs::Entity entity = AddGangster(town, me.Gang(), settings.RecruitAge.GetRandom());
    const float smarts = settings.RecruitSmarts.GetRandom();
    const float physical = settings.RecruitPhysical.GetRandom();
    const Npc& npc = *entity.At<NpcComponent>().Npc;
    // The drawn values are fractions, while the NPC gets them times 100. With smarts of 0.6 and an
    // addition of 0.1, Smarts is set to 60 and SetCunning gets 0.7.
    npc.Parameters->Get(ParameterType::Smarts)->Set(smarts * 100);
    npc.Skills->Get(SkillType::Physical)->Set(physical * 100);
    GangSquadCandidate candidate;
    candidate.Skills.SetCunning(smarts + settings.RecruitAdditionalParameterValue);
    candidate.Skills.SetStrength(physical + settings.RecruitAdditionalParameterValue);
    // Comes before Enrol, because the roster's filter leaves out candidates. The other way round
    // the newcomer would first pass for a member, and the gang would be noted for upkeep.
    entity.Put(candidate);
    Enrol(entity, me.Gang(), 0, {});
}

SERVE_NPC_REQUEST(GenerateGangMemberRequest, GenerateGangMemberEntity);
SERVE_NPC_REQUEST(GenerateGangSquadCandidateRequest, GenerateGangSquadCandidateEntity);

/// Keeps the roster of a gang whole. It looks at a gang only when somebody came, went or rose in it.
class GangConsistenceMaintainer : public ecs::System, public EventListener {
    using Consistence = GangsGenerationSettings::GangConsistence;
    using Members = std::vector<ecs::Entity>;

    ecs::Filter<ecs::Inc<GangMemberComponent>, ecs::Exc<GangSquadCandidate>> _members{this};
    // Watched too, because joining or leaving the squad changes who may be dropped.
    ecs::Filter<ecs::Inc<GangMemberComponent, GangSquadMemberComponent>> _squad{this};
    ecs::Filter<ecs::Inc<GangComponent>> _gangs{this};
    ecs::Filter<ecs::Inc<WorldLoaded>> _loaded{this};
    std::vector<ecs::ListenerToken> _listening;
    /// Not their ids: the next life may have a gang of the same name, and that one is to stay empty.
    std::vector<Gang> _gangsToMaintain;

public:
    void Init() override {
        auto came = [this](ecs::Entity member) {
            if (member.At<GangMemberComponent>().GangId.empty())
                return CommonUtils::SendHandledError("[OnGangMemberAdded] gandId == null");
            // Members put back while a world loads are no news, so loading alone starts no upkeep.
            if (_loaded.Empty()) NoteGangOf(member);
        };
        auto went = [this](ecs::Entity member) {
            // Only NPCs that leave are noted; the character's leaving starts no upkeep.
            if (member.Has<NpcComponent>()) NoteGangOf(member);
        };
        _listening.push_back(_members.Listen(came, went));
        _listening.push_back(_squad.Listen(came, went));
        EventSystem::Subscribe<GangMemberRankChanged>(this, &GangConsistenceMaintainer::OnRankChanged);
    }

    void Run() override {
        if (_gangsToMaintain.empty()) return;
        // A copy, as dropping members calls the listeners, and they may add to the list while it
        // is walked.
        for (const Gang& gang : std::vector(_gangsToMaintain)) {
            if (!gang) continue;
            const Consistence& wanted = GangsGenerationSettings::Of(gang.Kind()).GangMembersConsistence;
            RemoveRedundantMembers(gang, wanted);
            GenerateMembers(gang, wanted);
        }
        // Also wipes what the pass itself noted, so dropping members does not bring on another
        // pass.
        _gangsToMaintain.clear();
    }

private:
    void OnRankChanged(const std::shared_ptr<GangMemberRankChanged>& message) { Note(message->GangId); }
    void NoteGangOf(ecs::Entity person) {
        if (const auto* member = person.TryGet<GangMemberComponent>()) Note(member->GangId);
    }
    void Note(const std::string& gangId) {
        for (ecs::Entity entity : _gangs)
            if (Gang gang(entity); gang && gang.Id() == gangId && std::ranges::count(_gangsToMaintain, gang) == 0)
                _gangsToMaintain.push_back(gang);
    }

    static Members OfRanks(const Gang& gang, const std::vector<int>& ranks) {
        Members members = gang.Members();
        std::erase_if(members,
                      [&](ecs::Entity member) { return !std::ranges::count(ranks, Membership(member).Rank()); });
        return members;
    }
    /// The character and the squad always stay.
    static Members Dispensable(Members members) {
        std::erase_if(members, [](ecs::Entity member) {
            return !member.Has<NpcComponent>() || member.Has<GangSquadMemberComponent>();
        });
        return members;
    }
    static std::vector<int> FreeRanks(const Consistence& wanted) {
        std::vector<int> ranks;
        // The ranks that remain have no fixed number of holders. With 7 as the top and ranks 6 and
        // 7 required, 0 to 5 are left.
        for (int rank = 0; rank <= TopGangRank; ++rank) ranks.push_back(rank);
        for (const auto& row : wanted.RequiredMembersOfRankCount) std::erase(ranks, row.Rank);
        return ranks;
    }

    static void RemoveRedundantMembers(const Gang& gang, const Consistence& wanted) {
        // A count of zero or less drops nobody. Those dropped lose their place in the gang, while
        // their entity stays.
        auto drop = [](const Members& members, std::ptrdiff_t count) {
            for (ecs::Entity member : members)
                if (count-- > 0) member.Remove<GangMemberComponent>();
        };
        for (const auto& row : wanted.RequiredMembersOfRankCount) {
            const Members holders = OfRanks(gang, {row.Rank});
            // The surplus counts all holders, but only dispensable ones pay for it: with 1 wanted,
            // the character and two NPCs make a surplus of 2 and both NPCs go. If the character
            // and a squad member hold the rank, both stay.
            drop(Dispensable(holders), std::ssize(holders) - row.Count);
        }
        // Counted after the required ranks are trimmed. Just the free ranks give people up here,
        // so the required numbers hold; at 15 members and a maximum of 12, up to 3 go, drawn at
        // random.
        if (auto surplus = std::ssize(gang.Members()) - wanted.MembersTargetCount.Max; surplus > 0)
            drop(ShuffleExtension::Shuffle(Dispensable(OfRanks(gang, FreeRanks(wanted)))), surplus);
    }

    void GenerateMembers(const Gang& gang, const Consistence& wanted) {
        std::vector<int> ranks;
        for (const auto& row : wanted.RequiredMembersOfRankCount)
            for (auto held = std::ssize(OfRanks(gang, {row.Rank})); held < row.Count; ++held) ranks.push_back(row.Rank);
        const auto total = std::ssize(gang.Members());
        // Below the minimum or with a required rank open, the gang is filled to a random target,
        // and the required ones count towards it: 5 members, 2 required and a target of 10 leave 3
        // for free ranks. A target already met adds none.
        if (ranks.empty() && total >= wanted.MembersTargetCount.Min) return;
        for (int target = wanted.MembersTargetCount.GetRandom(); total + std::ssize(ranks) < target;)
            ranks.push_back(Extensions::GetRandomElement(FreeRanks(wanted)));
        for (int rank : ranks) Home().Post(GenerateGangMemberRequest{gang.Id(), rank});
    }
};
REGISTER_SYSTEM(GangConsistenceMaintainer);

} // namespace
