/*
 * A prank that cheers the player up and now and then has consequences. Done first plays out the
 * joke with its bubble, happiness, diary and popup, and only then draws whether it goes wrong. At
 * work that means the loss of the job, at a school or university a fight, and elsewhere nothing.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OccupationEvents.h"
#include "game/career/jobs/JobSettings.h"
#include "game/core/Chance.h"
#include "game/social/work/Mischief.h"

using namespace Components;

namespace {

struct PrankSettings : MischiefSettings {
    FIELDS_OF(PrankSettings, MischiefSettings, chanceBeFired, chanceFight, happinessRange)
    float chanceBeFired = 5, chanceFight = 2; ///< in percent: at work, and at any school
    // The defaults therefore always give 1.
    Range happinessRange{1, 2};               ///< the upper bound is never drawn
};
REGISTER_SETTINGS(PrankSettings);

/// Mostly funny, for one of the two.
class Prank : public Mischief {
public:
    Prank()
        : Mischief({NavigationElementType::Prank, "prank_title", "prank_description", "prank_confirm",
                    PopupSoundType::Slap}) {}

private:
    const PrankSettings& Values() const override { return SettingsProvider::Get<PrankSettings>(); }
    std::string NameInQuestion(const Npc& npc) const override { return ScreenUtils::AtHome(npc, npc.GetFirstName()); }

    void Done(const Scene& scene) override {
        Bubble(scene, "babble");
        LookHurt(scene);
        int joy = Chance().Whole(Values().happinessRange.Min, Values().happinessRange.Max);
        scene.Me->Parameters->Get(ParameterType::Happiness)->Inc(static_cast<float>(joy));
        // The prank is drawn once and shared, so the diary and the popup tell of the same one. It
        // stands inside a sentence, hence the small first letter.
        const Speech::Arguments what{NameOf(*scene.Victim), Extensions::UnCapitalize(Words(scene, "prank"))};
        Diary(scene, "prank_successful", what);
        Tell(Words(scene, "prank_successful_popup", what));

        Surroundings place = SurroundingsOf(scene);
        if (place == Surroundings::Nowhere) return;
        // By default 5 in a hundred pranks cost the job, and 2 in a hundred start a fight among
        // students.
        if (Chance().Real(0, 100) > (place == Surroundings::Job ? Values().chanceBeFired : Values().chanceFight))
            return;
        if (place != Surroundings::Job) return FightBack(scene, [&] { Diary(scene, "prank_fight"); });
        Diary(scene, "prank_fired");
        Home().Post(Resign{});
        TellOfDismissal(Words(scene, "fired/popup_text"), SettingsProvider::Get<JobSettings>()._dismissalIcon);
    }
};
REGISTER_SYSTEM(Prank);

} // namespace
