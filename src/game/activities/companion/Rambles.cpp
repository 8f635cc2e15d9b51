/*
 * Runs the free outdoor trips, a hike or a ride by hitchhiking, from the question to the return
 * home. Ramble holds the whole flow: it asks for one option and a companion, may tell a story,
 * then pays out rewards and shows the result. The two classes at the end supply only their
 * settings, text keys and the character's own rewards, through Now and RewardMe. The character and
 * a human companion each get an enjoyment of their own, from their own abilities and a roll of
 * chance, and it drives their rewards and the companion's reaction.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/companion/Outing.h"
#include "game/activities/companion/TripSettings.h"
#include "game/core/Chance.h"
#include "game/model/animals/Dog.h"
#include "game/model/person/PersonEvents.h"
#include "game/social/RelationComponents.h"
#include "game/stories/StoryRequests.h"

using namespace Components;

namespace {

/// Out of doors for nothing, with one thing to choose besides the company.
template<class Option> class Ramble : public Outing {
protected:
    // What sets one trip apart from another, put together anew at each call of Now. It refers to
    // the settings and reward rows without copying them, so they must outlive it.
    struct Terms {
        const RambleSettings& Settings;
        const RewardRows &NpcRelationship, &NpcHappiness;
        Rewards::Draw Draw;
        ActionReferenceType Theme;
        CommunicationType Communication;
        const char *OptionTitle, *OptionNames, *DogBar; ///< keys
    };

    using Outing::Outing;
    virtual Terms Now() const = 0;
    /// For an enjoyment from 0 to 100.
    virtual void RewardMe(Visit& visit, float enjoyment, float share) const = 0;
    virtual std::string ResultHeader(Visit& visit) const { return visit.Header(); }
    /// Empty for "his" or "her" enjoyment.
    virtual std::string NpcBarTitle(Visit&, const Npc&) const { return {}; }

    std::string OptionName(Visit& visit, Option option) const {
        // The text key is the prefix followed by the name of the enum value, so renaming a value
        // changes the key that is looked up.
        return visit.Text(Now().OptionNames + reflect::NameOf(option));
    }

private:
    // The companion is tested while the steps are being built, before Plan has asked, so somebody
    // picked in the popup does not count for the story. React must stay behind ComeBack, which
    // keeps the reaction that it plays.
    Steps Flow(Visit& visit) override {
        // Only whose screen was open, or who asked, has a part in the story.
        Steps steps{Ask(&Ramble::Plan), Story(visit.Id(), Now().Theme, bool(visit.Companion)),
                    Result(&Ramble::ComeBack), &Companions::React, &Companions::BringDogHome};
        // Goes to the front, so that a visit over the limit ends before anything is asked. Invited
        // visits skip this step, yet ComeBack tracks them too, so they use up the limit for later
        // ones.
        if (!visit.Invited) steps.insert(steps.begin(), Limit(Now().Settings._countPerIteration));
        return steps;
    }

    DefaultPopup Plan(Visit& visit) {
        DefaultPopup popup{.ContentText = visit.Text("text"),
                           .ActionsSettings = {visit.CancelButton(), visit.ChoiceButton("btn")}};
        // Set before Offer is called, which puts the companions in front; assigning afterwards
        // would wipe them out.
        popup.DropdownSettings = {DropdownOf(visit.Text(Now().OptionTitle), reflect::ValuesOf<Option>(),
                                             [&](Option option) { return OptionName(visit, option); })};
        Companions::Offer(visit, popup,
                          {.Title = "companion", .RelationshipMin = Now().Settings._relationshipMin, .Dogs = true});
        return popup;
    }

    ResultPopup ComeBack(Visit& visit) {
        float enjoyment = Enjoyment(visit.Me());
        // The share is read before this visit is tracked, so the first of the day is rewarded in
        // full. Tracking first would give it 3/4 with a limit of four. Enjoyment runs from 0 to 1,
        // while the reward rows are asked on a scale to 100.
        RewardMe(visit, enjoyment * 100, Visits::Fading(visit.Id(), Now().Settings._countPerIteration));
        Visits::Track(visit.Id());
        ResultPopup result{.HeaderText = ResultHeader(visit),
                           .InfoBarSettings = {visit.EnjoymentBar(enjoyment)},
                           .HapticType = HapticPattern::Success};
        // The companion is a person, a living dog or nobody, and each case fills in its own text
        // and diary entry. Only the first two add a second bar.
        if (auto npc = visit.CompanionNpc()) {
            WithNpc(visit, *npc, result);
        } else if (auto dog = Companions::DogOf(visit)) {
            result.ContentText = visit.Text("result_dog", {dog->Name});
            auto change = static_cast<float>(Now().Settings._dogHappinessReward.GetRandom());
            result.AddStatusBar(visit.GainBar(Now().DogBar, Companions::Of(*dog, ParameterType::Happiness), change));
            visit.Diary("agelog/with_dog", {dog->Name});
        } else {
            result.ContentText = visit.Text("result_alone");
            visit.Diary("agelog/alone");
        }
        return result;
    }

    void WithNpc(Visit& visit, const Npc& npc, ResultPopup& result) const {
        Terms terms = Now();
        // Worked out from the companion's own abilities with a fresh roll, so it can differ widely
        // from the character's. Unlike the character's rewards, the companion's are not reduced by
        // earlier visits of the day.
        float enjoyment = Enjoyment(npc);
        Companions::Of(npc, ParameterType::Relationship)
            .Inc(Rewards::For(terms.NpcRelationship, enjoyment * 100, terms.Draw));
        Companions::Of(npc, ParameterType::Happiness)
            .Inc(Rewards::For(terms.NpcHappiness, enjoyment * 100, terms.Draw));
        result.ContentText = visit.Text("result_npc", {Companions::NameOf(npc)});
        Companions::ShowEnjoyment(visit, result, enjoyment, NpcBarTitle(visit, npc));
        visit.Diary("agelog/with_npc", {Companions::NameOf(npc), OptionName(visit, visit.Chosen<Option>())});
        // Away from the person's screen the trip ends with the popup and the diary. The bubble and
        // the finished communication are only for a visit that began there or in its list.
        if (!Companions::IsOnTheirScreen()) return;
        // Made from the same enjoyment as the face in the popup, so words and face agree. Positive
        // becomes the key babble/positive.
        ReactionType reaction = CooperativeActivitiesSettings::GetReactionTypeByEnjoyment(enjoyment);
        Companions::Say(visit, "babble/" + text::LowerFirst(reflect::NameOf(reaction)));
        visit.World.Post(CommunicationFinished{
            terms.Communication, {visit.Companion}, std::make_shared<CommunicationResultTrigger>()});
    }

    // The mean of endurance, smarts and a roll from 0.4 to 1: with 0.5, 0.8 and a roll of 0.8 it
    // is 2.1 / 3 = 0.7. With both abilities at 0 it reaches about 0.33 at most; with both at 1 it
    // is at least 0.8, which is always a Positive reaction.
    static float Enjoyment(const Person& person) {
        return (Companions::Of(person, ParameterType::Endurance).NormalizedValue() +
                Companions::Of(person, ParameterType::Smarts).NormalizedValue() + Chance().Real(0.4f, 1)) /
               3;
    }
};

class Hike : public Ramble<HikePlace> {
public:
    Hike() : Ramble(Type::Hike) {}

private:
    static const HikeSettings& S() { return ActivitiesSettings::Get<HikeSettings>(); }

    Terms Now() const override {
        // The values follow the order of the fields in Terms. The two reward rows have the same
        // type, as do the three keys, so swapping them would still compile.
        return {S(),
                S()._relationshipRewards,
                S()._happinessRewards,
                Rewards::Draw::BelowMax,
                ActionReferenceType::Hike,
                CommunicationType::Hike,
                "place",
                "hike_place/",
                "dogs_happiness"};
    }
    // Only happiness depends on the enjoyment, and it is drawn from the same rows as the
    // companion's. Health and physical skill are drawn without it, but the share reduces all
    // three.
    void RewardMe(Visit& visit, float enjoyment, float share) const override {
        visit.My(ParameterType::Health).Inc(share * Rewards::Real(S()._healthReward));
        visit.My(ParameterType::Happiness).Inc(share * Rewards::For(S()._happinessRewards, enjoyment, Now().Draw));
        visit.My(SkillType::Physical).Inc(share * Rewards::Real(S()._physicalReward));
    }
    std::string ResultHeader(Visit& visit) const override {
        return visit.Text("result_title/" + reflect::NameOf(visit.Chosen<HikePlace>()));
    }
    // The wording is fitted to the person first and capitalized last, because the word filled in
    // may be the one that begins the title.
    std::string NpcBarTitle(Visit& visit, const Npc& npc) const override {
        return Extensions::Capitalize(TextEnriching::EnrichText(visit.Text("pron_enjoyment"), npc));
    }
};
REGISTER_SYSTEM(Hike);

class Hitchhiking : public Ramble<HitchhikingTime> {
public:
    Hitchhiking() : Ramble(Type::Hitchhiking) {}

private:
    static const HitchhikingSettings& S() { return ActivitiesSettings::Get<HitchhikingSettings>(); }

    Terms Now() const override {
        // Unlike the hike, the companion's happiness has rows of its own here, apart from the
        // character's.
        return {S(),
                S()._relationshipNpcRewards,
                S()._happinessNpcRewards,
                Rewards::Draw::WithMax,
                ActionReferenceType::Hitchhiking,
                CommunicationType::Hitchhiking,
                "time",
                "hitchhiking_time/",
                "dog_happiness"};
    }
    void RewardMe(Visit& visit, float enjoyment, float share) const override {
        // The abs makes the sign in the settings irrelevant: a drawn -6 at a share of 0.5 lowers
        // stress by 3, where a bare Dec would be handed -3.
        visit.My(ParameterType::Stress)
            .Dec(share * std::abs(Rewards::For(S()._stressCharacterReduce, enjoyment, Now().Draw)));
        visit.My(ParameterType::Happiness)
            .Inc(share * std::abs(Rewards::For(S()._happinessCharacterRewards, enjoyment, Now().Draw)));
    }
};
REGISTER_SYSTEM(Hitchhiking);

} // namespace
