/*
 * Runs one escape attempt as a visit: a limit, a question, then a maze popup whose outcome decides
 * between reward and punishment. `EnterMaze` queues the popup with two actions and leaves a wait
 * condition behind. The action that fires writes the outcome into a shared value, and the
 * condition reads it and appends either `Win` or `Caught` as the next step. Both change the
 * character's parameters first and then build the result popup.
 */
#include "engine/ecs/Catalog.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/crime/prison/escape/PrisonEscapePopup.h"
#include "game/ui/popups/PopupQueueManager.h"

using namespace Components;

struct PrisonEscapeSettings : Settings::Base {
    FIELDS(PrisonEscapeSettings, CountPerIteration, AddHappinessProcent, ReduceHappinessProcent, AddAuthorityProcent,
           AddYears, CaughtDangerousReward, EscapeDangerousReward, CaughtIcon, Text)
    int CountPerIteration = 1;
    // Of what one has.
    float AddHappinessProcent = 10, ReduceHappinessProcent = 15, AddAuthorityProcent = 10;
    Range AddYears{1, 3}, CaughtDangerousReward{1, 3}, EscapeDangerousReward{3, 5};
    ui::Sprite CaughtIcon = "🔦";
    LocalizedText Text{"crime/PrisonEscape"};
};
REGISTER_SETTINGS(PrisonEscapeSettings);

namespace {

class PrisonEscape : public PrisonActivity {
public:
    PrisonEscape() : PrisonActivity(Type::PrisonEscape) {}

private:
    static const PrisonEscapeSettings& S() { return ActivitiesSettings::Get<PrisonEscapeSettings>(); }
    // A percentage of what the parameter holds now, not of its maximum: 10 percent of 80 is 8, and
    // of 0 is 0.
    static float Share(const Parameter& parameter, float percent) { return parameter.Value() * percent / 100; }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text, .Title = "title", .Description = "description"};
    }
    Steps Inside(Visit&) override {
        // The order matters: the maze comes last, so neither the limit nor a "no" leads to a
        // started attempt.
        return {Limit(S().CountPerIteration), Ask(&PrisonEscape::AreYouSure), &PrisonEscape::EnterMaze};
    }

    DefaultPopup AreYouSure(Visit& visit) {
        return {.ContentText = visit.Text("are_you_sure"),
                .ActionsSettings = {visit.Button("no", {End()}), visit.Button("yes")}};
    }

    void EnterMaze(Visit& visit) {
        const Prison* prison = PrisonOf(visit.Me());
        // Without a prison there is no maze to set up, so the visit goes on with nothing tracked
        // and nothing to wait for.
        if (!prison) return;
        Visits::Track(visit.Id());
        // Empty while the maze is being played. The popup's actions and the wait condition share
        // ownership, so it lasts as long as either needs it.
        auto won = std::make_shared<std::optional<bool>>();
        auto ends = [won, &world = Home()](bool outcome) {
            return [won, &world, outcome] {
                *won = outcome;
                world.Post(HideCurrentPopup{});
            };
        };
        // A prison with no security level of its own plays as `Minimum`.
        PrisonEscapePopup maze{.Win = ends(true),
                               .Caught = ends(false),
                               .Text = S().Text,
                               .Prisoner = CurrentCharacter(),
                               .IsTeenPrison = !prison->Configuration.IsForAdults(),
                               .SecurityLevel = prison->Configuration.SecurityLevel.value_or(SecurityLevel::Minimum)};
        PopupQueueManager::Instance().AddPopup(visit.Queue(), ShowPopup(std::move(maze)));
        visit.WaitUntil([won](Visit& waiting) {
            // `*won` asks whether there is an outcome, `**won` which one. A capture stores false,
            // which still counts as an outcome: the wait ends and `Caught` follows.
            if (*won) waiting.Then({Result(**won ? &PrisonEscape::Win : &PrisonEscape::Caught)});
            return won->has_value();
        });
    }

    ResultPopup Win(Visit& visit) {
        Parameter& happiness = visit.My(Value::Happiness);
        happiness.Inc(Share(happiness, S().AddHappinessProcent));
        visit.My(Value::Dangerous).Inc(static_cast<float>(S().EscapeDangerousReward.GetRandom()));
        visit.Diary("success_agelog");
        // The same component that `PrisonJobSystem::SlipThrough` puts; this method does not itself
        // end the imprisonment.
        visit.MyEntity().Put(PrisonEscapeRequest{});
        ResultPopup popup = Outcome(visit.Text("success_text"), Bars(visit, {Value::Happiness}));
        popup.HeaderText = visit.Text("success_title");
        return popup;
    }

    ResultPopup Caught(Visit& visit) {
        // Drawn once, so that the sentence and the text name the same number of years.
        int years = S().AddYears.GetRandom();
        Parameter &happiness = visit.My(Value::Happiness), &authority = visit.My(Value::Authority);
        // With happiness at 40 and the default 15 percent, 6 are lost.
        happiness.Dec(Share(happiness, S().ReduceHappinessProcent));
        authority.Inc(Share(authority, S().AddAuthorityProcent));
        visit.My(Value::Dangerous).Inc(static_cast<float>(S().CaughtDangerousReward.GetRandom()));
        Extensions::AddSentence(visit.MyEntity(), WorldDate::FromYears(years));
        visit.Diary("failed_agelog");
        std::string text = visit.Text("failed_text");
        text += "\n" + visit.Text("years_add", {years});
        ResultPopup popup = Outcome(text, Bars(visit, {Value::Happiness, Value::Authority}), HapticPattern::Failure);
        popup.HeaderText = visit.Text("failed_title");
        popup.Icon = S().CaughtIcon;
        return popup;
    }
};
REGISTER_SYSTEM(PrisonEscape);

} // namespace
