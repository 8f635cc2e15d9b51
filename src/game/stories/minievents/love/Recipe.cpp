/*
 * Offers a couple a folk ritual for a baby. Fits holds the conditions on both of us and serves the
 * trigger as well as CanStart, which adds that she must not be pregnant yet. Trying the ritual is
 * rolled against her sympathy, the video makes it certain and gives several children, and laughing
 * at it only risks her temper. Conceive is the one place where a pregnancy begins.
 */
#include "game/health/fertility/MakeKidsSettings.h"
#include "game/health/fertility/clinics/Clinics.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/RoleComponents.h"
#include "game/stories/minievents/MiniEvent.h"

namespace MiniEvents {
namespace {

/// Her grandmother had a recipe for everything, even for a baby.
class AAConfiguration00013 : public MiniEvent {
public:
    explicit AAConfiguration00013(std::string id) : MiniEvent(std::move(id)) {
        On<SexCommunicationResult>(0.3f, Fits);
        Life(1);
        BackAtHome();
    }

private:
    // Takes a Cast, so trigger and scene share one rule. WithPartner stands first, ahead of the
    // reads of Npc(0).
    static bool Fits(const Cast& c) {
        return c.WithPartner() && c.AgeIn(18, 65) && c.Me().Gender == Genders::Male &&
               c.Npc(0).Gender == Genders::Female && c.Npc(0, Sympathy) >= 50 && c.Npc(0, Relationship) >= 50 &&
               !MakeKidsSettings::IsTooLateFor(c.Npc(0)) && !Clinics::WasSterilised();
    }

    // Fits goes first, so her entity is asked for only once she is known to be my partner.
    bool CanStart(Scene& s) const override { return Fits(s) && !s.NpcEntity(0).Has<Components::PregnancyComponent>(); }

    void Ask(Scene& s) const override {
        s.ArgumentsFrom({"ritual"});
        s.Face(0, Delight).Bars({"relationship", "sympathy1"});
        s.Choice(TryIt);
        s.VideoChoice(ByTheBook);
        s.Choice(LaughAtIt);
    }

    static void TryIt(Scene& s) {
        // One roll settles both the pregnancy and the outcome, so the two cannot disagree about
        // it. Sympathy of 60 succeeds up to a roll of 60.
        bool works = s.Roll() <= s.Npc(0, Sympathy);
        if (works) Conceive(s, 1);
        Outcome outcome = s.Outcome(works ? "1_1" : "1_2");
        if (works)
            outcome.Me(Happiness, 10).Me(Stress, 5).Npc(0, Happiness, 15).Npc(0, Relationship, 10);
        else
            outcome.Me(Happiness, -5).Me(Stress, 10).Npc(0, Happiness, -15).Npc(0, Relationship, 5);
        outcome.Face(0, InLove).Bars({"relationship", "your_happiness", "stress"});
    }

    static void ByTheBook(Scene& s) {
        // Kept in a variable because both comparisons must see the same draw: 5 gives four
        // children, 10 gives three, 40 gives two.
        float draw = s.Draw();
        Conceive(s, draw < 10 ? 4 : draw < 40 ? 3 : 2);
        s.Outcome("2_1")
            .Me(Happiness, 10)
            .Me(Stress, -10)
            .Npc(0, Happiness, 20)
            .Npc(0, Relationship, 10)
            .Face(0, InLove)
            .Bars({"your_happiness", "stress", "relationship", "her_happiness"});
    }

    static void LaughAtIt(Scene& s) {
        // Fits wanted at least 50 of each when the scene began, so this mean starts at 50 or more
        // and the milder ending is well within reach.
        if (s.Roll() <= (s.Npc(0, Sympathy) + s.Npc(0, Relationship)) * 0.5f)
            s.Outcome("3_1").Npc(0, Relationship, -5).Face(0, Sad).Bars({"relationship"});
        else
            s.Outcome("3_2")
                .Me(Happiness, -5)
                .Me(Stress, -5)
                .Npc(0, Relationship, -15)
                .Face(0, Angry)
                .Bars({"stress", "your_happiness", "relationship"});
    }

    static void Conceive(Scene& s, int children) {
        if (ecs::Entity mother = s.NpcEntity(0))
            mother.Put(Components::PregnancyComponent{.ParentFirstId = s.Me().Id,
                                                      .ParentSecondId = s.Npc(0).Id,
                                                      .CountKid = children,
                                                      .EggOwnerBirthCharacteristics = {s.Npc(0).Race},
                                                      .SpermOwnerBirthCharacteristics = {s.Me().Race},
                                                      .DateConception = WorldDateModule::CurrentDate()});
    }
};
REGISTER_INTERACTIVITY(AAConfiguration00013, "AA_ROM_00013");

} // namespace
} // namespace MiniEvents
