/*
 * Spreads a rumour about somebody, with one draw deciding among three ends. If it works, the
 * player and the classmates' opinion gain, and a rumour suited to the player's age and place is
 * told. If it comes back, the player is insulted; if it is traced, the job is lost or the victim
 * wants a fight. Which rumours suit whom is content, and a check makes sure that nobody is left
 * without one.
 */
#include "engine/Log.h"
#include "engine/Text.h"
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/jobs/JobSettings.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/social/Insult.h"
#include "game/social/work/Mischief.h"

using namespace Components;

namespace {

/// A rumour can be told by who meets any one of its criteria.
struct RumorVariant {
    FIELDS(RumorVariant, Key, MaxAge, MinAge, Education, Job)
    std::string Key;
    std::int32_t MaxAge = 0, MinAge = 0; ///< 0 for no criterion
    bool Education = false, Job = false; ///< both, and no age: everybody

    // One criterion is enough, so two ages do not make a range: a MinAge of 18 with a MaxAge of 30
    // fits everybody. MinAge includes its own year and MaxAge does not. The last condition lets in
    // the idle, whom Education and Job would each miss.
    bool Fits(int age, bool learns, bool works) const {
        return (MinAge != 0 && age >= MinAge) || (MaxAge != 0 && age < MaxAge) || (Education && learns) ||
               (Job && works) || (MinAge == 0 && MaxAge == 0 && Education && Job);
    }
};

struct SpreadRumorsSettings : MischiefSettings {
    FIELDS_OF(SpreadRumorsSettings, MischiefSettings, _rumorVariants, successful, unsuccessful,
              relationshipAndHappiness)
    std::vector<RumorVariant> _rumorVariants;
    // With 70 and 20, a draw of 60 succeeds, 85 comes back, as it is not above 90, and 95 is
    // caught.
    float successful = 0, unsuccessful = 0; ///< in percent; in the rest of the cases one is caught
    FloatRange relationshipAndHappiness;

    std::vector<RumorVariant> Fitting(int age, bool learns, bool works) const {
        // A copy, so that erasing leaves the settings whole.
        auto fitting = _rumorVariants;
        std::erase_if(fitting, [&](const RumorVariant& rumor) { return !rumor.Fits(age, learns, works); });
        return fitting;
    }
    // Idle people are the hardest to suit, as learning or working can only add rumours; if each
    // age has one for them, it has one for everybody. Stops at the first age that has none.
    void Check(ContentFaults& faults) const {
        constexpr int Oldest = 130;
        for (int age = 0; age <= Oldest; ++age)
            if (Fitting(age, false, false).empty())
                return faults.Add("_rumorVariants", "none fits an idle person of " + std::to_string(age));
    }
};
REGISTER_SETTINGS(SpreadRumorsSettings);
REGISTER_CONTENT_CHECK(SpreadRumorsSettings);

/// It goes round, it comes back, or it is traced.
class SpreadRumors : public Mischief {
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};

public:
    // Without a sound for the blow the deeds are not counted, and the victim never hits back.
    SpreadRumors() : Mischief({NavigationElementType::SpreadRumors, "title", "description", "content", std::nullopt}) {}

private:
    const SpreadRumorsSettings& Values() const override { return SettingsProvider::Get<SpreadRumorsSettings>(); }

    void Done(const Scene& scene) override {
        // Drawn once and compared twice, so that the two chances add up instead of being tried one
        // after the other.
        float draw = Chance().Real(0, 100);
        Surroundings place = SurroundingsOf(scene);
        if (draw <= Values().successful) {
            Spread(scene, place);
        } else if (draw <= Values().successful + Values().unsuccessful) {
            Home().Post(SpreadRumorsInsult{});
            LookHurt(scene);
            Tell(Words(scene, "content/unsuccessful"));
        } else if (place == Surroundings::Job) {
            TellOfDismissal(Words(scene, "content/fired"), SettingsProvider::Get<JobSettings>()._dismissalIcon);
            scene.MyEntity.Put(DismissalRequestFromActivities{});
        } else if (place != Surroundings::Nowhere) {
            FightBack(scene, [&] { Tell(Words(scene, "content/fight")); });
        }
    }

    void Spread(const Scene& scene, Surroundings place) {
        bool learns = place == Surroundings::School || place == Surroundings::HigherEducation;
        auto rumors = Values().Fitting(scene.Me->AgeInYears(), learns, place == Surroundings::Job);
        // Turns back before anything is gained, so nobody profits from a rumour that was never
        // told.
        if (rumors.empty()) return engine::LogWarning("No rumour fits the character");

        const FloatRange& gain = Values().relationshipAndHappiness;
        scene.Me->Parameters->Get(ParameterType::Happiness)->Inc(gain.GetRandom());
        // Each classmate gets a draw of their own from the same range as the player's happiness;
        // the victim is left out.
        for (ecs::Entity entity : _npcs)
            if (const auto& npc = entity.At<NpcComponent>().Npc; npc != scene.Victim && npc->IsClassmate(*scene.Me))
                npc->Parameters->Get(ParameterType::Relationship)->Inc(gain.GetRandom());
        Bubble(scene, "babble");
        // Picked once, because the diary and the popup have to tell the same rumour.
        const std::string& key = Extensions::GetRandomElement(rumors).Key;
        // Here "{0}" is the relationship, in small letters, and the name comes second, unlike the
        // texts that are filled without arguments.
        const Speech::Arguments who{text::Lower(scene.Victim->RelationshipStatus()), NameOf(*scene.Victim)};
        Diary(scene, "agelog/" + key, who);
        Tell(Words(scene, "successful/" + key, who));
    }
};
REGISTER_SYSTEM(SpreadRumors);

} // namespace
