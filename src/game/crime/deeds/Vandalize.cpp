/*
 * Runs the deed of wrecking something, alone or in company. About sets the age limit, and Flow
 * lines up the steps: the yearly limit, a popup asking who comes along, the count of the visit,
 * the loss of karma and then the damage. The popup's dropdown holds Accomplice values, and Damage
 * reads the chosen one back from the visit. One draw there decides between success and being
 * caught.
 */
#include "engine/ecs/Catalog.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/model/person/RoleComponents.h"

using namespace Components;

REGISTER_SETTINGS(VandalizeSettings);

namespace {

class Vandalize : public Deed {
    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>, ecs::Exc<ServiceNpcComponent, IsDeathEvent>> _npcs{this};

public:
    Vandalize() : Deed(Type::Vandalize) {}

private:
    /// Who comes along only colours the diary.
    struct Accomplice {
        std::string DiaryKey, Name;
    };

    static const VandalizeSettings& S() { return SettingsProvider::Get<VandalizeSettings>(); }

    ActivityAbout About(Type) const override { return ForAnybodyFrom(S().MinAge, S().LocalizedText); }

    Steps Flow(Visit&) override {
        // Karma and the count come before Damage, so they are the same for success and for being
        // caught.
        return {PerYear(S().PerYears), Ask(&Vandalize::Offer), &CountVisit, &LoseKarma, &Vandalize::Damage};
    }

    static bool WouldCome(const Npc& npc) {
        // The relationship has to be above MinRelationship: a value equal to it is not enough,
        // while an age equal to MinAge is.
        return npc.FamilyRelationship != FamilyRelationshipType::Parent && !npc.IsBoss() && !npc.IsTeacher() &&
               npc.AgeInYears() >= S().MinAge &&
               npc.Parameters->Get(ParameterType::Relationship)->Value() > S().MinRelationship &&
               !npc.RelationshipStatus().empty();
    }

    DefaultPopup Offer(Visit& visit) {
        auto company = std::make_shared<DropdownSettings<Accomplice>>();
        company->Title = visit.Text("dropdown");
        company->Add(visit.Text("dropdown_solo"), {"success_agelog", ""});
        company->Add(visit.Text("dropdown_stranger"), {"success_agelog_with_stranger", ""});
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = NpcOn(entity); WouldCome(npc))
                company->Add(npc.FullNameAndRelationship(), {"success_agelog_with_npc", npc.FullName()});
        return {.ContentText = visit.Text("content"),
                .ActionsSettings = {visit.ChoiceButton("ok")},
                .DropdownSettings = {company}};
    }

    void Damage(Visit& visit) {
        float draw = RollPercent();
        Crime& crime = Commit(visit, CrimeType::Vandalize);
        // SuccessChance is in percent and the limit itself still succeeds: with 40, a draw of 40
        // gets away and 40.5 is caught. The crime is committed by then, whichever way it goes.
        if (draw > S().SuccessChance) return Caught(visit, crime);
        std::string done = visit.Text("success_text");
        auto [key, name] = visit.Chosen<Accomplice>();
        visit.Diary(key, {done, name});
        visit.Show(
            ResultPopup{.ContentText = visit.Text("success") + " " + done, .HapticType = HapticPattern::MediumImpact});
    }
};
REGISTER_SYSTEM(Vandalize);

} // namespace
