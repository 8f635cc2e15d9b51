/*
 * Provides two outings for a pair, a concert and the filming of short videos, on one base class.
 * Proposal lets the player pick a genre; Enjoy then draws a pleasure for each of the two, hands
 * out the rewards and keeps both draws on the visit. Verdict reads the companion's draw from
 * there, so it has to come after Enjoy. The checks at the end look for gaps in the reward bands,
 * since Enjoy gives no shared reward where no band matches.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/companion/Outing.h"
#include "game/activities/going_out/GoingOutSettings.h"
#include "game/core/Chance.h"
#include "game/stories/StoryRequests.h"

REGISTER_SETTINGS(ConcertSettings);
REGISTER_SETTINGS(TikTokCommunicationSettings);
REGISTER_CONTENT_CHECK(ConcertSettings);
REGISTER_CONTENT_CHECK(TikTokCommunicationSettings);

namespace {

// The first matching band wins, which settles a value on the shared end of two neighbours. The
// result points into `bands` and is valid only as long as they are; null means that no band
// matches.
const PleasureBand* BandOf(const PleasureBands& bands, float enjoyment) {
    auto found =
        std::ranges::find_if(bands, [&](const PleasureBand& band) { return band.PleasureRange.Contains(enjoyment); });
    return found == bands.end() ? nullptr : &*found;
}

void CheckBands(ContentFaults& faults, const std::string& field, const PleasureBands& bands) {
    // Probes 0.5, 1.5 and so on up to 99.5. Bands of 0 to 30 and 31 to 100 fail at 30.5, reported
    // as lying above 30. The first gap ends the check, so further ones show up only once it is
    // closed.
    for (int below = 0; below < 100; ++below) // ends are whole numbers, so a gap lies between two of them
        if (!BandOf(bands, static_cast<float>(below) + 0.5f))
            return faults.Add(field, "no row answers for what lies above " + std::to_string(below));
}

/// Only for two, and as often as they like. One chooses a genre, and the companion's pleasure decides the reward.
class Duet : public Outing {
protected:
    // Both run from 0 to 100 and are kept on the visit between steps; bars need them multiplied by
    // 0.01.
    struct Enjoyed {
        float Mine = 0, Theirs = 0;
    };

    using Outing::Outing;

    /// {0} what the companion is to me, {1} their name, {2} the genre once it is chosen.
    static std::vector<StringUtils::Argument> Cast(Visit& visit) {
        auto npc = visit.CompanionNpc();
        // Null until a genre has been chosen, so Proposal can use the same cast with an empty {2}.
        const std::string* genre = visit.TryChosen<std::string>();
        return {npc->RelationshipStatus(), Companions::NameOf(*npc), genre ? *genre : ""};
    }

    static DefaultPopup Proposal(Visit& visit, const char* text, const char* title, const char* genres,
                                 ActionButtonSettings go) {
        // The localized genre texts are both the values and the titles of the dropdown, which is
        // why Cast can put the chosen string straight into a sentence.
        return {.ContentText = visit.Text(text, Cast(visit)),
                .ActionsSettings = {visit.CancelButton(), std::move(go)},
                .DropdownSettings = {DropdownOf(
                    visit.Text(title), LocalizationProvider::GetAll(visit.About.Words, genres), std::identity())}};
    }

    static ResultPopup Enjoy(Visit& visit, const char* text, const PleasureBands& bands, const OwnPleasure& own,
                             Rewards::Draw draw) {
        auto npc = visit.CompanionNpc();
        // The names are bound by reference, so assigning to them writes into the kept struct that
        // Verdict reads later.
        auto& [mine, theirs] = visit.Kept<Enjoyed>();
        mine = Chance().Real(0, 100);
        theirs = Chance().Real(0, 100);
        // The companion's pleasure picks the band, and each reward is a draw of its own from the
        // same range. Sympathy grows only if the attraction is mutual. Without a band this part is
        // skipped, but my own reward below can still follow.
        if (const PleasureBand* band = BandOf(bands, theirs)) {
            visit.My(ParameterType::Happiness).Inc(Rewards::From(band->ParameterRange, draw));
            Companions::Of(*npc, ParameterType::Relationship).Inc(Rewards::From(band->ParameterRange, draw));
            if (visit.Me().BothConnect(*npc))
                Companions::RaiseSympathy(visit, Rewards::From(band->ParameterRange, draw));
        }
        // My reward depends on my draw alone and comes on top of the band's, so happiness can rise
        // twice in one outing. Exactly at the threshold nothing is given.
        if (mine > own.PleasureForStressDec) {
            visit.My(ParameterType::Stress).Dec(Rewards::From(own.StressDec, draw));
            visit.My(ParameterType::Happiness).Inc(Rewards::From(own.HappinessInc, draw));
        }
        ResultPopup result{.ContentText = visit.Text(text, Cast(visit)),
                           .InfoBarSettings = {visit.EnjoymentBar(mine * 0.01f)}};
        Companions::ShowEnjoyment(visit, result, theirs * 0.01f);
        return result;
    }
    // A pleasure of exactly 50 still counts as not enjoyed.
    static std::string Verdict(Visit& visit) { return Companions::Verdict(visit.Kept<Enjoyed>().Theirs > 50); }
};

class Concert : public Duet {
public:
    Concert() : Duet(Type::Concert) {}

private:
    static const ConcertSettings& S() { return ActivitiesSettings::Get<ConcertSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._minAge, .Header = "concert_title", .NeedsCompanion = true};
    }

    Steps Flow(Visit&) override {
        // The outing is tracked after the video and before the story. The companion's remark is
        // the last step, because it needs the draws that Listen makes through Enjoy.
        return {Ask([](Visit& visit) {
                    return Proposal(visit, "concert_content", "concert_dropdown", "concert_genre",
                                    visit.ChoiceButton("ok", true));
                }),
                Video({.BrokenOff = "concert_ad_not_found"}),
                [](Visit& visit) { Visits::Track(visit.Id()); },
                Story("Concert", ActionReferenceType::Concert),
                Result(&Listen),
                [](Visit& visit) { Companions::Say(visit, "concert/" + Verdict(visit)); }};
    }

    static ResultPopup Listen(Visit& visit) {
        visit.Diary("concert_result_agelog", Cast(visit));
        return Enjoy(visit, "concert_result", S()._rewardDependencies,
                     {S()._enjoymentThreshold, S()._stressDec, S()._happinessInc}, Rewards::Draw::WithMax);
    }
};
REGISTER_SYSTEM(Concert);

/// Short videos.
class TikTok : public Duet {
public:
    TikTok() : Duet(Type::TikTok) {}

private:
    static const TikTokCommunicationSettings& S() { return ActivitiesSettings::Get<TikTokCommunicationSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._minAge,
                .Words = S()._text,
                .Title = "tik_tok_title",
                .Description = "tik_tok_description",
                .NeedsCompanion = true};
    }

    Steps Flow(Visit&) override {
        // There is neither a video nor a story here: the answer leads straight to filming, and the
        // diary is written after the result.
        return {Ask([](Visit& visit) {
                    return Proposal(visit, "tik_tok_content_text", "tik_tok_dropdown", "content_category",
                                    visit.ChoiceButton("tik_tok_button"));
                }),
                Result(&Film), [](Visit& visit) { visit.Diary("agelog", Cast(visit)); }};
    }

    static ResultPopup Film(Visit& visit) {
        ResultPopup result =
            Enjoy(visit, "result", S().relationship, S().stressAndHappinessTikTok, Rewards::Draw::BelowMax);
        // Enjoy sets no actions, so this renames the button a ResultPopup comes with; front()
        // relies on there being one.
        result.ActionsSettings.front().Title = visit.Text("tik_tok_button");
        // Said while the result is still being built, whereas the concert leaves the remark to a
        // step after it. Enjoy has already run, so the verdict is known.
        Companions::Say(visit, Verdict(visit));
        return result;
    }
};
REGISTER_SYSTEM(TikTok);

} // namespace

// The string is the field name given in the fault, so it should follow the member if that is
// renamed.
void ConcertSettings::Check(ContentFaults& faults) const {
    CheckBands(faults, "_rewardDependencies", _rewardDependencies);
}

void TikTokCommunicationSettings::Check(ContentFaults& faults) const {
    CheckBands(faults, "relationship", relationship);
}
