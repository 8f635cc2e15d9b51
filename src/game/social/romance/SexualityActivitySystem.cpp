/*
 * Lets the character choose whom they love and makes the NPCs react. When the year turns, other
 * people who have just come of age get a generated orientation, while for the current character a
 * question is posted at home. In a later frame, once the year is told, that question starts a
 * visit with the first-time steps; other visits get their steps from Flow. A choice that differs
 * from the present one leads to Change, which settles the question, collects the reactions, tracks
 * the visit and stores the choice. That track then locks the activity for a year.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/activities/common/Visits.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/WorldDateModule.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/person/RoleComponents.h"
#include "game/model/person/settings/SexualitySettings.h"
#include "game/model/tracker/Tracker.h"
#include "game/save/OpenQuestion.h"
#include "game/social/RelationComponents.h"
#include "game/social/romance/Feelings.h"
#include "game/social/romance/SexEvents.h"
#include "game/stories/telling/YearTold.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

namespace {

// The pipeline has places for these two; the steps of a visit need no events between them.
struct ConfirmSexualityChanging {};
struct SexualityChanged {};
REGISTER_ONE_FRAME(ConfirmSexualityChanging);
REGISTER_ONE_FRAME(SexualityChanged);

/// The character says whom they love: once on coming of age, and from then on at most once a year.
class SexualityActivitySystem : public Activity {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<PersonComponent>, ecs::Exc<CharacterComponent>> _others{this};
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<ServiceNpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<OpenQuestion>> _questions{this};
    ecs::Service<ITracker> _tracker{this};

public:
    SexualityActivitySystem() : Activity(Type::Sexuality) {}

    void Run() override {
        Activity::Run();
        if (!_years.Empty()) ComeOfAge();
        // Earlier it could be left out on the way into a cell, or out of one.
        if (_questions.Empty() || !_years.Empty() || !IsYearTold(Home())) return;
        // A question posted by ComeOfAge waits for a frame without the year event, because the
        // check above returns while _years holds one. The steps are passed in so that the visit
        // runs as the first time and not with Flow's Choice(false).
        for (ecs::Entity question : _questions)
            if (question.At<OpenQuestion>().BeginAsking(QuestionKind::WhomILove))
                Start(Type::Sexuality, {.Steps = Choice(true)});
    }

private:
    void ComeOfAge() {
        for (ecs::Entity entity : _others)
            if (Person& person = *entity.At<PersonComponent>().Person; HasJustComeOfAge(person))
                person.Sexuality = WorldGenerator::GenerateSexOrientation(person.AgeInYears());
        if (auto me = CurrentCharacter(); me && HasJustComeOfAge(*me))
            Home().Post(OpenQuestion{QuestionKind::WhomILove, me->Id});
    }

    static const SexualitySettings& Values() { return SettingsProvider::Get<SexualitySettings>(); }
    static std::string NameOf(Sexuality sexuality) { return CommonText("sexuality_" + reflect::NameOf(sexuality)); }

    // The months past the age limit must lie in a window of 6 or 12 months, so a person passes
    // once if dates advance by that much. With a limit of 18, someone aged 18 years and 3 months
    // gives 3 and passes; a year later 15 fails, and in half-year mode 9 fails after six months. A
    // setting below AdultAge has no effect here.
    static bool HasJustComeOfAge(const Person& person) {
        const int months = (person.Age() - WorldDate::FromYears(std::max(Values()._age, AdultAge))).TotalMonths();
        return months >= 0 && months < (WorldDateModule::Mode() == WorldDateMode::HalfYear ? 6 : 12);
    }

    ActivityAbout About(Type) const override {
        return {.MinAge = Values()._age,
                .Words = Values()._text,
                .Header = "title",
                .ForAdults = true,
                .Locked = ChangedWithinYear() ? "locked" : ""};
    }

    // Goes from the last track back and stops at the first that is a year old, which relies on the
    // tracks lying in order of date. The choice made on coming of age counts too, since Change
    // tracks both kinds of visit.
    bool ChangedWithinYear() const {
        auto visits = _tracker->GetTracks<ActivityVisit>();
        for (std::size_t i = visits.size(); i-- > 0;) {
            if ((WorldDateModule::CurrentDate() - visits[i].WorldDate()).TotalYears() >= 1) break;
            if (visits[i].Data.Id == reflect::NameOf(Type::Sexuality)) return true;
        }
        return false;
    }

    Steps Flow(Visit&) override { return Choice(false); }

    // The lambdas run after this call has returned, so isFirst is captured by value.
    Steps Choice(bool isFirst) {
        Steps steps{Ask([isFirst](Visit& visit) { return Choose(visit, isFirst); }),
                    [this](Visit& visit) {
                        // Picking what one already is settles the question and ends the visit, so
                        // no NPC reacts and Change does not run.
                        if (visit.Chosen<Sexuality>() != visit.Me().Sexuality) return;
                        Settle();
                        visit.End();
                    },
                    Ask(Confirm), [this, isFirst](Visit& visit) { Change(visit, isFirst); }};
        // Told names the stored sexuality, so it has to come after Change.
        if (!isFirst) steps.push_back(Result(Told));
        return steps;
    }

    // The first time there is no close button, so the character has to pick something; later the
    // popup may be closed without a choice.
    static DefaultPopup Choose(Visit& visit, bool isFirst) {
        auto choice = std::make_shared<DropdownSettings<Sexuality>>();
        choice->Title = visit.Text("dropdown");
        for (Sexuality sexuality : reflect::ValuesOf<Sexuality>()) {
            auto& entry = choice->Add(Extensions::Capitalize(NameOf(sexuality)), sexuality);
            if (sexuality == visit.Me().Sexuality) choice->SetDefaultElement(entry);
        }
        return {.ContentText = visit.Text(isFirst ? "choose/firsttime" : "choose/description"),
                .ActionsSettings = {visit.ChoiceButton("ok")},
                .DropdownSettings = {choice},
                .CloseButtonActive = !isFirst};
    }

    static DefaultPopup Confirm(Visit& visit) {
        return {.ContentText = visit.Text("confirm/text"),
                .ActionsSettings = {visit.Button("confirm/btn"), visit.Button("no", {Back()})},
                .CloseButtonActive = false};
    }

    // Flow's visits come here too, so a question still open is not asked again after the character
    // has answered it that way.
    void Settle() {
        for (ecs::Entity question : _questions)
            if (question.At<OpenQuestion>().Kind == QuestionKind::WhomILove) question.Destroy();
    }

    void Change(Visit& visit, bool isFirst) {
        Settle();
        const auto chosen = visit.Chosen<Sexuality>();
        for (ecs::Entity npc : _npcs) React(npc, chosen);
        visit.MyEntity().Put(CharacterSexualChanging{});
        Visits::Track(visit.Id());
        visit.Me().Sexuality = chosen;
        visit.Diary(isFirst ? "agelog/firsttime" : "agelog/main", {NameOf(chosen)});
    }

    static ResultPopup Told(Visit& visit) {
        return {.ContentText = visit.Text("result", {NameOf(visit.Me().Sexuality)}),
                .HapticType = HapticPattern::MediumImpact};
    }

    static void React(ecs::Entity entity, Sexuality chosen) {
        const Npc& npc = *entity.At<NpcComponent>().Npc;
        const std::string relation = npc.IsFamilyMember() ? reflect::NameOf(npc.FamilyRelationship)
                                                          : reflect::NameOf(npc.PersonalRelationship());
        float change =
            Values()._reactions.GetReaction(Feelings::Value(npc, ParameterType::Conformity), relation, npc.Sexuality);
        if (npc.FamilyRelationship == FamilyRelationshipType::Kid &&
            npc.AgeInYears() < SettingsProvider::Get<EducationSettings>()._primarySchoolAge)
            change = 0;

        // Who took the first change badly does not take the second one worse.
        auto& known = entity.GetOrAdd<SexualityReaction>();
        // This is the second change the NPC sees, after a first one that cost something. If the
        // first gave -20, going back to Straight returns half of it, +10, and another choice gives
        // 0. From the third change on, Iteration is above 1 and the value from the settings counts
        // again.
        if (known.Iteration == 1 && known.RelationhipReaction < 0) {
            const bool isBack = known.CharacterSexuality != Sexuality::Straight && chosen == Sexuality::Straight;
            change = isBack ? -0.5f * known.RelationhipReaction : 0;
        }
        // known refers to the stored component, so it may be overwritten only after the old values
        // have been read above.
        known = {chosen, change, known.Iteration + 1};
        Feelings::Relationship(npc).Inc(change);
    }
};
REGISTER_SYSTEM(SexualityActivitySystem);

} // namespace
