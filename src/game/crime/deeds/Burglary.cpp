/*
 * Runs a break-in as a visit: the player picks a tool, a house and a kind of burglary, pays for
 * the tool, and a roll of skill against the house decides between `Rob` and `Fail`. The three
 * choices are fetched from the visit by their type, so each dropdown needs a value type of its
 * own. Success pays money, happiness and perhaps a skill; failure costs happiness, adds stress and
 * brings the police, an injury or both.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Choice.h"
#include "game/core/MathUtils.h"
#include "game/crime/deeds/Deed.h"
#include "game/crime/deeds/DeedSettings.h"
#include "game/health/DeathSystem.h"

using namespace Components;

REGISTER_SETTINGS(BurglarySettings);

namespace {

class Burglary : public Deed {
public:
    Burglary() : Deed(Type::Burglary) {}

private:
    struct Ending {
        std::string Key = "caught_cops";
        bool Police = true, Hurt = false;
    };

    static const BurglarySettings& S() { return ActivitiesSettings::Get<BurglarySettings>(); }

    ActivityAbout About(Type) const override { return ForAnybodyFrom(static_cast<float>(S().MinAge), S().Text); }

    Steps Flow(Visit&) override {
        auto begin = [](Visit& visit) {
            Visits::Track(visit.Id());
            visit.Price = static_cast<float>(visit.Chosen<BurglaryTool>().Price);
        };
        // Reads the price that `begin` has set, so it must come after it. A free tool adds no
        // payment step.
        auto buyTool = [](Visit& visit) -> Steps {
            if (visit.Price <= 0) return {};
            return {Pay({.NoMoney = {"not_enough_money", {}, HapticPattern::MediumImpact}, .StaysSpent = true})};
        };
        // The visit is counted and karma is lost before the payment is tried.
        return {Limit(S().CountPerIteration), Ask(&Burglary::Offer), begin, &LoseKarma, buyTool, &Burglary::BreakIn};
    }

    DefaultPopup Offer(Visit& visit) {
        auto tools = DropdownOf(visit.Text("choose_tool"), S().Tools, [&](const BurglaryTool& tool) {
            return visit.Text(tool.LocalizationKey) + " (" + MathUtils::ToMoneyString(tool.Price) + " $)";
        });
        auto houses = Houses(visit);
        auto kinds = DropdownOf(visit.Text("choose_type"), S().BurglaryTypes,
                                [&](const BurglaryType& kind) { return visit.Text(kind.LocalizationKey); });
        return {.ContentText = visit.Text("maintext"),
                .ActionsSettings = {visit.ChoiceButton("start_btn")},
                .DropdownSettings = {tools, houses, kinds}};
    }

    /// No name twice; fewer houses when the names run out.
    static std::shared_ptr<DropdownSettings<>> Houses(Visit& visit) {
        struct Street {
            const BurglaryHouseType* Kind;
            std::vector<std::string> Names;
        };
        std::vector<Street> streets;
        for (const BurglaryHouseType& kind : S().HouseTypes)
            if (kind.MinAge <= visit.Me().AgeInYears())
                streets.push_back({&kind, LocalizationProvider::GetAll(S().Text, kind.LocalizationKey)});
        auto houses = std::make_shared<DropdownSettings<BurglaryHouseType>>();
        houses->Title = visit.Text("choose_house");
        while (std::ssize(houses->DropdownContent) < S().HousesToShow) {
            std::erase_if(streets, [](const Street& street) { return street.Names.empty(); });
            if (streets.empty()) break;
            // The kind is drawn before the name, so a kind with many names is not favoured.
            Street& drawn = Extensions::GetRandomElement(streets);
            // A copy, because the loop below erases the original from its list. The name goes from
            // every street, as two kinds may share it: {A, B} and {B} yield two houses, even if
            // four are wanted.
            std::string name = Extensions::GetRandomElement(drawn.Names);
            houses->Add(name, *drawn.Kind);
            for (Street& street : streets) std::erase(street.Names, name);
        }
        return houses;
    }

    void BreakIn(Visit& visit) {
        auto tool = visit.Chosen<BurglaryTool>();
        auto house = visit.Chosen<BurglaryHouseType>();
        float skill = visit.My(tool.SkillForCheck).Value() + static_cast<float>(tool.AddChance.GetRandom());
        // A tie fails: skill 40 and a bonus of 15 make 55, which beats a draw of 54 but not one of
        // 55.
        skill > static_cast<float>(house.CaughtChance.GetRandom()) ? Rob(visit, house) : Fail(visit);
    }

    static void Rob(Visit& visit, const BurglaryHouseType& house) {
        auto loot = static_cast<float>(house.LootMoneys.GetRandom());
        // Half the loot times the factor, cut to whole money once, so that wallet and message
        // agree: 333 at a factor of 1.5 gives 249.75 and pays 249.
        int haul = static_cast<int>(visit.Chosen<BurglaryType>().KushFactor * loot * 0.5f);
        Earn(visit, static_cast<float>(haul));
        visit.My(ParameterType::Happiness).Inc(static_cast<float>(S().SuccessHappinessReward));
        if (!S().SuccessSkillIncTypes.empty())
            visit.My(Extensions::GetRandomElement(S().SuccessSkillIncTypes))
                .Inc(static_cast<float>(S().SuccessAnySkillReward));
        Tell(visit, "robbed", HapticPattern::MediumImpact, {MathUtils::ToMoneyString(haul) + " $"});
    }

    static void Fail(Visit& visit) {
        visit.My(ParameterType::Happiness).Dec(static_cast<float>(S().UnsuccessHappinessReduce));
        visit.My(ParameterType::Stress).Inc(static_cast<float>(S().UnsuccessStressInc.GetRandom()));
        // No owner hits a child: the young hurt themselves on the way out.
        std::string hurt = IsAdult(visit.Me()) ? "owner_fight" : "fall";
        // With the default weights of 30, 35 and 35 the police come in 65 of 100 cases and an
        // injury in 70.
        Ending ending = WeightDistribution<Ending>(
                            {{{"caught_cops", true, false}, static_cast<float>(S().CaughtCopsChance)},
                             {{hurt, false, true}, static_cast<float>(S().OwnerFightChance)},
                             {{hurt + "_and_police", true, true}, static_cast<float>(S().OwnerFightAndToPoliceChance)}})
                            .Get();
        // The crime is committed to the history only in an ending with police; `Rob` and a mere
        // injury make no entry.
        if (ending.Police) Caught(visit, Commit(visit, CrimeType::Burglary), {.Resolves = false});
        if (ending.Hurt) visit.My(ParameterType::Health).Dec(static_cast<float>(S().UnsuccessHealthsDec.GetRandom()));
        // Checked after the health loss, which may be fatal. The cause of death then takes the
        // place of the usual popup and diary entry.
        if (!Death::IsDying(visit.MyEntity())) return Tell(visit, ending.Key, {});
        visit.MyEntity().Put(HealthComponent{
            .DeathType = DeathType::Fight, .CauseDeathText = visit.Text(hurt + "_death"), .UseDeathText = true});
    }
};
REGISTER_SYSTEM(Burglary);

} // namespace
