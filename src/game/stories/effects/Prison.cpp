/*
 * Applies the crime flags of an answer: longer sentences, escape requests and changes of the
 * prisoner's parameters. It also lets stories ask for the security level of a prison. One table
 * serves the character and NPCs alike, so the effects work on whichever person the target names.
 */
#include "game/crime/prison/Sentence.h"
#include "game/model/person/Person.h"
#include "game/stories/effects/StorySubjects.h"

using namespace Components;

namespace {

/// Danger is increased even by a loss; the other two lose what is said, whatever their multiplier.
StorySubjects::Effect ChangePrisoner(std::vector<std::pair<ParameterType, float>> changes) {
    return [=](const StoryTarget& target) {
        // DangerMinus20 calls Inc(-20), while DiligenceMinus20 calls Dec(20). Combined flags go
        // through their list in order, and a parameter the person lacks is skipped without
        // stopping the rest.
        for (auto [type, by] : changes)
            if (Parameter* parameter = target.Person.Parameters->Get(type))
                by > 0 || type == ParameterType::Dangerous ? parameter->Inc(by) : parameter->Dec(-by);
    };
}

} // namespace

REGISTER_STORY_SUBJECT(Prison) {
    using enum StoryResultPersonCrimeFlagChange;
    using enum ParameterType;
    // The cast is to a reference, so an occupation that is no AdultPrison throws std::bad_cast;
    // callers must check the kind first.
    subjects.SecurityLevelOf = [](const MainOccupation& prison) {
        return dynamic_cast<const AdultPrison&>(prison).SecurityLevel();
    };
    // This assignment replaces the whole table, unlike the inserts of other subjects, so an entry
    // registered elsewhere could be lost here.
    subjects.Crimes = {
        {SentenceExtendedBy5Years,
         [](const StoryTarget& target) { Extensions::AddSentence(target.Entity, WorldDate::FromYears(5)); }},
        {EscapeThePrison, [](const StoryTarget& target) { target.Entity.Put(PrisonEscapeRequest{}); }},
        {DangerPlus20, ChangePrisoner({{Dangerous, 20}})},
        {DangerPlus5, ChangePrisoner({{Dangerous, 5}})},
        {DangerMinus20, ChangePrisoner({{Dangerous, -20}})},
        {DangerMinus5, ChangePrisoner({{Dangerous, -5}})},
        {DiligencePlus20, ChangePrisoner({{Diligence, 20}})},
        {DiligencePlus5, ChangePrisoner({{Diligence, 5}})},
        {DiligenceMinus20, ChangePrisoner({{Diligence, -20}})},
        {DiligenceMinus5, ChangePrisoner({{Diligence, -5}})},
        {RespectPlus20, ChangePrisoner({{Authority, 20}})},
        {RespectPlus5, ChangePrisoner({{Authority, 5}})},
        {RespectMinus20, ChangePrisoner({{Authority, -20}})},
        {RespectMinus5, ChangePrisoner({{Authority, -5}})},
        {RespectPlus5DangerPlus5DiligenceMinus5, ChangePrisoner({{Authority, 5}, {Dangerous, 5}, {Diligence, -5}})},
        {RespectMinus5DangerMinus5DiligencePlus5, ChangePrisoner({{Authority, -5}, {Dangerous, -5}, {Diligence, 5}})}};
}
