/*
 * Bullying, with what may follow it at once and later. Done tells what was said and then draws:
 * the victim fights back, reports it, or stays silent. A report is posted as an OpenQuestion that
 * holds only its kind and the victim's id. Run finds it and lets Summon open the hearing in two
 * popups, and the answer given there goes to Judge, who may take away the job or the studies. The
 * question is destroyed only with that answer, or when there is nothing left to hear.
 */
#include "engine/Log.h"
#include "engine/ecs/Catalog.h"
#include "game/career/CareerRequests.h"
#include "game/career/Occupations.h"
#include "game/career/jobs/JobSettings.h"
#include "game/core/Chance.h"
#include "game/core/Choice.h"
#include "game/core/ContentCheck.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/save/OpenQuestion.h"
#include "game/social/work/Mischief.h"

using namespace Components;

/// Who hears of it: at a higher education, at a school, at work.
ENUM(BullyReportInitiator, Decan, Director, Hr)

namespace {

struct BullySettings : MischiefSettings {
    FIELDS_OF(BullySettings, MischiefSettings, bullyAge, _bullyVariants, chanceBeFiredSorry, chanceBeFiredInsult,
              chanceFightSchool, chanceFightUniversity, chanceFightWork)
    std::int32_t bullyAge = 6;
    std::vector<std::string> _bullyVariants; ///< keys, each with a "/content" and an "/agelog"
    // In percent.
    float chanceBeFiredSorry = 10, chanceBeFiredInsult = 80;
    float chanceFightSchool = 60, chanceFightUniversity = 40, chanceFightWork = 10;

    // With no variants Done can only log a warning and give up, so the content has to bring at
    // least one.
    void Check(ContentFaults& faults) const { faults.Require(!_bullyVariants.empty(), "_bullyVariants", "none"); }
};
REGISTER_SETTINGS(BullySettings);
REGISTER_CONTENT_CHECK(BullySettings);

/// The other one fights back, reports it, or says nothing.
class Bully : public Mischief {
public:
    Bully()
        : Mischief({NavigationElementType::Bully, "title", "description", "start_bully_pp/content",
                    PopupSoundType::Punch}) {}

    // The hearing opens only when BeginAsking agrees; otherwise the question stays where it is.
    void Run() override {
        for (ecs::Entity question : _questions)
            if (question.At<OpenQuestion>().BeginAsking(QuestionKind::Hearing)) Summon(question);
    }

private:
    ecs::Filter<ecs::Inc<OpenQuestion>> _questions{this};

    const BullySettings& Values() const override { return SettingsProvider::Get<BullySettings>(); }
    bool CommunicationIsEnable() override { return AgesAtLeast(Values().bullyAge, 0); }

    void Done(const Scene& scene) override {
        if (Values()._bullyVariants.empty()) return engine::LogWarning("There are no words for bullying");
        // Picked once, so that the diary and the popup quote the same words.
        const std::string& variant = Extensions::GetRandomElement(Values()._bullyVariants);
        Diary(scene, variant + "/agelog");
        Tell(Words(scene, variant + "/content"));

        Surroundings place = SurroundingsOf(scene);
        // The report has a draw of its own, made only when there is no fight. With the default
        // values a school gives 60 percent fights, and the other 40 split evenly into reports and
        // silence; at work it is 10, 45 and 45.
        if (Chance().Real(0, 100) <= FightChance(place)) return FightBack(scene);
        if (Chance().Real(0, 100) >= 50 && place != Surroundings::Nowhere) {
            Diary(scene, NameOfAuthority(scene) + "/report_agelog");
            return void(Home().Post(OpenQuestion{QuestionKind::Hearing, scene.Victim->Id}));
        }
        std::string nothing = Words(scene, "neutral");
        scene.Me->AgeLog.AddRecord(nothing);
        Bubble(scene, "babble/neutral");
        Tell(std::move(nothing));
    }

