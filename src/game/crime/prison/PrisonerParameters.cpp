/*
 * Moves the character's authority and danger in response to what happens in and out of prison.
 * Authority is set afresh on entering a prison and then grows with murder charges and long years
 * served. Danger has two parts: a running one, changed by entries, fights and calm years, and a
 * constant one, recomputed from skills, diligence and martial arts when an event reports a change.
 * Both systems act on the character alone and read their numbers from the settings above them.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/sport/MartialSettings.h"
#include "game/core/EventSystem.h"
#include "game/crime/court/CourtComponents.h"
#include "game/crime/prison/Sentence.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/underworld/GangMember.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"
#include "game/social/Fight.h"

using namespace Components;

// Links a security level to the authority gained by arriving there. If a level had two rows, the
// first would be used.
struct SecurityLevelAuthorityClass {
    FIELDS(SecurityLevelAuthorityClass, SecurityLevel, AddAuthorityValue)
    ::SecurityLevel SecurityLevel{};
    Range AddAuthorityValue;
};

struct AuthorityChangingSettings : Settings::Base {
    FIELDS(AuthorityChangingSettings, _securityLevelAuthority, _authorityYearsInPrisonOffset, _authorityRewardFrequency,
           _authorityEscapeeBonus, _authorityGangMemberBonus, _authorityReward, _visitAuthorityReward,
           _murderAuthorityReward, _murderTypes)
    std::vector<SecurityLevelAuthorityClass> _securityLevelAuthority{
        {SecurityLevel::Minimum, {0, 5}}, {SecurityLevel::Medium, {5, 15}}, {SecurityLevel::Maximum, {15, 30}}};
    // The first counts years without reward, the second spaces the rewards after it; the reward is
    // not given at the offset itself.
    int _authorityYearsInPrisonOffset = 15, _authorityRewardFrequency = 10;
    float _authorityEscapeeBonus = 20, _authorityGangMemberBonus = 20;
    // Can turn out as 0, so a due year does not promise a gain.
    Range _authorityReward{0, 5};
    Range _visitAuthorityReward{3, 5}; ///< for who has been inside before
    Range _murderAuthorityReward{3, 5};
    // Compared with the crime in the indictment, not with the one the character is serving time
    // for.
    std::vector<CrimeType> _murderTypes{CrimeType::Murder, CrimeType::PrisonMurder, CrimeType::Hitman};
};
REGISTER_SETTINGS(AuthorityChangingSettings);

struct DangerousChangingSettings : Settings::Base {
    FIELDS(DangerousChangingSettings, _physicalValueOffset, _dangerousParameterPhysicalCaf, _diligenceValueOffset,
           _dangerousParameterDiligenceCaf, _martialRankOffset, _dangerousIncForOneMartialRank,
           _dangerousIncForLastMartialRank, _dangerousEscapeeBonus, _dangerousGangMemberBonus, _noCrimeDangerouseDec,
           _anyFightDangerousInc)
    // What lies above an offset counts, divided by its coefficient.
    int _physicalValueOffset = 30;
    // A physical skill of 80 gives (80 - 30) / 2.5 = 20 points. Must not be 0.
    float _dangerousParameterPhysicalCaf = 2.5f;
    int _diligenceValueOffset = 30;
    // Negative, so that diligence lowers the danger: 70 gives (70 - 30) / -2 = -20 points. Must
    // not be 0 either.
    float _dangerousParameterDiligenceCaf = -2;
    // Counted for each style. Level 4 gives (4 - 1) * 5 = 15, and if 4 is also the highest level,
    // 10 more.
    float _martialRankOffset = 1, _dangerousIncForOneMartialRank = 5, _dangerousIncForLastMartialRank = 10;
    // Added at each entry into a prison, to the running part.
    float _dangerousEscapeeBonus = 5, _dangerousGangMemberBonus = 20;
    int _noCrimeDangerouseDec = 5; ///< after two calm years
    // Drawn anew for each finished fight.
    Range _anyFightDangerousInc{1, 3};
};
REGISTER_SETTINGS(DangerousChangingSettings);

namespace {

// The two add up: an escapee who is also a gang member brings 20 + 20 to authority and 5 + 20 to
// danger.
float EntryBonus(ecs::Entity prisoner, float ofEscapee, float ofGangMember) {
    return (prisoner.Has<EscapeeComponent>() ? ofEscapee : 0) +
           (prisoner.Has<GangMemberComponent>() ? ofGangMember : 0);
}

/// The other inmates bring their standing with them; only the character's is made at the gate.
class AuthorityParameterChanging : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _moved{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<Indicted>> _indictments{this};

    static const AuthorityChangingSettings& S() { return SettingsProvider::Get<AuthorityChangingSettings>(); }
    // The entity must carry a character; the filters used here see to that.
    static Parameter& Authority(ecs::Entity entity) {
        return *CharacterOn(entity).Parameters->Get(ParameterType::Authority);
    }

public:
    void Run() override {
        // Set replaces whatever authority there was, also on a transfer from one prison to
        // another. It comes before the rewards below, which would otherwise be wiped out in the
        // same run.
        for (ecs::Entity entity : _moved)
            if (const Prison* prison = PrisonOf(CharacterOn(entity))) Authority(entity).Set(AtTheGate(entity, *prison));
        // The reward follows the charge and does not ask whether the character is in prison at the
        // time. Each matching indictment draws its own amount.
        for (ecs::Entity indictment : _indictments)
            for (ecs::Entity entity : _characters)
                if (const auto& indicted = indictment.At<Indicted>();
                    indicted.DefendantId == CharacterOn(entity).Id &&
                    std::ranges::count(S()._murderTypes, indicted.CrimeType))
                    Authority(entity).Inc(static_cast<float>(S()._murderAuthorityReward.GetRandom()));
        // The rest is yearly: without this return a due year would be rewarded in every run.
        if (_years.Empty()) return;
        // Casting to AdultPrison leaves out other prisons, and also characters at liberty, for
        // whom PrisonOf gives null.
        for (ecs::Entity entity : _characters)
            if (auto* prison = dynamic_cast<const AdultPrison*>(PrisonOf(CharacterOn(entity)));
                prison && IsDue(*prison))
                Authority(entity).Inc(static_cast<float>(S()._authorityReward.GetRandom()));
    }

private:
    // An escapee outside any gang who enters a maximum security prison with an earlier term on
    // record gets 20, plus 15 to 30, plus 3 to 5. In a prison that is not for adults only the
    // entry bonus counts.
    static float AtTheGate(ecs::Entity entity, const Prison& prison) {
        float value = EntryBonus(entity, S()._authorityEscapeeBonus, S()._authorityGangMemberBonus);
        auto* adult = dynamic_cast<const AdultPrison*>(&prison);
        if (!adult) return value;
        const auto& rows = S()._securityLevelAuthority;
        // A level missing from the settings adds nothing.
        if (auto row = std::ranges::find(rows, adult->SecurityLevel(), &SecurityLevelAuthorityClass::SecurityLevel);
            row != rows.end())
            value += static_cast<float>(row->AddAuthorityValue.GetRandom());
        if (!CharacterOn(entity).PrisonHistory.Records().empty())
            value += static_cast<float>(S()._visitAuthorityReward.GetRandom());
        return value;
    }
    // With an offset of 15 and a frequency of 10, the years 25, 35, 45 and so on are due. The
    // frequency is tested before the remainder is taken, as a 0 there would divide by zero.
    static bool IsDue(const Prison& prison) {
        int years = prison.TimeServed().TotalYears() - S()._authorityYearsInPrisonOffset;
        return years > 0 && S()._authorityRewardFrequency != 0 && years % S()._authorityRewardFrequency == 0;
    }
};
REGISTER_SYSTEM(AuthorityParameterChanging);

// The running part changes through Inc and Dec, the constant part only through Reckon, so that
// recomputing abilities does not erase what fights and entries have added.
class DangerousParameterChanging : public ecs::System, public EventListener {
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _moved{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<FightFinishEvent>> _fights{this};
    ecs::Service<Tracker> _tracker{this};

    static const DangerousChangingSettings& S() { return SettingsProvider::Get<DangerousChangingSettings>(); }
    static DoubleParameter& Danger(ecs::Entity entity) {
        return *CharacterOn(entity).Parameters->GetDouble(ParameterType::Dangerous);
    }

public:
    // The constant part is kept current by these three events alone. Anything new that Reckon
    // takes into account needs a subscription here, or the value goes stale.
    void Init() override {
        EventSystem::Subscribe<Character_ParamValueChanged>(this, &DangerousParameterChanging::OnParameter);
        EventSystem::Subscribe<Character_SkillValueChanged>(this, &DangerousParameterChanging::OnSkill);
        EventSystem::Subscribe<MartialArtVisited>(this, &DangerousParameterChanging::Reckon);
    }

    void Run() override {
        constexpr int CalmYears = 2;
        // Unlike authority, danger is raised and not replaced, so what was earned outside comes
        // along and a repeated entry adds the bonus again.
        for (ecs::Entity entity : _moved)
            if (CharacterOn(entity).IsPrisoner())
                Danger(entity).Inc(EntryBonus(entity, S()._dangerousEscapeeBonus, S()._dangerousGangMemberBonus));
        for (ecs::Entity entity : _characters) {
            // Checked only when the year turns, and measured from the parameter's own last change.
            // It holds outside prison as well.
            if (!_years.Empty() &&
                (WorldDateModule::CurrentDate() - Danger(entity).LastChange).TotalYears() >= CalmYears)
                Danger(entity).Dec(static_cast<float>(S()._noCrimeDangerouseDec));
            // Only the number of events matters; who fought or won is not looked at.
            for ([[maybe_unused]] ecs::Entity fight : _fights)
                Danger(entity).Inc(static_cast<float>(S()._anyFightDangerousInc.GetRandom()));
        }
    }

private:
    // Other parameters are filtered out because Reckon does not read them.
    void OnParameter(const Character_ParamValueChanged& change) {
        if (change.ParameterType == ParameterType::Diligence) Reckon();
    }
    void OnSkill(const Character_SkillValueChanged& change) {
        if (change.SkillType == SkillType::Physical) Reckon();
    }

    /// The part that comes from what somebody can do, less what good conduct takes off it.
    void Reckon() {
        // Values below an offset count as 0, so a weak body does not lower the danger and poor
        // diligence does not raise it.
        auto above = [](float value, auto offset) { return std::max(0.f, value - static_cast<float>(offset)); };
        for (ecs::Entity entity : _characters) {
            const Character& me = CharacterOn(entity);
            float physical = me.Skills->Get(SkillType::Physical)->Value();
            float diligence = me.Parameters->Get(ParameterType::Diligence)->Value();
            // Physical 80 and diligence 70 give 20 - 20 = 0. Diligence 100 with nothing to set
            // against it gives -35, so the constant part can be negative.
            float constant = above(physical, S()._physicalValueOffset) / S()._dangerousParameterPhysicalCaf +
                             above(diligence, S()._diligenceValueOffset) / S()._dangerousParameterDiligenceCaf;
            // The styles add up, so several arts learned a little can weigh as much as one
            // mastered.
            for (const auto& style : SettingsProvider::Get<MartialSettings>()._martialsCategorySettings) {
                float level = style.GetCurrentLevel(*_tracker);
                constant += above(level, S()._martialRankOffset) * S()._dangerousIncForOneMartialRank;
                if (level >= static_cast<float>(style._maxLevel)) constant += S()._dangerousIncForLastMartialRank;
            }
            // Replaces the former constant part, which lets Reckon run any number of times without
            // piling up.
            Danger(entity).SetConstantValue(constant);
        }
    }
};
REGISTER_SYSTEM(DangerousParameterChanging);

} // namespace
