/*
 * Carries a prison job from the tap on an offer to the day it is left. `Run` drops the jobs of
 * those who are free, answers a tap, lets a year pass for the workers and asks for new offers
 * where they are due. Taps and the found gap become visits made of steps: a popup's button picks
 * the steps that follow, and these change the character's components and parameters. Falls in
 * diligence are tracked as they happen and read back when the year's praise is given.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/crime/prison/jobs/PrisonJobSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/WorldEvents.h"
#include "game/model/money/BankAccount.h"
#include "game/model/person/PersonEvents.h"
#include "game/model/tracker/Tracker.h"

using namespace Components;

namespace {

/// Taking a job, working it, leaving it; and the gap that one may find there.
class PrisonJobSystem : public PrisonActivity, public EventListener {
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Filter<ecs::Inc<WorldLoaded>> _loads{this};
    ecs::Filter<ecs::Inc<CharacterComponent, OccupationChanged>> _moved{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};
    ecs::Filter<ecs::Inc<PersonComponent, PrisonJobComponent>> _workers{this};
    ecs::Service<Tracker> _tracker{this};

    using Job = PrisonJobConfiguration;
    static const PrisonJobSettings& S() { return PrisonJobSettings::Get(); }
    static float Drawn(const Range& range) { return static_cast<float>(range.GetRandom()); }
    // Written by the listener and compared by `DiligenceFellLastYear`, so both must use this same
    // pair.
    static TrackPair FallOfDiligence() { return {TrackPairKey::Prison, "DiligenceDecrement"}; }

public:
    void Init() override {
        EventSystem::Subscribe<Npc_ParamValueChanged>(this, &PrisonJobSystem::OnNpcParamValueChanged);
    }

    void Run() override {
        PrisonActivity::Run();
        // Done before the year is worked, so that someone who has been freed gets neither pay nor
        // skills for it.
        for (ecs::Entity worker : _workers)
            if (!worker.At<PersonComponent>().Person->IsPrisoner()) worker.Remove<PrisonJobComponent>();
        for (ecs::Entity tap : _taps)
            if (Answer(tap.At<NavElementInteraction>())) break;
        // One year for each worker, however many such events there are in this run.
        if (!_years.Empty())
            for (ecs::Entity worker : _workers) WorkAYear(worker);
        // Comes after the jobs have been sorted out; `PrisonJobCreationSystem` turns the request
        // into offers.
        if (NeedsOffers()) Home().Post(GeneratePrisonJobRequest{});
    }

private:
    ActivityAbout About(Type) const override { return {.Words = S().Text}; }

    bool InPrison() const {
        auto me = CurrentCharacter();
        // There may be no current character, which counts as not being in prison.
        return me && me->IsPrisoner();
    }
    /// Nobody draws offers for a prison that the character is not in.
    bool NeedsOffers() const {
        ecs::Entity moved = _moved.First();
        // A move from one prison to another is not an arrival and keeps the offers. No previous
        // service at all does count as one, since the cast of a null pointer gives null.
        bool arrived = moved && !dynamic_cast<const Prison*>(moved.At<OccupationChanged>().PreviousService.get());
        // A loaded world needs them too, because offers are not saved.
        return (arrived || !_years.Empty() || !_loads.Empty()) && InPrison();
    }

    bool Answer(const NavElementInteraction& tap) {
        if (tap.Type == Type::QuitPrisonJob) {
            Happen({&PrisonJobSystem::Quit});
            return true;
        }
        // Gives null for a row of another kind as well as for a tap without an element; either way
        // the tap is left unanswered.
        auto* row = dynamic_cast<const EntityElement*>(tap.NavElement.get());
        if (tap.Type != Type::PrisonJobVacancy || !row || !row->Entity.Has<PrisonVacancyComponent>()) return false;
        Happen({Ask([vacancy = row->Entity](Visit& visit) { return Offer(visit, vacancy); })});
        return true;
    }

    /// The popups that follow bear its name and picture.
    static const Job& TurnTo(Visit& visit, PrisonJobType type) {
        const Job& job = S().PrisonJobConfigurationByType(type);
        visit.Title = job.Name();
        visit.Icon = job.Icon;
        return job;
    }
    static std::string WithArticle(std::string_view key, const Job& job) {
        // The name is put in lower case because it stands inside a sentence here, unlike in a
        // title.
        return StringUtils::Format(LocalizationProvider::GetRandom(S().Text, key), {text::Lower(job.Name())},
                                   ArticleFormat);
    }
    static Step Tell(std::string text, std::optional<HapticPattern> haptic) {
        // Holds its own copy of the text, as the step runs after the caller has returned.
        return Result([=](Visit&) { return Outcome(text, {}, haptic); });
    }
    static void GoHome(Visit& visit) { visit.World.Post(NavigationHome{}); }

    // ---- taking and leaving

    static DefaultPopup Offer(Visit& visit, ecs::Entity vacancy) {
        // A copy, since `take` runs later and destroys the vacancy that holds the original.
        const auto offer = vacancy.At<PrisonVacancyComponent>();
        const Job& job = TurnTo(visit, offer.PrisonJobType);
        // Drawn before the question is shown, so that the bars foretell just the amounts that
        // `take` applies.
        float authority = Drawn(S().AuthorityDecrementGetJob);
        float diligence = Drawn(S().DiligenceIncrementGetJob);
        auto expected = [&](Value value, float change) {
            return PrisonBar(value, visit.My(value).NormalizedValue(),
                             std::clamp((visit.My(value).Value() + change) / 100, 0.f, 1.f));
        };
        // Captures by value, the whole job configuration included, so nothing in it refers to this
        // call's locals.
        auto take = [=](Visit& taking) {
            // The years worked start from 0, and the pay is the one offered, not a new draw.
            taking.MyEntity().Put(PrisonJobComponent{0, offer.PrisonJobType, offer.DayIncome});
            taking.Me().AgeLog.AddRecord(WithArticle("get_job/agelog", job));
            taking.My(Value::Authority).Dec(authority);
            taking.My(Value::Diligence).Inc(diligence);
            taking.My(Value::Dangerous).Inc(-S().DangerousDecrementGetJob);
            // An accepted offer leaves the list; if refused it would stay, as nothing before this
            // point touches it.
            vacancy.Destroy();
            GoHome(taking);
            return Steps{Tell(WithArticle("get_job/content/result", job), HapticPattern::SoftImpact)};
        };
        return {.ContentText = WithArticle("get_job/content", job),
                .ActionsSettings = {visit.Button("ok", {take})},
                .InfoPriceSettings = {{visit.Text("vacancy_accept_salary"), MathUtils::ToMoneyString(offer.DayIncome)}},
                .InfoBarSettings = {expected(Value::Diligence, diligence), expected(Value::Authority, -authority),
                                    expected(Value::Dangerous, -S().DangerousDecrementGetJob)}};
    }

    Steps Quit(Visit& visit) {
        const auto* held = visit.MyEntity().TryGet<PrisonJobComponent>();
        // Without a job there is nothing to leave, and the visit has no steps.
        if (!held) return {};
        // Copied into the steps below, because `held` points to a component that `leave` removes.
        std::string name = TurnTo(visit, held->PrisonJobType).Name();
        auto question = [name](Visit& asking) {
            return DefaultPopup{.ContentText = asking.Text("dismissal/content", {name}),
                                .ActionsSettings = {asking.Button("no", {End()}), asking.Button("yes")}};
        };
        auto leave = [name](Visit& leaving) {
            leaving.Diary("dismissal/agelog", {text::Lower(name)});
            leaving.MyEntity().Remove<PrisonJobComponent>();
            GoHome(leaving);
        };
        // The job is removed only in the last step, after the question has been answered and the
        // result told.
        return {Ask(question), Tell(visit.Text("dismissal/content/result", {name}), HapticPattern::HeavyImpact), leave};
    }

    // ---- working

    void WorkAYear(ecs::Entity worker) {
        const Person& person = *worker.At<PersonComponent>().Person;
        // Counted before the test below, so with `YearToFindLetout` at 5 the gap can turn up at
        // the end of the fifth year.
        int years = ++worker.At<PrisonJobComponent>().YearsWorked;
        const auto held = worker.At<PrisonJobComponent>();
        // The other workers never find the gap; they only work, learn and earn.
        if (years >= S().YearToFindLetout && Roll() <= S().FindLetoutChance && worker.Has<CharacterComponent>())
            Happen({Ask(&PrisonJobSystem::Gap)});
        const Job& job = S().PrisonJobConfigurationByType(held.PrisonJobType);
        for (const auto& increase : job.SkillIncreases)
            person.Skills->Get(increase.SkillType)->Inc(Drawn(increase.Range));
        // The yearly rise is withheld from every worker if a fall was tracked, whoever it was that
        // slacked.
        if (Parameter* diligence = person.Parameters->Get(Value::Diligence); diligence && !DiligenceFellLastYear())
            diligence->Inc(Drawn(S().DiligenceIncrementAgePlus));
        // A day's pay of 20 over 200 drawn days brings 4000. A worker without a wallet earns
        // nothing.
        if (auto* wallet = worker.TryGet<Wallet>()) wallet->Money->Inc(held.DayIncome * Drawn(job.DaysPerYear));
    }

    /// When anybody slacks, nobody is praised.
    void OnNpcParamValueChanged(const Npc_ParamValueChanged& change) {
        // A value that is set but stays the same counts as a fall too. Nothing is tracked while
        // the current character is outside prison.
        if (change.ParameterType == Value::Diligence && change.ValueTo <= change.ValueFrom && InPrison())
            _tracker->Track(FallOfDiligence());
    }
    bool DiligenceFellLastYear() const {
        // The length of one turn of the calendar: 6 months in `HalfYear` mode, 12 otherwise.
        int step = WorldDate::MonthsInYear / (WorldDateModule::Mode() == WorldDateMode::HalfYear ? 2 : 1);
        WorldDate previousDate = WorldDateModule::CurrentDate() - WorldDate::FromMonths(step);
        for (const auto& track : _tracker->GetTracks<TrackPair>(previousDate))
            if (track.Data == FallOfDiligence()) return true;
        return false;
    }

    // ---- the gap

    DefaultPopup Gap(Visit& visit) {
        visit.Title = visit.Text("header/gap");
        // Takes the first row's picture for the popups that follow, whatever job is held; `at`
        // throws if there are no rows.
        visit.Icon = S().Configurations.at(0).Icon;
        Steps nothing{Noted("nothing/agelog"), Tell(visit.Text("nothing/content"), HapticPattern::MediumImpact)};
        return {.ContentText = visit.Text("content/gap"),
                .Icon = S().ChanceToEscapeIcon,
                .ActionsSettings = {visit.Button("escape/button", {&PrisonJobSystem::SlipThrough}),
                                    visit.Button("nothing/button", nothing),
                                    visit.Button("snitch/button", {&PrisonJobSystem::Report})}};
    }

    Steps SlipThrough(Visit& visit) {
        // At the default of 0.8, a roll of 0.8 or more fails. Failing costs nothing here but the
        // chance itself.
        if (Roll() >= S().EscapeChance)
            return {Tell(visit.Text("escape/content/fail"), {}), Noted("escape/agelog/fail")};
        visit.Icon = S().ChanceToEscapeIcon;
        // The request comes after the popup step, so the news is told before the escape is asked
        // for.
        return {Tell(visit.Text("escape/content"), HapticPattern::SoftImpact),
                [](Visit& out) { out.MyEntity().Put(PrisonEscapeRequest{}); }, Noted("escape/agelog")};
    }

    Steps Report(Visit& visit) {
        visit.My(Value::Diligence).Inc(Drawn(S().DiligenceIncrementSnitch));
        // A set amount, while the diligence gained is drawn from a range.
        visit.My(Value::Authority).Dec(S().AuthorityDecrementSnitch);
        if (Roll() < S().SentenceDecrementChance)
            Extensions::AddSentence(visit.MyEntity(), WorldDate::FromYears(S().SentenceDecrement));
        return {Noted("snitch/agelog"), Tell(visit.Text("snitch/content"), HapticPattern::SoftImpact)};
    }
};
REGISTER_SYSTEM(PrisonJobSystem);

} // namespace
