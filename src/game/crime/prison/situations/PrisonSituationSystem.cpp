/*
 * Turns a drawn PrisonSituationRequest into a popup question, and the chosen answer into a chain
 * of steps. Run picks out the requests of its own type, Begin asks the question with a button for
 * each of the Answers, and StepsOf builds what follows a button.
 */
#include "game/crime/prison/situations/PrisonSituationSystem.h"

#include "game/model/tracker/Tracker.h"
#include "game/ui/facade/Model.h"

using namespace Components;

void PrisonSituationBase::Run() {
    PrisonActivity::Run();
    for (ecs::Entity request : _situationRequests) {
        auto me = CurrentCharacter();
        if (!me || !Listed() || request.At<PrisonSituationRequest>().SituationType != Listed()->prisonSituationType)
            continue;
        Begin(_manner.WithSomebody ? Participant(*me) : ecs::Entity());
    }
}

ActivityAbout PrisonSituationBase::About(Type) const {
    return {.Words = Listed() ? Listed()->_localizedText : LocalizedText{},
            .Header = "title",
            .ForAdults = _manner.ForAdults,
            .NeedsCompanion = _manner.WithSomebody};
}

void PrisonSituationBase::Begin(ecs::Entity participant, std::string openQueue) {
    // Asked only for a listed situation, as the last line of Begin sees to, so Listed() can be
    // dereferenced here.
    auto question = [this](Visit& visit) {
        visit.Icon = Listed()->_spriteSetting;
        DefaultPopup popup{.ContentText = Told(visit, "content")};
        for (const Answer& answer : Answers())
            popup.ActionsSettings.push_back(
                visit.Button([&](Visit&) { return Told(visit, "button_" + answer.Button); }, StepsOf(answer)));
        return popup;
    };
    Happen(Listed() ? Steps{Ask(question)} : Steps{}, participant, std::move(openQueue));
}

VisitFlow PrisonSituationBase::StepsOf(const Answer& answer) {
    // The changes are copied because the Answer belongs to a temporary list that is gone by the
    // time a button is pressed.
    Steps steps{[this, changes = answer.Changes](Visit& visit) {
        Remember(visit);
        if (_manner.Tracked)
            Vitora::Model::Instance().GetTracker()->TrackMany<TrackPair>(
                {{TrackPairKey::PrisonEvent, Listed()->prisonSituationType}});
        for (auto [value, amount] : changes) visit.My(value).Inc(amount);
    }};
    // Goes before the result, so that Bars already reads what these steps changed.
    steps.insert(steps.end(), answer.Does.begin(), answer.Does.end());
    std::string result = "result_" + answer.Result;
    steps.push_back(Noted(result + "_agelog"));
    steps.push_back(Result([result](Visit& visit) {
        return Outcome(Told(visit, result), Bars(visit, {Value::Dangerous, Value::Authority, Value::Diligence}), {});
    }));
    steps.insert(steps.end(), answer.Afterwards.begin(), answer.Afterwards.end());
    return steps;
}

VisitStep PrisonSituationBase::Fight() {
    // Fights the visit's companion, so it is for situations that have one.
    return [](Visit& visit) { StartFight(visit, visit.CompanionNpc()); };
}

VisitStep PrisonSituationBase::ByChance(float percent, Steps then, Steps otherwise) {
    // At 30, a roll of 30 still takes `then`. An empty `otherwise` adds no steps.
    return [=](Visit&) { return RollPercent() <= percent ? then : otherwise; };
}
