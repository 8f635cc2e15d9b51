/*
 * Works out what a surrogate costs and leads a couple from the list of women to the news about a
 * child. Run turns taps into visits: one on the entry fills the list if need be and lets an
 * unwilling partner say no, one on a woman's row starts Flow. From there the visit carries the
 * state: the woman is kept in Chosen, the partner is the companion, and the donors are read from
 * the dropdowns. The two consent to it or not at different points, the partner before the list and
 * the woman after the payment.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/health/fertility/clinics/Clinics.h"
#include "game/health/fertility/clinics/SurrogatesSettings.h"
#include "game/life/creation/npcs/ActivityNpcs.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/social/Marriage.h"
#include "game/ui/ScreenEvents.h"

using namespace Components;

REGISTER_SETTINGS(SurrogatesSettings);

int SurrogatesSettings::CalculateCost(const Npc& npc) const {
    // The age bonus is still paid at exactly _maxAgeCriteria.
    int fee = npc.AgeInYears() <= _maxAgeCriteria ? _ageBonusCost : 0;
    // Without a completed education there is nothing to look up, and no bonus.
    if (auto education = npc.FindLastCompletedEducation();
        education && std::ranges::count(_higherEducation, education->Settings()._educationGroup) > 0)
        fee += _educationBonusCost;
    for (ParameterType type : {ParameterType::Smarts, ParameterType::Looks, ParameterType::Crazy})
        fee += ParameterCost(*npc.Parameters->Get(type));
    // Parameters below 50 take money off, so the sum can even fall below zero; _minCost is the
    // floor.
    return std::max(_minCost, fee);
}

// The part of the value inside the range is priced by its distance from 50, the rest by the big
// step. With a range of 30 to 70 and steps of 10 and 50, a value of 80 gives 10 * 20 + 50 * 10 =
// 700, and a value of 20 gives 10 * -20 + 50 * -10 = -700. The range needs Min no greater than
// Max, as std::clamp demands.
int SurrogatesSettings::ParameterCost(const Parameter& parameter) const {
    // The fraction is cut off: 70.9 is priced as 70.
    int value = static_cast<int>(parameter.Value());
    int within = std::clamp(value, _rangeParameterCost.Min, _rangeParameterCost.Max);
    return _stepCostLow * (within - 50) + _stepCostBig * (value - within);
}

namespace {

/// Opens a list of women who would carry a child for a man and his partner; a tap on one of them starts the visit. Its
/// companion is the partner.
class SurrogatesActivity : public Activity {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};
    // Women still to be had; AskHer takes one out by removing her SurrogateComponent.
    ecs::Filter<ecs::Inc<NpcComponent, SurrogateComponent>, ecs::Exc<IsDeathEvent>> _surrogates{this};

public:
    SurrogatesActivity() : Activity(Type::Surrogate) {}

    void Run() override {
        Activity::Run();
        for (ecs::Entity entity : _taps) {
            // A copy, so that nothing below depends on the component staying in place while a
            // visit starts.
            const auto tap = entity.At<NavElementInteraction>();
            if (tap.Type == Type::Surrogate) OnListAskedFor();
            // The same woman may be tapped on other screens too, so her row counts only while this
            // list is the current point. An element of another kind, or none, makes the cast null.
            if (auto* row = dynamic_cast<EntityElement*>(tap.NavElement.get());
                row && tap.Type == Type::NpcScreen && row->Entity.Has<SurrogateComponent>() && ListIsOpen())
                Start(Type::Surrogate, {.Companion = row->Entity});
        }
    }

    bool CanDisplay(Type) override { return CurrentCharacter() && CurrentCharacter()->Gender != Genders::Female; }
    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    // False stops the click for a refusing partner; Run still sees the tap, and OnListAskedFor
    // tells of the refusal.
    bool OnClick(Type) override { return !RefusingPartner(); }
    std::optional<NavigationScreenData> GetScreenData(Type type) override {
        auto data = NavigationUtils::GetElementScreenData(Blocks, NavigationBlockType::Main, type);
        data.Title = LocalizationProvider::GetRandom(S()._text, "header");
        return data;
    }

private:
    struct Chosen {
        ecs::Entity Entity;
        std::shared_ptr<::Npc> Npc;
    };

    static const SurrogatesSettings& S() { return ActivitiesSettings::Get<SurrogatesSettings>(); }

    // The entry only leads to the list; visits begin with the calls of Start in this class.
    bool StartsVisit(Type) const override { return false; }
    ActivityAbout About(Type) const override {
        return {.MinAge = S()._accessAge,
                .Words = S()._text,
                .Header = "header",
                .ForAdults = true,
                .NeedsCompanion = true,
                .Locked = RelationshipUtils::HasRelationship() ? "" : "locked/partner"};
    }

    // ---- the list

    bool ListIsOpen() const {
        auto point = NavigationUtils::GetCurrentPoint(ActiveBlocks, NavigationBlockType::Main);
        return point && point->Type == Type::Surrogate;
    }

    // Gives the partner if they refuse, else an empty entity, also when there is no partner.
    // Reaching the limit is enough: with a limit of 60, a conformity of 60 refuses and 59 does
    // not.
    static ecs::Entity RefusingPartner() {
        const ecs::Entity partner = RelationshipUtils::HasRelationship();
        const bool refuses =
            partner && partner.At<NpcComponent>().Npc->Parameters->Get(ParameterType::Conformity)->Value() >=
                           S()._conformintyAccess;
        return refuses ? partner : ecs::Entity();
    }

    void OnListAskedFor() {
        // New women are asked for only when none is left, so opening the list again shows the same
        // ones, and one who has been taken is not replaced at once.
        if (_surrogates.Empty())
            for (ecs::Entity character : _characters)
                Home().Post(GenerateSurrogatesRequest{character.At<CharacterComponent>().WorldId, S()._countSurrogates,
                                                      S()._ageRange});
        Step refuse = [](Visit& visit) { return Decline(visit, "decline/partner", visit.CompanionNpc()); };
        // This visit brings its own single step, so it has no chosen woman and no payment.
        if (ecs::Entity partner = RefusingPartner())
            Start(Type::Surrogate, {.Companion = partner, .Steps = Steps{refuse}});
    }

    // Serves the partner and the surrogate alike; the key selects the words, and the same key with
    // "/agelog" those of the log.
    static Steps Decline(Visit& visit, const std::string& key, const std::shared_ptr<Npc>& who) {
        visit.Me().AgeLog.AddRecord(Clinics::About(visit, key + "/agelog", *who));
        // The lambda runs later than this call, so it holds copies of the key and of the shared
        // pointer rather than the references.
        return {Refuse({[=](Visit& told) { return Clinics::About(told, key, *who); }, {}, HapticPattern::HeavyImpact})};
    }

    // ---- one of them

    Steps Flow(Visit& visit) override {
        // The visit starts with the tapped woman as companion. She has to be put aside before the
        // next line gives that place to the partner, whom all later steps expect there.
        visit.Kept<Chosen>() = {visit.Companion, visit.CompanionNpc()};
        visit.Companion = RelationshipUtils::HasRelationship();
        return {Ask(&SurrogatesActivity::Profile),
                &SurrogatesActivity::EndUnlessAllAreThere,
                Ask(&SurrogatesActivity::Contract),
                &SurrogatesActivity::EndUnlessAllAreThere,
                Treatment::Pay(HapticPattern::MediumImpact),
                &SurrogatesActivity::AskHer,
                Result(&SurrogatesActivity::Tell)};
    }

    // Stands after each of the two popups, the second time right before the payment, so that no
    // one pays once the woman is gone or the partner is no longer a close one.
    void EndUnlessAllAreThere(Visit& visit) {
        const Chosen& her = visit.Kept<Chosen>();
        if (!her.Entity || !Adults(*her.Npc) || !visit.CompanionNpc()->IsClosePartner()) visit.End();
    }

    DefaultPopup Profile(Visit& visit) {
        const Npc& her = *visit.Kept<Chosen>().Npc;
        auto line = [&](const char* title, const std::shared_ptr<MainOccupation>& occupation) {
            // A missing occupation is shown as "none".
            return InfoTextSettings{
                .Title = visit.Text(title),
                .Value = Extensions::Capitalize(occupation ? occupation->Name(&her) : visit.Text("none"))};
        };
        auto bar = [&](const char* title, ParameterType type) {
            return InfoBarSettings{.Title = visit.Text(title),
                                   .Value = her.Parameters->Get(type)->NormalizedValue(),
                                   .InvertValue = type == ParameterType::Crazy};
        };
        const int cost = S().CalculateCost(her);
        InfoPriceSettings fee = visit.PriceLine("cost", static_cast<float>(cost));
        // Replaces the number as PriceLine writes it with plain digits.
        fee.Value = std::to_string(cost);
        return {.ContentText =
                    StringExtensions::SizeTag(her.FullName(), 65) + "\n\n" + Clinics::About(visit, "content", her),
                .ActionsSettings = {visit.Button("select/button")},
                .InfoTextSettings = {{.Title = visit.Text("age"), .Value = std::to_string(her.AgeInYears())},
                                     line("education_parameter", her.FindLastCompletedEducation()),
                                     line("nav_title_id_OccupationScreen", her.CurrentOccupation)},
                .InfoPriceSettings = {fee},
                .InfoBarSettings = {bar("profilePopup_looks", ParameterType::Looks),
                                    bar("profilePopup_smarts", ParameterType::Smarts),
                                    bar("profilePopup_crazy", ParameterType::Crazy)}};
    }

    DefaultPopup Contract(Visit& visit) {
        const Npc &her = *visit.Kept<Chosen>().Npc, &partner = *visit.CompanionNpc();
        auto eggs = std::make_shared<DropdownSettings<std::string>>();
        auto sperm = std::make_shared<DropdownSettings<std::string>>();
        auto add = [&](DropdownSettings<std::string>& donors, const Person& person, const std::string& who) {
            donors.Add(visit.Text("two_params", {person.FullName(), who}), person.Id);
            // A sole donor is preselected. Once a second is added the index becomes -1, which
            // points at no entry, so neither man is suggested.
            donors.DefaultIndex = donors.DropdownContent.size() == 1 ? 0 : -1;
        };
        eggs->Title = visit.Text("egg_donor/title");
        add(*eggs, her, visit.Text("surrogate"));
        sperm->Title = visit.Text("sperm_donor/title");
        add(*sperm, visit.Me(), visit.Text("you"));
        // A male partner is a second possible father; otherwise the player is the only one listed.
        if (partner.Gender == Genders::Male) add(*sperm, partner, partner.PersonalRelationshipStatus());
        // AskHer reads the answers by position, eggs as 0 and sperm as 1, so the order of the
        // dropdowns must stay in step with it.
        return {.ContentText = Clinics::About(visit, "choosing/content", her),
                .ActionsSettings = {visit.Button("decline/button", {End()}), visit.ChoiceButton("accept/button")},
                .DropdownSettings = {eggs, sperm}};
    }

    /// When she says no the visit ends before its result, and the fee comes back.
    Steps AskHer(Visit& visit) {
        const Chosen& her = visit.Kept<Chosen>();
        const Npc& partner = *visit.CompanionNpc();
        // Only a partner of this one status risks her refusal; with others no draw is made.
        if (partner.PersonalRelationship() == PersonalRelationshipType::SignificantOther &&
            Roll() <= S()._chanceRejectBySurrogate)
            return Decline(visit, "decline/surrogate", her.Npc);
        // From here she is off the list, whether or not a child is conceived.
        her.Entity.Remove<SurrogateComponent>();
        Home().Post(RefreshActionScreenButtons{}).Put(UpdateCurrentScreen{});
        // The steps returned here come before Tell, which asks for their outcome.
        return Clinics::Conceive(visit, {.ParentFirstId = visit.Me().Id,
                                         .ParentSecondId = partner.Id,
                                         .EggsOwnerId = visit.Chosen<std::string>(0),
                                         .SpermOwnerId = visit.Chosen<std::string>(1),
                                         .ConceptionKidType = ConceptionKidType::Surrogate});
    }

    ResultPopup Tell(Visit& visit) {
        bool conceived = Clinics::Conceived(visit);
        // A failed attempt gives back half of what was paid: 3000 of a fee of 6000.
        if (!conceived && visit.Price != 0) visit.MyEntity().At<Wallet>().Money->Inc(visit.Price / 2);
        const Npc& her = *visit.Kept<Chosen>().Npc;
        std::string key = conceived ? "successful/result" : "unsuccessful/result";
        visit.Me().AgeLog.AddRecord(Clinics::About(visit, key + "/agelog", her));
        return Clinics::News(conceived, Clinics::About(visit, key, her));
    }
};
REGISTER_SYSTEM(SurrogatesActivity);

} // namespace
