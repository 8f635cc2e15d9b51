/*
 * Lets a prisoner write to somebody outside, which raises Happiness and lowers Stress, by less as
 * letters add up. One list of recipients serves twice: empty, it locks the activity, and otherwise
 * it fills the dropdown. The choice made there is what the last step reads, so the steps cannot be
 * swapped.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Rewards.h"
#include "game/crime/prison/PrisonActivity.h"
#include "game/model/person/RoleComponents.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

struct PrisonLetterSettings : Settings::Base {
    FIELDS(PrisonLetterSettings, CountPerIteration, HappinessReward, StressReduce, Text)
    int CountPerIteration = 4;
    Range HappinessReward{2, 7}, StressReduce{2, 5};
    LocalizedText Text{"crime/PrisonLetter"};
};
REGISTER_SETTINGS(PrisonLetterSettings);

namespace {

class PrisonLetter : public PrisonActivity {
    // Service NPCs are kept out here; `Recipients` sifts the others.
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<ServiceNpcComponent>> _npcs{this};

public:
    PrisonLetter() : PrisonActivity(Type::PrisonLetter) {}

private:
    static const PrisonLetterSettings& S() { return ActivitiesSettings::Get<PrisonLetterSettings>(); }
    ActivityAbout About(Type) const override {
        return {.Words = S().Text,
                .Title = "title",
                .Description = "description",
                .Locked = Recipients().empty() ? "nobody" : ""};
    }
    Steps Inside(Visit&) override {
        return {Limit(S().CountPerIteration), Ask(&PrisonLetter::Address), Result(&PrisonLetter::Send)};
    }

    // Built anew on each call, so a change in somebody's status shows the next time. To be listed,
    // an NPC must be out of prison and have a relationship status that is not empty.
    std::vector<std::shared_ptr<Npc>> Recipients() const {
        std::vector<std::shared_ptr<Npc>> outside;
        for (ecs::Entity entity : _npcs)
            if (const auto& npc = entity.At<NpcComponent>().Npc;
                !npc->IsPrisoner() && !npc->RelationshipStatus().empty())
                outside.push_back(npc);
        return outside;
    }

    // The entries are `std::shared_ptr<Npc>`, and `Send` asks for the choice by that very type;
    // change both together.
    DefaultPopup Address(Visit& visit) {
        return {.ContentText = visit.Text("text"),
                .ActionsSettings = {visit.ChoiceButton("btn")},
                .DropdownSettings = {DropdownOf(visit.Text("pick"), Recipients(), &Npc::FullNameAndRelationship)}};
    }

    ResultPopup Send(Visit& visit) {
        // Relies on a choice having been made in `Address`, as it is dereferenced without a check.
        const Npc& addressee = *visit.Chosen<std::shared_ptr<Npc>>();
        const std::string name = ScreenUtils::AtHome(addressee, addressee.FirstName);
        // Read before this letter is tracked, and shared by both effects.
        float share = Visits::Fading(visit.Id(), S().CountPerIteration);
        visit.My(Value::Happiness).Inc(share * Rewards::Real(S().HappinessReward));
        visit.My(Value::Stress).Dec(share * Rewards::Real(S().StressReduce));
        visit.Diary("agelog", {name});
        Visits::Track(visit.Id());
        return Outcome(visit.Text("done", {name}));
    }
};
REGISTER_SYSTEM(PrisonLetter);

} // namespace