    // Without a school or a job the chance is 0, and Done rules out a report there as well.
    float FightChance(Surroundings place) const {
        return place == Surroundings::School            ? Values().chanceFightSchool
               : place == Surroundings::HigherEducation ? Values().chanceFightUniversity
               : place == Surroundings::Job             ? Values().chanceFightWork
                                                        : 0;
    }
    // Decan is also what is left over for Nowhere, so callers have to rule that place out first,
    // as Done and Summon do.
    static BullyReportInitiator Authority(const Scene& scene) {
        using enum BullyReportInitiator;
        const Surroundings place = SurroundingsOf(scene);
        return place == Surroundings::School ? Director : place == Surroundings::Job ? Hr : Decan;
    }
    // The name is the first part of text keys such as "Hr/report", so the enumerators cannot be
    // renamed without the texts.
    static std::string NameOfAuthority(const Scene& scene) { return reflect::NameOf(Authority(scene)); }

    /// It has been reported by then: who quits instead of going is sent for again.
    void Summon(ecs::Entity question) {
        ecs::Entity me = CharacterFilter.First();
        ecs::Entity victim =
            CommunicationUtils::FindNpc(ecs::Query<ecs::Inc<NpcComponent>>(Home()), question.At<OpenQuestion>().About);
        // A question without its player or its victim could never be answered, so it is removed
        // instead of being left open.
        if (!me || !victim) return question.Destroy();
        const Scene scene{me, victim, me.At<CharacterComponent>().Character, victim.At<NpcComponent>().Npc};
        if (SurroundingsOf(scene) == Surroundings::Nowhere) return question.Destroy();
        // Goes by where the player is now, since the question does not store the place: who has
        // moved from school to a job in the meantime is heard by Hr.
        const BullyReportInitiator authority = Authority(scene);
        const std::string who = reflect::NameOf(authority);
        // Copies what it uses, because it runs from a button long after Summon has returned. The
        // inner `answer` may take references, being called at once, but the action it makes copies
        // again.
        auto hearing = [=, this] {
            auto answer = [&](const char* title, bool insult) {
                return Button(Words(scene, title), [=, this] {
                    // Only here, after the choice between insult and apology, is the matter
                    // closed; the first popup leaves the question alive.
                    if (question) question.Destroy();
                    Judge(scene, authority, insult);
                });
            };
            Insist(Words(scene, who + "/result_report"), {answer("insult", true), answer("sorry", false)});
        };
        Insist(Words(scene, who + "/report"), {Button(CommonText("ok"), hearing)});
    }

    // By default an insult leads to dismissal in 80 percent of cases and an apology in 10.
    void Judge(const Scene& scene, BullyReportInitiator authority, bool insult) {
        bool dismissed = Chance().Real(0, 100) <= (insult ? Values().chanceBeFiredInsult : Values().chanceBeFiredSorry);
        // An insult that costs the job gives "Hr/insult_dismissal", and the diary uses the same
        // key with "_agelog" added.
        std::string key = reflect::NameOf(authority) + (dismissed ? (insult ? "/insult_dismissal" : "/sorry_dismissal")
                                                                  : (insult ? "/not_fired" : "/no_problem"));
        Diary(scene, key + "_agelog");
        if (!dismissed) {
            Bubble(scene, "babble/cry");
            return Tell(Words(scene, key));
        }
        // A school only suspends: nobody can be without one.
        bool atWork = authority == BullyReportInitiator::Hr;
        if (atWork) scene.MyEntity.Put(DismissalRequestFromActivities{});
        // The authority was settled when the hearing opened, so this asks again whether the player
        // is still a student before the occupation is changed.
        if (authority == BullyReportInitiator::Decan && SurroundingsOf(scene) == Surroundings::HigherEducation)
            Occupations::Change(scene.MyEntity);
        TellOfDismissal(Words(scene, key), atWork ? SettingsProvider::Get<JobSettings>()._dismissalIcon
                                                  : SettingsProvider::Get<EducationSettings>()._dropOutSpriteSetting);
    }
};
REGISTER_SYSTEM(Bully);

} // namespace
