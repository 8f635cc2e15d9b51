/*
 * Lets the character bid for small jobs at a chosen hourly rate. Every configured job has a row,
 * and a tap on a row starts a visit whose steps keep the row, ask for the rate and settle the bid.
 * A higher rate lowers the chance. A bid that succeeds pays hours times rate, strains those with a
 * job or a school and is tracked; one that fails ends before any of that.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/core/Chance.h"
#include "game/core/MathUtils.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/money/BankAccount.h"
#include "game/model/occupation/EducationService.h"
#include "game/model/occupation/SimpleWorkService.h"
#include "game/model/occupation/underworld/GangMember.h"

using namespace Components;

// The values that drive the bidding: who may take part, how the rate and the chance change with
// the level, and what the work costs in stress or gives in happiness.
struct FreelanceSettings : Settings::Base {
    struct FreelanceSetting {
        FIELDS(FreelanceSetting, Name, IconSetting, Payment)
        std::string Name; ///< a key; with "/about" it tells what the work is like
        // Used both for the row and for the visit's popups.
        ui::Sprite IconSetting;
        float Payment = 0; ///< an hour, at the lowest bid
    };
    FIELDS(FreelanceSettings, MinAge, MaxLevel, PerYear, DefaultChance, StepPerLevel, ChancePenalty, StressWithJob,
           StressWithEducation, HappinessWithEducation, AttemptsToPenalty, StressWithPenalty, Positions, WorkingHours,
           _text)
    std::int32_t MinAge = 18, MaxLevel = 6, PerYear = 5;
    /// Every level of a bid asks for more an hour, and costs some percent of the chance.
    float DefaultChance = 70, StepPerLevel = 2, ChancePenalty = 5;
    // The upper bound is never drawn.
    Range StressWithJob{1, 2}, StressWithEducation{1, 4}, HappinessWithEducation{1, 4};
    std::int32_t AttemptsToPenalty = 4; ///< jobs of a year that a student still enjoys
    Range StressWithPenalty{2, 8};
    std::vector<FreelanceSetting> Positions;
    // Drawn anew for each job won, then turned into whole hours.
    FloatRange WorkingHours{8, 40};
    LocalizedText _text{"career/Freelance"};
};
REGISTER_SETTINGS(FreelanceSettings);

namespace {

const FreelanceSettings& FreelanceValues() { return ActivitiesSettings::Get<FreelanceSettings>(); }

/// The row of one kind of job.
struct FreelancePosition : INavigationElement {
    // Takes the job by value and keeps it as a const copy, so a row does not depend on the
    // settings list it was made from.
    explicit FreelancePosition(FreelanceSettings::FreelanceSetting job) : Job(std::move(job)) {}
    const FreelanceSettings::FreelanceSetting Job;

    std::string Name() const { return LocalizationProvider::GetRandom(FreelanceValues()._text, Job.Name); }
    // Pay per hour at a level: with a payment of 10 and a step of 2, level 0 gives 10 and level 3
    // gives 2 * 3 + 10 = 16.
    float RateAt(int level) const { return FreelanceValues().StepPerLevel * static_cast<float>(level) + Job.Payment; }

    std::set<NavigationElementType> Types() override { return {NavigationElementType::FreelancePosition}; }
    // The row does nothing by itself; FreelanceActivitySystem::Run picks up the tap.
    bool OnClick(NavigationElementType) override { return false; }
    // The money shown is the lowest rate, the one for level 0.
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType) override {
        return NavigationButtonData{.Icon = Job.IconSetting,
                                    .Title = Extensions::Capitalize(Name()),
                                    .Description =
                                        LocalizationProvider::GetRandom(FreelanceValues()._text, Job.Name + "/about"),
                                    .MoneyValue = Job.Payment};
    }
};

/// A few jobs a year beside anything else. Who asks for more gets fewer of them; asking is free.
class FreelanceActivitySystem : public Activity {
    // Leaves out gang members, so for one of them the filter is empty and CanDisplay says no.
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<GangMemberComponent>> _free{this};
    ecs::Filter<ecs::Inc<NavElementInteraction>> _taps{this};
    using Row = std::shared_ptr<FreelancePosition>;

public:
    FreelanceActivitySystem() : Activity(Type::Freelance) {}

    void Init() override {
        Activity::Init();
        for (const auto& job : FreelanceValues().Positions)
            NavigationUtils::RegisterElement(Blocks, NavigationBlockType::Main,
                                             std::make_shared<FreelancePosition>(job).get());
    }
    void Run() override {
        Activity::Run();
        // Taps on other elements fail the cast and are passed over. CanDisplay is asked again, so
        // a row still on screen starts nothing once the year's limit is reached.
        for (ecs::Entity tap : _taps)
            if (Row row = std::dynamic_pointer_cast<FreelancePosition>(tap.At<NavElementInteraction>().NavElement);
                row && CanDisplay(Type::Freelance))
                Start(Type::FreelancePosition, {.Steps = BidFor(row)});
    }

    bool IgnoreChildrenDisplayCheck(Type) override { return true; }
    bool CanDisplay(Type) override {
        // The order matters: the age is read only after the filter has shown that there is a
        // character. Then come the least age and the year's limit.
        return !_free.Empty() && CurrentCharacter()->AgeInYears() >= FreelanceValues().MinAge && !IsBookedUp();
    }

private:
    static bool IsBookedUp() {
        // With five a year, a count of 4 still leaves room for a job, and 5 closes the door.
        return Visits::Today(reflect::NameOf(Type::FreelancePosition)) >= FreelanceValues().PerYear;
    }

    ActivityAbout About(Type) const override {
        return {.Words = FreelanceValues()._text,
                .Header = "freelance_title",
                .Title = "freelance_title",
                .Description = "freelance_description"};
    }
    // Opening the list is not a visit yet, which is why the flow below is empty; Run starts a
    // visit with the steps of the row tapped.
    bool StartsVisit(Type) const override { return false; }
    Steps Flow(Visit&) override { return {}; } // visits begin at the rows

    static Steps BidFor(Row row) {
        // This step must come first: AskRate and Bid both read the row back from the visit. The
        // lambda holds a shared pointer, so the row lives as long as the steps do.
        return {[row](Visit& visit) {
                    visit.Kept<Row>() = row;
                    visit.Icon = row->Job.IconSetting;
                },
                Ask(&FreelanceActivitySystem::AskRate), Result(&FreelanceActivitySystem::Bid)};
    }

    DefaultPopup AskRate(Visit& visit) {
        const Row& row = visit.Kept<Row>();
        auto rates = std::make_shared<DropdownSettings<int>>();
        rates->Title = visit.Text("freelance_content");
        // Levels start at 0 and stop short of MaxLevel, so a maximum of 6 offers levels 0 to 5.
        // Each choice shows the rate but carries the level, which Bid reads back as an int.
        for (int level = 0; level < FreelanceValues().MaxLevel; ++level)
            rates->Add(visit.Text("freelance_hour", {row->RateAt(level)}), level);
        // One button goes on to Bid with the chosen level; the other ends the visit with no bid
        // made.
        return {.ContentText = visit.Text("freelance_result_content", {row->Name()}),
                .ActionsSettings = {visit.ChoiceButton("freelance_button"), visit.Button("back", {End()})},
                .DropdownSettings = {rates}};
    }

    ResultPopup Bid(Visit& visit) {
        const auto& settings = FreelanceValues();
        int level = visit.Chosen<int>();
        // By default level 0 succeeds in about 70 of 100 draws, and level 5 in 70 - 5 * 5 = 45. A
        // refusal returns here, before strain, pay, diary and tracking.
        if (Chance().Real(0, 100) > settings.DefaultChance - settings.ChancePenalty * static_cast<float>(level))
            return {.ContentText = visit.Text("freelance_unsuccessful"), .HapticType = HapticPattern::HeavyImpact};

        Strain(visit);
        Visits::Track(reflect::NameOf(Type::Freelance));
        const Row& row = visit.Kept<Row>();
        std::string client = WorldGenerator::FullNameGen();
        // Hours and rate become whole numbers before they are multiplied, so the money paid equals
        // the product of the figures shown: 20 hours at 16 pay 320.
        int hours = static_cast<int>(MathUtils::ToInt(settings.WorkingHours.GetRandom()));
        int rate = static_cast<int>(MathUtils::ToInt(row->RateAt(level)));
        visit.MyEntity().At<Wallet>().Money->Inc(static_cast<float>(hours * rate));
        // The diary and the popup share these facts, so both name the same client, work and hours.
        const std::vector<StringUtils::Argument> facts{client, row->Name(), hours};
        visit.Diary("freelance_result_log", facts);
        Visits::TrackWithEvent(visit.Id());
        // Asked only after the visit has been tracked. When the year is full, the player is taken
        // back from the list, whose rows would no longer answer.
        if (IsBookedUp()) Home().Post(NavigationBack{});
        return {
            .ContentText = visit.Text("freelance_result", facts),
            .InfoPriceSettings = {{.Title = visit.Text("freelance_earnings"), .Value = std::to_string(hours * rate)}},
            .InfoTextSettings = {{.Title = visit.Text("freelance_hours"), .Value = std::to_string(hours)},
                                 {.Title = visit.Text("freelance_rate"), .Value = std::to_string(rate)}},
            .HapticType = HapticPattern::SoftImpact};
    }

    /// It comes on top of the main occupation.
    static void Strain(Visit& visit) {
        const auto& settings = FreelanceValues();
        // Draws a whole number from the range and adds it to the parameter. As the upper bound is
        // left out, {1, 4} gives 1, 2 or 3, and {1, 2} gives 1 each time.
        auto raise = [&](ParameterType type, const Range& by) {
            visit.My(type).Inc(static_cast<float>(Chance().Whole(by.Min, by.Max)));
        };
        // May be null for somebody without a main occupation; both casts then give null as well,
        // and the work costs nothing.
        const MainOccupation* occupation = visit.Me().CurrentOccupation.get();
        if (dynamic_cast<const SimpleWorkService*>(occupation)) raise(ParameterType::Stress, settings.StressWithJob);
        // What follows is for students only. The stress comes with every job, and the count of
        // earlier jobs decides whether happiness or more stress is added to it.
        if (!dynamic_cast<const EducationService*>(occupation)) return;
        raise(ParameterType::Stress, settings.StressWithEducation);
        if (Visits::Today(reflect::NameOf(Type::Freelance)) <= settings.AttemptsToPenalty)
            raise(ParameterType::Happiness, settings.HappinessWithEducation);
        else
            raise(ParameterType::Stress, settings.StressWithPenalty);
    }
};
REGISTER_SYSTEM(FreelanceActivitySystem);

} // namespace
