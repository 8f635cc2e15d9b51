/*
 * Runs an evening at the cinema or the theatre as one shared sequence: choosing the programme, a
 * video, a story, and a result that pays out the rewards. Cinema and Theater supply just the
 * differences, through Now(), Sympathy() and Learn(), while the base class owns the order of the
 * steps. The objects store nothing between steps; a method asks Now() again when it needs a term,
 * and what belongs to one outing travels in the Visit.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/companion/Outing.h"
#include "game/activities/going_out/GoingOutSettings.h"
#include "game/core/Chance.h"
#include "game/stories/StoryRequests.h"

REGISTER_SETTINGS(CinemaSettings);
REGISTER_SETTINGS(TheaterSettings);
REGISTER_CONTENT_CHECK(CinemaSettings);
REGISTER_CONTENT_CHECK(TheaterSettings);

namespace {

/// A seat in the dark for the price of a video.
class Performance : public Outing {
protected:
    // Built afresh by each Now() call and dropped when the asking method ends. Settings is a
    // reference to the settings object, so don't carry a Terms over into a step that runs later.
    struct Terms {
        const PerformanceSettings& Settings;
        ActionReferenceType Theme;
        int AllGenresFrom;
        Rewards::Draw Draw;
        const char *GoAgain, *CompanionTitle; ///< keys
        bool LimitsCompany;                   ///< also a visit from somebody's screen
        bool OnlyAboveMin;                    ///< for the list of companions
        bool HasCancel;
    };

    using Outing::Outing;
    virtual Terms Now() const = 0;
    /// For a companion who liked it.
    virtual float Sympathy(bool attracted) const = 0;
    virtual void Learn(Visit&) const {}

private:
    Steps Flow(Visit& visit) override {
        Terms terms = Now();
        Steps steps{Ask(&Performance::Programme), Video({.NoVideo = "closed", .BrokenOff = "dismiss"}),
                    Story(visit.Id(), terms.Theme), Result(&Performance::Watch), &Companions::React};
        // Captures this alone: terms is a local of Flow and may be gone when the popup is dressed,
        // so OfferCompany fetches its own.
        auto offerCompany = [this](Visit& again, DefaultPopup& popup) { OfferCompany(again, popup); };
        // An invited visit skips the limit. Otherwise the theatre is limited with or without
        // company, the cinema only when no companion is set yet, because its LimitsCompany is
        // false. The limit goes in front, so it is met before the programme is shown.
        if (!visit.Invited && (terms.LimitsCompany || !visit.Companion))
            steps.insert(steps.begin(),
                         Limit(terms.Settings._countPerIteration, {.GoAgain = terms.GoAgain, .Dress = offerCompany}));
        return steps;
    }

    void OfferCompany(Visit& visit, DefaultPopup& popup) const {
        Terms terms = Now();
        Companions::Offer(visit, popup,
                          {.Title = terms.CompanionTitle,
                           .Alone = "goalone",
                           .RelationshipMin = terms.Settings._relationshipMin,
                           .OnlyAboveMin = terms.OnlyAboveMin});
    }

    DefaultPopup Programme(Visit& visit) {
        // The bound is exclusive: with AllGenresFrom at 18, a visitor of 17 reads "genre/everyone"
        // and one of 18 reads "genre".
        std::string genre = visit.Text(visit.Me().AgeInYears() < Now().AllGenresFrom ? "genre/everyone" : "genre");
        DefaultPopup popup{.ContentText = visit.Text("text"),
                           .InfoTextSettings = {{.Title = visit.Text("genre_text"), .Value = genre}}};
        if (Now().HasCancel) popup.ActionsSettings.push_back(visit.CancelButton());
        popup.ActionsSettings.push_back(visit.ChoiceButton("btn", true));
        OfferCompany(visit, popup);
        return popup;
    }

    ResultPopup Watch(Visit& visit) {
        Terms terms = Now();
        // Enjoyment is drawn from 10 to 100, the scale the reward rows are rated by; the bar takes
        // a fraction, so 75 is passed as 0.75.
        float mine = Chance().Real(10, 100);
        // Comes before TrackWithEvent at the end, so the theatre's Diminishing factor is read
        // before this visit is recorded.
        Learn(visit);
        visit.My(ParameterType::Happiness).Inc(Rewards::For(terms.Settings._happinessRewards, mine, terms.Draw));
        visit.My(ParameterType::Stress).Dec(terms.Settings._stressReduce.GetRandom());
        ResultPopup result{.ContentText = visit.Text("result"),
                           .InfoBarSettings = {visit.EnjoymentBar(mine * 0.01f)},
                           .HapticType = HapticPattern::MediumImpact};
        if (auto npc = visit.CompanionNpc()) {
            float theirs = Chance().Real(10, 100);
            Companions::Of(*npc, ParameterType::Relationship)
                .Inc(Rewards::For(terms.Settings._relationshipRewards, theirs, terms.Draw));
            Companions::Of(*npc, ParameterType::Happiness)
                .Inc(Rewards::For(terms.Settings._happinessRewards, theirs, terms.Draw));
            // Exactly 50 counts as not liked: no sympathy is raised, and Verdict gets the same
            // test, so the words agree with the reward.
            if (theirs > 50) Companions::RaiseSympathy(visit, Sympathy(npc->MyConnect(visit.Me())));
            Companions::ShowEnjoyment(visit, result, theirs * 0.01f);
            Companions::Say(visit, Companions::Verdict(theirs > 50));
            visit.Diary("agelog/with_npc", {Companions::NameOf(*npc)});
        } else {
            visit.Diary("agelog/alone");
        }
        Visits::TrackWithEvent(visit.Id());
        return result;
    }
};

class Cinema : public Performance {
public:
    Cinema() : Performance(Type::Cinema) {}

private:
    static const CinemaSettings& S() { return ActivitiesSettings::Get<CinemaSettings>(); }

    Terms Now() const override {
        return {.Settings = S(),
                .Theme = ActionReferenceType::Cinema,
                .AllGenresFrom = S()._adultAge,
                .Draw = Rewards::Draw::WithMax,
                .GoAgain = "rewind",
                .CompanionTitle = "npc_dropdown_title",
                .LimitsCompany = false,
                .OnlyAboveMin = false,
                .HasCancel = true};
    }
    // A draw of 4 gives 4 when attracted and 1 when not.
    float Sympathy(bool attracted) const override {
        return Rewards::BelowMax(S()._sympathyRange) * (attracted ? 1 : 0.25f);
    }
};
REGISTER_SYSTEM(Cinema);

class Theater : public Performance {
public:
    Theater() : Performance(Type::Theater) {}

private:
    static const TheaterSettings& S() { return ActivitiesSettings::Get<TheaterSettings>(); }

    Terms Now() const override {
        return {.Settings = S(),
                .Theme = ActionReferenceType::Theater,
                .AllGenresFrom = S()._minAge,
                .Draw = Rewards::Draw::BelowMax,
                .GoAgain = "btn_again",
                .CompanionTitle = "dropdown_title",
                .LimitsCompany = true,
                .OnlyAboveMin = true,
                .HasCancel = false};
    }
    /// The other way round than at the cinema.
    float Sympathy(bool attracted) const override { return S()._sympathyReward.GetRandom() * (attracted ? 0.25f : 1); }
    void Learn(Visit& visit) const override {
        visit.My(SkillType::Art).Inc(S()._skillReward.GetRandom() * Visits::Diminishing(visit.Id()));
    }
};
REGISTER_SYSTEM(Theater);

} // namespace
