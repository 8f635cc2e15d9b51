/*
 * Lets the player ask the boss for a promotion or for a pay rise, with one set of templates
 * serving both wishes. A BossWish holds what differs: keys, settings, bonus and a function for the
 * circumstances. AskBoss is the button, open once a year to somebody the boss likes well enough,
 * and it starts the conversation that NpcCommunicationAskBoss runs. There a score is made of work,
 * skills, looks, smarts and luck and held against two bounds. The verdict becomes a component on
 * the character's entity, which the rules of work take up from there.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/jobs/Employers.h"
#include "game/career/jobs/JobPositionFactory.h"
#include "game/career/jobs/Salary.h"
#include "game/core/AnalyticsManager.h"
#include "game/core/Chance.h"
#include "game/core/ContentCheck.h"
#include "game/model/occupation/Productivity.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEvents.h"

#include <cmath>

using namespace Components;

// The names themselves are sent as the "Result" of the analytics event, so renaming one changes
// what is reported.
ENUM(BossActivityResult, None, Success, Unsuccess, Fired)

namespace {

struct AskBossSettings : Settings::Base {
    FIELDS(AskBossSettings, ValuesForAccess, MinRelationship, Min, Max, ReactionsAnimPool)
    float ValuesForAccess = 100; ///< sympathy and relationship together must be above it
    // A floor of its own, so that sympathy cannot make up for a poor relationship: 30 with a
    // sympathy of 90 makes 120, above 100, and still fails.
    float MinRelationship = 35;
    // Both comparisons are strict: a score of exactly 150 or exactly 300 is a plain no, without a
    // dismissal.
    float Min = 150, Max = 300; ///< a score below them costs the job, one above them gets a yes
    ReactionPool ReactionsAnimPool{"warm"};
};
// Adds no field; it is a type of its own so that promotions and rises can be given different
// values.
struct AskPromotionSettings : AskBossSettings {};
struct AskRiseSettings : AskBossSettings {
    /// Who has no skill to point to is refused for ever.
    void Check(ContentFaults& faults) const {
        for (const auto& position : SettingsProvider::Get<PositionsSettings>().Configurations)
            faults.Require(!position->_skillRequirements.Requirements.empty(), "positions",
                           position->Id + " asks for no skill");
    }
};
REGISTER_SETTINGS(AskPromotionSettings);
REGISTER_SETTINGS(AskRiseSettings);
// Registered for the rise alone: the check reads the positions, which both wishes share, so a
// second one would only repeat the faults.
REGISTER_CONTENT_CHECK(AskRiseSettings);

/// What can be asked of a boss.
struct BossWish {
    NavigationElementType Entry;
    // Ends in an underscore because suffixes are simply appended: "title" makes
    // "activity_boss_pay_rise_from_boss_title".
    const char* KeyPrefix;
    // A function instead of a reference, because the wishes are constants and the settings can
    // only be fetched at run time.
    const AskBossSettings& (*Values)();
    float BonusForGoodWork;
    /// What else speaks for or against it.
    float (*Circumstances)(const SimpleWorkService&, const OrganizationStatusComponent&);
    /// A promotion leads away from the boss, who will be another one.
    bool IsPromotion;

    std::string Text(const char* suffix) const { return CommonText(std::string(KeyPrefix) + suffix); }
};

// Returns the common base, so that both settings types fit the one pointer type in BossWish.
template<class Values> const AskBossSettings& BossValues() { return SettingsProvider::Get<Values>(); }

// The higher the position in its chain, the harder the next step: the first rung costs nothing,
// the third 100 points. A position that is not in the chain counts as one past the last, so in a
// chain of four it costs 200.
float ByRung(const SimpleWorkService& job, const OrganizationStatusComponent&) {
    const auto& rungs = SettingsProvider::Get<PositionsSettings>().GetChain(*job.PositionConfiguration).Positions;
    auto rung = std::ranges::find(rungs, job.PositionConfiguration->Id, &PositionRef::Name);
    return -50.f * static_cast<float>(rung - rungs.begin());
}

// Only the place within the current hundred of wealth counts, and the hundred itself is its top:
// 100 gives 99 and so +50, while 101 gives 0 and so -100. In between, 161 gives 60 and 181 gives
// 80, and both leave the score alone.
float ByTheBooks(const SimpleWorkService&, const OrganizationStatusComponent& employer) {
    float withinLevel = std::fmod(employer.CurrentWealth - 1, 100.f);
    return withinLevel < 60 ? -100.f : withinLevel > 80 ? 50.f : 0.f;
}

// Has to stay at namespace scope: the templates below take it by reference, which needs an object
// with static storage.
constexpr BossWish PromotionWish{NavigationElementType::AskPromotion,
                                 "activity_boss_position_rise_from_boss_",
                                 BossValues<AskPromotionSettings>,
                                 50,
                                 ByRung,
                                 true};
constexpr BossWish RiseWish{NavigationElementType::AskRise,
                            "activity_boss_pay_rise_from_boss_",
                            BossValues<AskRiseSettings>,
                            100,
                            ByTheBooks,
                            false};

template<const BossWish& Wish> class AskBoss : public CommunicationNavigationBase {
public:
    AskBoss() : CommunicationNavigationBase(Wish.Entry) {}

private:
    // The sum has to be above its bound, while the relationship may equal its own. Without a boss
    // on the screen the answer is no.
    bool IsLiked() const {
        auto boss = CurrentNpc();
        if (!boss) return false;
        float relationship = boss->Parameters->Get(ParameterType::Relationship)->Value();
        return relationship + boss->Parameters->Get(ParameterType::Sympathy)->Value() > Wish.Values().ValuesForAccess &&
               relationship >= Wish.Values().MinRelationship;
    }
    bool CommunicationIsEnable() override { return IsLiked() && CountThisYear() < 1; }
    bool CommunicationOnClick() override { return Start(); }
    void ChangeButtonData(NavigationButtonData& data) override {
        data.Title = Wish.Text("title");
        // The year is tested first, so a boss who was already asked gives that reason even when he
        // has stopped liking the player.
        if (CountThisYear() > 0)
            data.Description = CommonText("activity_boss_asked_already");
        else
            data.Description = IsLiked() ? Wish.Text("description") : CommonText("activity_boss_not_liked");
    }
};
REGISTER_SYSTEM_AS(AskBoss<PromotionWish>, "AskPromotion");
REGISTER_SYSTEM_AS(AskBoss<RiseWish>, "AskRise");

/// Yes, no, or the door. A yes and the door are carried out by the rules of work.
template<const BossWish& Wish> class NpcCommunicationAskBoss : public NpcCommunicationSystem {
    Filter<OrganizationComponent, OrganizationStatusComponent> _employers{this};

public:
    NpcCommunicationAskBoss()
        : NpcCommunicationSystem(CommunicationUtils::ConvertNavigationTypeToCommunication(Wish.Entry)) {}

private:
    void InitCommunication(Step& step) override {
        if (Wish.IsPromotion) HapticProvider::Haptic(HapticPattern::MediumImpact);
        // Knocking is the only answer besides Cancel, which is why ContinueCommunication leaves
        // its number unnamed.
        Ask(step, Wish.Text("title"), Wish.Text("description"),
            {{Cancel, CommonText("cancel")}, {0, CommonText("activity_boss_knock")}});
    }

    void ContinueCommunication(Step& step, int) override {
        // Taken once and kept, since the score contains a random draw and a second call could
        // decide otherwise.
        const ReactionType answer = ProcessCommunication(*step.Character);
        const bool granted = answer == ReactionType::Positive;
        auto told = [&](const char* suffix) { return step.Tell(std::string(Wish.KeyPrefix) + suffix); };
        CommunicationResult result{.Reaction = answer,
                                   .ReactionPool = Wish.Values().ReactionsAnimPool,
                                   .AdditionalTracks = {TrackedSuccess(granted), {TrackPairKey::Reaction, answer}},
                                   .Destroy = granted,
                                   .HapticType = granted ? HapticPattern::MediumImpact : HapticPattern::HeavyImpact};
        // Stays as it is for both kinds of yes; only the two refusals overwrite it.
        auto outcome = BossActivityResult::Success;
        if (answer == ReactionType::Neutral) {
            outcome = BossActivityResult::Unsuccess;
            result.DiaryEntry = told("content_unsuccessful_agelog");
            result.Bubble = told("content_unsuccessful_bubble");
            Show(step, Wish.Text("title"), told("content_unsuccessful"));
        } else if (answer == ReactionType::Negative) {
            outcome = BossActivityResult::Fired;
            // Written straight to the diary instead of into the result, because the result is
            // dropped when asking for a promotion ends in a dismissal.
            step.Character->AgeLog.AddRecord(Wish.Text("content_fired_agelog"));
            step.CharacterEntity.Put(BossDismissalRequest{Wish.Text("content_fired")});
            Home().Post(NavigationHome{});
        } else if (Wish.IsPromotion) {
            step.CharacterEntity.Put(BossPromotionComponent{});
            Home().Post(NavigationHome{});
        } else {
            // Unlike a promotion, a rise does not lead home: the boss stays the same, and the
            // conversation is finished below.
            step.CharacterEntity.Put(BossPayRiseComponent{});
        }
        // Asking for a rise finishes in all three cases, asking for a promotion only after a plain
        // no. The event below is sent either way.
        if (!Wish.IsPromotion || answer == ReactionType::Neutral) Finish(step, std::move(result));
        AnalyticsManager::Instance().SendCustomEvent(GameEvents::UseBossActivities,
                                                     {{"Result", reflect::NameOf(outcome)}});
    }

    ReactionType ProcessCommunication(const Character& character) const {
        // Anything but a job, or no occupation at all, gives null here; that and an employer who
        // cannot be found end in a harmless no.
        auto* job = dynamic_cast<const SimpleWorkService*>(character.CurrentOccupation.get());
        ecs::Entity employer = job ? FindOrganization(_employers, job->Organization->Id) : ecs::Entity();
        if (!employer) return ReactionType::Neutral;
        const auto& status = employer.At<OrganizationStatusComponent>();

        float productivity = job->Productivity->Value();
        // From 30 to 70, both included, productivity neither helps nor harms.
        float score = productivity < 30 ? -100 : productivity > 70 ? Wish.BonusForGoodWork : 0;
        // For a rise, productivity 80 brings 100; with professionalism 60, a draw of 50, smarts 50
        // and looks 40 that makes 300. Good books add 50, and 350 is a yes; middling books add
        // nothing, and exactly 300 is still a no.
        score += job->PositionConfiguration->AverageProfessionalism(character) + Chance().Real(0, 100) +
                 character.Parameters->Get(ParameterType::Smarts)->Value() +
                 character.Parameters->Get(ParameterType::Looks)->Value() + Wish.Circumstances(*job, status);
        // A position without skills makes it no number, which is neither below nor above anything.
        if (score < Wish.Values().Min) return ReactionType::Negative;
        // Looked at only after the dismissal, so asking for what cannot be given may still cost
        // the job, while the best score then gets no more than a plain no.
        bool possible = Wish.IsPromotion ? JobPositionFactory::NextPositionOfCharacter(*job, &status) != nullptr
                                         : Employers::CanRaiseSalaries(status);
        return score > Wish.Values().Max && possible ? ReactionType::Positive : ReactionType::Neutral;
    }
};
REGISTER_SYSTEM_AS(NpcCommunicationAskBoss<PromotionWish>, "NpcCommunicationAskPromotion");
REGISTER_SYSTEM_AS(NpcCommunicationAskBoss<RiseWish>, "NpcCommunicationAskRise");

} // namespace
