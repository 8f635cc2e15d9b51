/*
 * Holds three ways to look for a partner, built on one base class. Search wraps the finding steps
 * it is given: a limit goes in front, and the stranger's card and AskOut go behind. PaidSearch
 * puts a form, a payment and the tracking before the finding step and hands the whole to Search.
 * Each activity supplies its settings, its wording and the step that fills `visit.Met`, on which
 * the card and AskOut depend.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/findlove/BlindDateSettings.h"
#include "game/activities/findlove/FindLoveSettings.h"
#include "game/activities/findlove/Strangers.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/social/Marriage.h"
#include "game/social/romance/Couple.h"

using namespace Components;

namespace {

/// Somebody single asks for a stranger, sees their card, and may have a partner from then on.
class PartnerSearch : public Activity {
    ecs::Service<ITracker> _tracker{this};

public:
    using Activity::Activity;

protected:
    /// Keys; "{0}" in the first is my partner's first name, in the last the full name of whom I met.
    struct Wording {
        // The struct is copied into steps that run later, and only the pointers go along, so they
        // must point at text that lives as long, as string literals do. The defaults serve the
        // paid searches; BlindDate replaces them with its own keys.
        const char *HaveLove = "have_love/text", *TooMuch = "too_much_interaction_pp/text";
        const char *Accept = "npc_info/accept", *Decline = "npc_info/decline";
        const char *Found = "succesfull_date/text", *Diary = "agelog";
        // Decline comes first unless this is set.
        bool AcceptFirst = false;
    };

    /// `find` ends with somebody met.
    Steps Search(int perYear, const Wording& words, Steps find) {
        // Somebody who has a partner gets one refusing step in place of the whole search, so no
        // form is shown and no fee is asked. The partner is captured by copy because the text is
        // made only when that step runs.
        if (ecs::Entity entity = RelationshipUtils::HasRelationship())
            return {Refuse([=, partner = entity.At<NpcComponent>().Npc](Visit& visit) {
                return visit.TextWith(*partner, words.HaveLove, {partner->FirstName});
            })};
        // The limit must come before whatever `find` begins with, above all a payment. For a paid
        // search the finished order is limit, form, pay, track, find, card, AskOut.
        find.insert(find.begin(), Limit(perYear, {.TooMuch = words.TooMuch}));
        find.push_back(Ask([words](Visit& visit) {
            std::vector answers{Strangers::Button(visit, words.Decline, {End()}),
                                Strangers::Button(visit, words.Accept)};
            // Only the order on the card changes. Decline carries End() wherever it stands, so
            // AskOut is reached through accept alone.
            if (words.AcceptFirst) std::ranges::reverse(answers);
            return Strangers::Card(visit, std::move(answers));
        }));
        // `words` is copied because the reference passed to Search may be gone when the step runs;
        // `this` is there for the tracker.
        find.push_back([this, words](Visit& visit) { AskOut(visit, words); });
        return find;
    }

    /// The fee is gone, and the search counted, before anybody is found.
    Steps PaidSearch(const StrangerSearchSettings& settings, int cost,
                     std::vector<std::shared_ptr<DropdownSettings<>>> form, Step find) {
        // The copied form is a list of shared pointers, so the popup shows the very dropdowns the
        // caller built, and the answers are read from them later by value type.
        Step fillIn = Ask([cost, form](Visit& visit) {
            return DefaultPopup{.ContentText = visit.Text("choosing_npc/text"),
                                .ActionsSettings = {visit.ChoiceButton("choosing_npc/accept")},
                                .InfoPriceSettings = {visit.PriceLine("choosing_npc/cost", static_cast<float>(cost))},
                                .DropdownSettings = form};
        });
        return Search(settings.CountPerIteration, Wording(),
                      {fillIn, Pay({.NoMoney = "not_enough_money/text", .StaysSpent = true}),
                       [](Visit& visit) { Visits::Track(visit.Id()); }, std::move(find)});
    }

    // Takes the base settings, so both paid searches can pass their own.
    static ActivityAbout AboutPaid(const StrangerSearchSettings& settings) {
        return {.MinAge = settings.AdultAge,
                .Words = settings.Text,
                .Title = "header",
                .Description = "description",
                .ForAdults = true};
    }

private:
    void AskOut(Visit& visit, const Wording& words) {
        Npc& date = *visit.Met;
        // The order matters: Couple::Start changes the relationship and may run only once the date
        // has proved to be a match. If either fails, the same decline is shown and nothing is
        // tracked or written to the diary.
        if (!date.MyConnect(visit.Me()) || !Couple::Start(visit.Me(), date))
            return visit.Show(DefaultPopup{.ContentText = visit.TextWith(date, "decline/text")});
        _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
                                        {TrackPairKey::NpcCommunicationType, NpcCommunicationType::StartLove},
                                        {TrackPairKey::InitiatorCommunication, Initiator::Character}});
        visit.DiaryWith(date, words.Diary, {date.FullName()});
        ResultPopup found{.ContentText = visit.TextWith(date, words.Found), .HapticType = HapticPattern::Failure};
        found.AddPerson(visit.Met);
        visit.Show(std::move(found));
    }
};

class BlindDate : public PartnerSearch {
public:
    BlindDate() : PartnerSearch(Type::BlindDate) {}

private:
    static const BlindDateSettings& S() { return ActivitiesSettings::Get<BlindDateSettings>(); }
    // No text source or title is named here, unlike in AboutPaid, and the wording in Flow uses
    // long keys that carry the activity's name.
    ActivityAbout About(Type) const override { return {.MinAge = S().Age, .ForAdults = true}; }

    Steps Flow(Visit&) override {
        // A free search: the stranger is generated and the visit tracked at once, before the card,
        // so declining afterwards does not undo the tracking.
        return Search(S().CountPerIteration,
                      {.HaveLove = "activity_blind_date_have_love",
                       .TooMuch = "activity_blind_date_content_not_find",
                       .Accept = "activity_blind_date_success",
                       .Decline = "activity_blind_date_unsuccess",
                       .Found = "activity_blind_date_real_love",
                       .Diary = "activity_blind_date_real_love_log",
                       .AcceptFirst = true},
                      {Stranger<GenerateNpcForBlindDate, DateNpcComponent>(),
                       [](Visit& visit) { Visits::TrackWithEvent(visit.Id()); }});
    }
};
REGISTER_SYSTEM(BlindDate);

class LGBTDatingActivitySystem : public PartnerSearch {
public:
    LGBTDatingActivitySystem() : PartnerSearch(Type::LGBTDate) {}

private:
    static const LGBTDateSettings& S() { return ActivitiesSettings::Get<LGBTDateSettings>(); }
    ActivityAbout About(Type) const override { return AboutPaid(S()); }

    Steps Flow(Visit& visit) override {
        // The form offers two orientations only, and AsChosen turns the three answers into the
        // request for a stranger.
        return PaidSearch(S(), S().Cost,
                          Strangers::Form(visit, "choosing_npc", S().ThirdPersonAgeStages,
                                          {Sexuality::Homosexual, Sexuality::Bisexual}),
                          &Strangers::AsChosen<GenerateNpcForLGBTDateRequest, LGTBNpcComponent>);
    }
};
REGISTER_SYSTEM(LGBTDatingActivitySystem);

class DattingAppActivitySystem : public PartnerSearch {
public:
    DattingAppActivitySystem() : PartnerSearch(Type::DattingApp) {}

private:
    // Upper age of the open band that Flow adds behind the configured ones.
    static constexpr int Oldest = 100;
    static const DattingAppSettings& S() { return ActivitiesSettings::Get<DattingAppSettings>(); }
    ActivityAbout About(Type) const override { return AboutPaid(S()); }

    Steps Flow(Visit& visit) override {
        std::vector<Range> ages = S().ThirdPersonAgeStages;
        // With a last band ending at 60 this adds Range(60, 100), which AgeDropdown titles "60+".
        // An empty list stays empty, because back() needs an element.
        if (!ages.empty()) ages.push_back(Range(ages.back().Max, Oldest));
        std::vector<int> wealth = S().NpcMoneyStages;
        // A leading 0 is the choice without a lower bound: nameOf titles it "no_matter", while
        // 5000 would become "from" with that sum.
        wealth.insert(wealth.begin(), 0);
        auto nameOf = [&](int least) {
            return visit.Text(least ? "from" : "no_matter", {MathUtils::ToMoneyString(least)});
        };
        return PaidSearch(S(), S().Cost,
                          {Strangers::AgeDropdown(visit.Text("choosing_npc/age_dropdown_title"), ages),
                           DropdownOf(visit.Text("choosing_npc/wealth_dropdown_title"), wealth, nameOf)},
                          &DattingAppActivitySystem::Match);
    }

    Steps Match(Visit& visit) {
        // The chosen wealth is the lower end of the draw and NpcMaxMoney the upper. Having chosen
        // 5000 with a maximum of 90000, one meets somebody with a whole sum between the two; 0
        // opens the full range.
        const auto money = static_cast<float>(Chance().Whole(visit.Chosen<int>(), S().NpcMaxMoney));
        return {Stranger<GeneratedNpcForDattingAppComponent, NpcForDattingAppComponent>(
            {.AgeRange = visit.Chosen<Range>(), .Money = money})};
    }
};
REGISTER_SYSTEM(DattingAppActivitySystem);

} // namespace
