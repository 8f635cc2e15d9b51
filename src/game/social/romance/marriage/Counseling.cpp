/*
 * Sends the player and a spouse to marriage counseling and works out whether it helps. Flow runs
 * an offer, a payment and then Decide, which first draws whether the spouse refuses and then
 * whether the meeting succeeds. Paying alone makes a refusal less likely than splitting the price.
 * The outcomes write to the diary, and success and quarrels also move the relationship.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/life/people/NpcScreenController.h"
#include "game/social/communication/Speech.h"
#include "game/social/romance/Feelings.h"
#include "game/ui/popups/ResultPopupView.h"

using namespace Components;

namespace {

struct chanceRelationship {
    // A row says: while the relationship lies in this range, a meeting helps with this chance.
    FIELDS(chanceRelationship, RelationshipRange, Chance)
    FloatRange RelationshipRange;
    float Chance = 0;
};

/// Chances are in percent.
struct CounselingSettings : Settings::Base {
    FIELDS(CounselingSettings, _selfPayChance, _halfPayChance, _refuseChance, _chanceRelationships,
           _successfulRelationship, _successfulStress, _successfulHappiness, _refuseHim, _noRefuseHim, _costRange,
           _text)
    float _selfPayChance = 15, _halfPayChance = 35; ///< that the spouse does not come
    float _refuseChance = 40;                       ///< up to this relationship a refusal becomes a quarrel
    /// That a meeting helps; the first row that fits holds.
    std::vector<chanceRelationship> _chanceRelationships{{{0, 30}, 35}, {{30, 60}, 60}, {{60, 100}, 80}};
    // Points for a meeting that helped: relationship and happiness rise, stress falls.
    FloatRange _successfulRelationship{5, 12}, _successfulStress{3, 8}, _successfulHappiness{3, 8};
    FloatRange _refuseHim{8, 15}, _noRefuseHim{1, 4}; ///< what a quarrel costs: after an insult, after an apology
    FloatRange _costRange{200, 600};
    LocalizedText _text{"social/romance/Counseling"};
};
REGISTER_SETTINGS(CounselingSettings);

/// On the screen of a spouse.
class Counseling : public Activity {
public:
    Counseling() : Activity(Type::Counseling) {}

    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    bool CanDisplay(Type) override {
        // The screen may show something that is no NPC, so the component is tested before the tie
        // is read.
        const auto* npc = NpcInChain().TryGet<NpcComponent>();
        return npc && npc->Npc->PersonalRelationship() == PersonalRelationshipType::Partner;
    }

private:
    static const CounselingSettings& Values() { return SettingsProvider::Get<CounselingSettings>(); }

    ActivityAbout About(Type) const override {
        return {.Words = Values()._text,
                .Header = "counseling_title",
                .Title = "counseling_title",
                .Description = "counseling_description",
                .ForAdults = true,
                .NeedsCompanion = true};
    }

    // Decide stands after the payment, so whether the spouse comes at all is drawn only once the
    // price has been dealt with.
    Steps Flow(Visit&) override {
        return {Ask(Offer), Pay({.NoMoney = {"not_enough_money", {}, HapticPattern::Selection}, .StaysSpent = true}),
                Decide};
    }

    // Every text gets the spouse's status and full name as arguments, in this order. The companion
    // is dereferenced without a test, so this needs a visit that has one.
    static std::string Words(const Visit& visit, const std::string& key) {
        const Npc& spouse = *visit.CompanionNpc();
        return Speech(visit.Me(), spouse)
            .Tell(Values()._text, key, {spouse.RelationshipStatus(), spouse.GetFullName()});
    }

    /// The spouse says something, and the diary keeps it.
    static void Note(const Visit& visit, const std::string& bubble, const std::string& key) {
        // An empty bubble means that the spouse stays silent; the diary entry is written all the
        // same, from the key with "_agelog" added.
        if (!bubble.empty()) EventSystem::Send(BubbleTextComponent{Words(visit, "counseling/" + bubble)});
        visit.Me().AgeLog.AddRecord(Words(visit, key + "_agelog"));
    }

    static DefaultPopup Offer(Visit& visit) {
        // Drawn once, so that the price line and the half share agree: 400 in the line means 200
        // on the second button.
        const float price = Values()._costRange.GetRandom();
        return {.ContentText = Words(visit, "counseling_start_popup"),
                .ActionsSettings = {visit.Button("counseling_button_self"),
                                    visit.Button("counseling_button_half", {Costs(price / 2)})},
                .InfoPriceSettings = {visit.PriceLine("cost", price)}};
    }

    // Pressed is the place of the button in Offer, so 0 means paying alone; reordering the buttons
    // there would swap the chances. At a relationship of 45, paying alone brings the spouse in 85
    // of 100 cases and the second row helps in 60 of 100, about 51 percent in all. With the price
    // split it is 65 times 60, or 39 percent.
    static Steps Decide(Visit& visit) {
        const float relationship = Feelings::Relationship(*visit.CompanionNpc()).Value();
        if (Chance().Real(0, 100) < (visit.Pressed == 0 ? Values()._selfPayChance : Values()._halfPayChance))
            return {relationship <= Values()._refuseChance ? Ask(Dispute) : Result(Refusal)};
        // The order of the rows matters where ranges touch, as at 30 and 60.
        for (const chanceRelationship& row : Values()._chanceRelationships)
            if (row.RelationshipRange.Contains(relationship))
                return {Result(Chance().Real(0, 100) <= row.Chance ? Success : Neutral)};
        // Reached when no row fits, as with a relationship below zero and the default rows.
        return {Result(Neutral)};
    }

    static ResultPopup Success(Visit& visit) {
        // Picks the words and fills the bar, nothing more: the gains below are drawn separately.
        // An effect of 65 selects "counseling_fine_5070" and shows 0.65.
        const float effect = Chance().Real(0, 100);
        visit.My(ParameterType::Stress).Dec(Values()._successfulStress.GetRandom());
        visit.My(ParameterType::Happiness).Inc(Values()._successfulHappiness.GetRandom());
        Feelings::Relationship(*visit.CompanionNpc()).Inc(Values()._successfulRelationship.GetRandom());
        const std::string key = std::string("counseling_fine_") + (effect > 70   ? "70100"
                                                                   : effect > 50 ? "5070"
                                                                   : effect > 30 ? "3050"
                                                                                 : "030");
        Note(visit, "positive", key);
        return {.ContentText = Words(visit, key),
                .Icon = SettingsProvider::Get<ResultSpriteSet>().SuccessImage,
                .InfoBarSettings = {{.Title = visit.Text("counseling_effectiveness"), .Value = effect / 100}},
                .HapticType = HapticPattern::SoftImpact};
    }

    // Leaves every parameter as it was; a meeting that did not help costs no relationship.
    static ResultPopup Neutral(Visit& visit) {
        Note(visit, "neutral", "counseling_neutral");
        return {.ContentText = Words(visit, "counseling_neutral"), .HapticType = HapticPattern::MediumImpact};
    }

    static ResultPopup Refusal(Visit& visit) {
        Note(visit, "refuse", "counseling_refusal");
        return {.ContentText = Words(visit, "counseling_refusal"),
                .Icon = SettingsProvider::Get<ResultSpriteSet>().UnsuccessImage};
    }

    // The quarrel itself only makes a diary entry. The relationship falls when an answer is
    // chosen, by 8 to 15 after an insult and 1 to 4 after an apology.
    static DefaultPopup Dispute(Visit& visit) {
        // The inner functions run after this one has returned, so they copy the keys and the range
        // and take the visit they are handed then.
        auto answer = [&visit](std::string button, std::string key, FloatRange loss) {
            return visit.Button([button](Visit& asked) { return Words(asked, button); },
                                {Result([key, loss](Visit& answered) {
                                    Note(answered, {}, key);
                                    Feelings::Relationship(*answered.CompanionNpc()).Dec(loss.GetRandom());
                                    return ResultPopup{.ContentText = Words(answered, key)};
                                })});
        };
        Note(visit, "insult", "counseling_refusal_dispute");
        return {.ContentText = Words(visit, "counseling_refusal_dispute"),
                .ActionsSettings = {answer("counseling_button_insult", "counseling_dispute_too", Values()._refuseHim),
                                    answer("counseling_button_apologize", "counseling_sorry", Values()._noRefuseHim)}};
    }
};
REGISTER_SYSTEM(Counseling);

} // namespace
