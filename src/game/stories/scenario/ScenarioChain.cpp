/*
 * Registers 34 configurations, one for each step of a yearly chain, and runs them all from one
 * table. The number at the end of an id picks the row, which holds either a tree of popup pages or
 * the id of a story. A step is set off by a trigger, checks the character's age and the last
 * completed step, and is completed by a finished story or by a button that leads no further.
 * ScenarioProgress is the state shared between steps: how far the chain has come, the chosen bank
 * and the number of an answer.
 */
#include "game/activities/single/DrivingLicense.h"
#include "game/career/side/PartTimeVacancy.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/PersonEvents.h"
#include "game/stories/autoactivity/AutoActivityStep.h"
#include "game/stories/autoactivity/ConfigurationSO.h"
#include "game/stories/interactivity/Configuration.h"
#include "game/stories/scenario/ScenarioProgress.h"
#include "game/stories/steps/StorySteps.h"

// A postcard without a sender on every birthday, from the cot to 33. Step n comes at the age of n - 1.

namespace Scenario {
namespace {

using namespace TriggeredInteractivity;
using PopupStep = AutoActivity::Configuration;

/// What a button does. It completes the step, unless it leads on.
struct Button {
    // Below 0 the button leads nowhere and completes the step.
    int LeadsTo = -1;   ///< place among the inner pages
    // With 0 no result popup follows.
    int Result = 0;     ///< number of the "result_popup" that follows
    bool Diary = false; ///< writes "result_agelog1"
    bool Crying = false;
    bool IsAnswer = false; ///< the number of its result is kept as "answer_number"
    // Called with the button's place on its page, counted from 0.
    void (*Also)(PopupStep&, std::size_t place) = nullptr;
};

// Pages nest, and a button reaches only the inner pages of its own page.
struct Page {
    std::vector<Button> Buttons;
    std::vector<Page> Inner;
    int Number = 0; ///< 2 for "SC_FBI_10023_2"; 0 for the first page of a step
    /// What "{0}" and "{1}" stand for.
    std::vector<std::string> (*Arguments)(PopupStep&) = nullptr;
};

/// Popups, or else a story.
struct Row {
    Page Popup;
    const char* Story = nullptr;
    // For everybody whose gender is not Male; when it is null, all get the same story.
    const char* StoryUnlessMale = nullptr;
};

// ---- the van at 20

void TakeTheVan(PopupStep& step, std::size_t advert) {
    // The button's place is the place of the advert, so the four buttons of step 21 must stand in
    // the order of the adverts in the settings.
    ecs::Entity me = step.Interactivity().TryGetCharacterEntity();
    if (!me) return;
    ecs::World& world = *me.Home();
    // Posted before the search for a position, so the licence comes even when there is no vacancy.
    world.Post(Components::GetDriveLicenseComponent{});
    const auto& adverts =
        SettingsProvider::Get<MiniEventsSettings>().GetByName("SC_FBI_10021")._partTimePositionConfigurations;
    const auto& character = me.At<Components::CharacterComponent>();
    if (auto position = SettingsProvider::Get<PartTimePositionSettings>().Find(adverts.at(advert)))
        if (auto vacancy = PartTimeVacancy::Offer(world, character.WorldId, *character.Character, position))
            world.Post(Components::ApplyPartTimeComponent{vacancy});
}

// ---- the box at 22

std::string Bank() { return ScenarioProgress::Now().GetString("bank_name"); }
// The order is that of the buttons: GoToBank takes the name at the place of the button that was
// clicked.
std::vector<std::string> TwoBanks(PopupStep& step) { return {step.Word("bank_name1"), step.Word("bank_name2")}; }
// The present bank is argument 0 and its buyer argument 1.
std::vector<std::string> BankAndItsBuyer(PopupStep& step) { return {Bank(), step.Word("bank_name")}; }
std::vector<std::string> OnlyBank(PopupStep&) { return {Bank()}; }

void GoToBank(PopupStep& step, std::size_t argument) {
    // Reads what the page itself was filled with when it started. On the first page of step 23 the
    // second button has place 1 and so picks "bank_name2".
    const std::string& name = step.Interactivity().VariableStorage()->StringFormatArgs.at(argument);
    if (!name.empty()) ScenarioProgress::Set("bank_name", name);
}
// Its button stands at place 0, but the buyer's name is argument 1, so the place is ignored.
void GoToBuyer(PopupStep& step, std::size_t) { GoToBank(step, 1); }

// ---- the table

std::vector<Row> MakeRows() {
    const Button done{}, diary{.Diary = true}, on{.LeadsTo = 0}, van{.Also = TakeTheVan};
    const Button result1{.Result = 1}, result2{.Result = 2}, noted{.Result = 1, .Diary = true};
    const Button bank{.LeadsTo = 0, .Also = GoToBank}, buyer{.LeadsTo = 0, .Also = GoToBuyer};
    auto answer = [](int number) { return Button{.Result = number, .Diary = true, .IsAnswer = true}; };
    // Makes a first page, which has no number and takes no arguments.
    auto popup = [](std::vector<Button> buttons, std::vector<Page> inner = {}) { return Row{{buttons, inner}}; };
    auto story = [](const char* id, const char* unlessMale = nullptr) { return Row{{}, id, unlessMale}; };

    // Built from the last page backwards, since each holds a copy of those that follow. Step 23 is
    // played as its first page, then sold, counter, box and opened, numbered 1 to 4.
    const Page opened{{diary}, {}, 4, OnlyBank}, box{{on, diary}, {opened}, 3, OnlyBank};
    const Page counter{{on}, {box}, 2, OnlyBank}, sold{{buyer}, {counter}, 1, BankAndItsBuyer};
    // Stands under both inner pages of step 30, so either way ends at the same page 3.
    const Page photograph{{diary, diary}, {}, 3};
    // clang-format off
    return {
        /* 10001 */ popup({done}),
        /* 10002 */ popup({result1, result2}),
        /* 10003 */ popup({result1, result2}),
        /* 10004 */ story("63243d6c8ab534001f1fddd3", "632b72855c90b081ab088dde"),
        /* 10005 */ popup({done, {.Crying = true}}),
        /* 10006 */ story("6324413b8ab534001f1fddd5"),
        /* 10007 */ story("632449d88ab534001f1fddd7"),
        /* 10008 */ popup({done, done}),
        /* 10009 */ story("63293a9a8ab534001f1fe070"),
        /* 10010 */ story("63297f3b8ab534001f1fe072", "6390d662a605560b9da567e2"),
        /* 10011 */ popup({done, done}),
        /* 10012 */ story("633f8ed08ab534001f1fedc8"),
        /* 10013 */ story("632a9ae08ab534001f1fe11f"),
        /* 10014 */ story("633ead1a8ab534001f1fedb5"),
        /* 10015 */ story("633f9d928ab534001f1fedca"),
        /* 10016 */ story("632abf9e8ab534001f1fe121"),
        /* 10017 */ popup({done, done}),
        /* 10018 */ popup({done, done}),
        /* 10019 */ popup({done, done}),
        /* 10020 */ popup({on, done}, {Page{{done, done}, {}, 1}}),
        /* 10021 */ popup({van, van, van, van}),
        /* 10022 */ popup({done, done}),
        /* 10023 */ Row{Page{{bank, bank}, {sold}, 0, TwoBanks}},
        /* 10024 */ story("632ae67b8ab534001f1fe125"),
        /* 10025 */ popup({on, on, on, on}, {Page{{diary, diary, diary}, {}, 1}}),
        /* 10026 */ popup({result1, result1}),
        /* 10027 */ popup({{.LeadsTo = 0, .Crying = true}, on}, {Page{{done, done}, {}, 1}}),
        /* 10028 */ popup({diary}),
        /* 10029 */ popup({noted, noted, noted}),
        /* 10030 */ popup({on, {.LeadsTo = 1}}, {Page{{on}, {photograph}, 1}, Page{{on}, {photograph}, 2}}),
        /* 10031 */ popup({answer(1), answer(2)}),
        /* 10032 */ story("633eaf0f8ab534001f1fedb7"),
        /* 10033 */ popup({answer(1), answer(2), answer(3)}),
        /* 10034 */ story("633fa86f8ab534001f1fedcc", "63feacc73915d529b590c928"),
    };
    // clang-format on
}

// Built on first use, so it is ready for the registration below, which runs during static
// initialisation. Configurations and their callbacks keep references into the table, so it must
// never change afterwards.
const std::vector<Row>& Rows() {
    static const std::vector<Row> rows = MakeRows();
    return rows;
}

/// Any one of the 34 steps.
class SCConfiguration : public Configuration {
public:
    static std::string IdOf(int number) { return "SC_FBI_" + std::to_string(10000 + number); }

    // "SC_FBI_10034" gives 34 and so the row at 33. Only two digits are read, which is enough for
    // numbers up to 99.
    explicit SCConfiguration(const std::string& id)
        : Configuration(id),
          _number(std::stoi(id.substr(id.size() - 2))),
          _row(Rows().at(static_cast<std::size_t>(_number - 1))) {
        // The first step starts with the first session; the others are tried whenever an
        // interactivity finishes.
        if (_number == 1) {
            AddTriggerHandler(std::make_shared<TriggerHandler<TriggerFirstSession>>());
            return;
        }
        // A story is checked before it is triggered, by IsStoryDue; a popup is checked by the
        // start condition in GetSteps. Step 2 has neither a trigger condition nor a delay, so that
        // start condition alone holds it back.
        auto handler = std::make_shared<TriggerHandler<TriggerInteractivityFinished>>();
        if (_row.Story)
            handler->AddTriggerCondition([this](TriggerData& trigger, auto&) { return IsStoryDue(trigger); });
        else if (_number > 2) // each is tried once a year, and its end, mostly unseen, sets off the others
            SetIterationDelay(1);
        AddTriggerHandler(handler);
    }

    Steps GetSteps(Instance& instance) const override {
        Steps steps;
        if (!_row.Story) instance.ForgetNpcs(); // a postcard comes also in the year in which a parent dies
        if (_row.Story)
            steps.AddStepConfiguration(std::make_shared<StoryIdConfiguration>(instance, StoryFor(instance)))
                .OnStoryFinished([this](auto&, auto&) { ScenarioProgress::Complete(_number); });
        else
            steps.AddStepConfiguration(Build(instance, _row.Popup)).SetStartCondition([this](PopupStep& step) {
                // A popup wants the step right before it completed: step 8 comes at the age of 7
                // and only when 7 was the last. A story is less strict, see IsStoryDue.
                return _number == 1 || (IsItsYear(*step.Interactivity().TryGetCharacter()) &&
                                        ScenarioProgress::LastCompletedStep() == _number - 1);
            });
        return steps;
    }

private:
    // Step 1 belongs to age 0 and step 34 to age 33.
    bool IsItsYear(const Character& character) const { return character.AgeInYears() == _number - 1; }

    // Besides the right age, the interactivity that finished must have an NPC as its first
    // participant. Any completed step below this one will do, so step 9 can come even when step 8
    // was missed.
    bool IsStoryDue(const TriggerData& trigger) const {
        const auto* me = trigger.Character.TryGet<Components::CharacterComponent>();
        return me && IsItsYear(*me->Character) && !trigger.NpcParticipants.empty() &&
               trigger.NpcParticipants.front().Has<Components::NpcComponent>() &&
               ScenarioProgress::LastCompletedStep() < _number;
    }

    // A row with one story does not look at the character. With two, the gender decides, and
    // without a character the id is empty.
    std::string StoryFor(const Instance& instance) const {
        if (!_row.StoryUnlessMale) return _row.Story;
        auto character = instance.TryGetCharacter();
        return !character ? "" : character->Gender == Genders::Male ? _row.Story : _row.StoryUnlessMale;
    }

    // Builds a page and, by calling itself, all pages under it. Page 2 of step 23 gets the id
    // "SC_FBI_10023_2", and a first page the bare id of the step.
    std::shared_ptr<PopupStep> Build(Instance& instance, const Page& page) const {
        auto built = std::make_shared<PopupStep>(
            instance, page.Number ? ConfigurationId + "_" + std::to_string(page.Number) : ConfigurationId);
        built->OnStart([this, &page](PopupStep& step, AutoActivity::StartPopupModel& popup) {
            // Filled when the page starts and not when it is built, because a click on an earlier
            // page may have changed the bank.
            if (page.Arguments) step.Interactivity().VariableStorage()->StringFormatArgs = page.Arguments(step);
            for (std::size_t place = 0; place < page.Buttons.size(); ++place)
                popup.AddChoiceButton(AutoActivity::DefaultChoice(
                    [this, &step, &page, place] { return OnClick(step, page.Buttons[place], place); }));
        });
        // Added in the order of the table, as LeadsTo counts them by place.
        for (const Page& inner : page.Inner) built->AddConfiguration(Build(instance, inner));
        return built;
    }

    // Does what the table says for one button. The effects add up, so a button can write the
    // diary, keep its answer and show a result in one click.
    AutoActivity::ChoiceResult OnClick(PopupStep& step, const Button& button, std::size_t place) const {
        // Comes before the move to an inner page, so that the page finds the bank that was just
        // chosen.
        if (button.Also) button.Also(step, place);
        if (auto me = step.Interactivity().TryGetCharacter(); me && button.Crying) me->ApplyEmotion(Emotion::Crying);
        if (button.Diary) step.AddRecord("result_agelog1");
        // Steps 31 and 33 write under the same key.
        if (button.IsAnswer) ScenarioProgress::Set("answer_number", button.Result);
        // A button that leads on leaves the step open; only one that ends a branch moves the chain
        // forward.
        if (button.LeadsTo >= 0)
            step.Interactivity().SetInnerStep(button.LeadsTo);
        else
            ScenarioProgress::Complete(_number);
        // Buttons that lead on have no result in the table, so they return here too.
        if (!button.Result) return AutoActivity::ChoiceResult::FinishResult;
        // The callback keeps a reference to the button, which is sound because the button lives in
        // the table.
        step.OnResult([&button](auto&, AutoActivity::ResultPopupModel& result) {
            result.AddContent("result_popup" + std::to_string(button.Result));
        });
        return AutoActivity::ChoiceResult::PopupResult;
    }

    const int _number;
    const Row& _row;
};

// The value means nothing; setting it registers every step before the game asks for one. The
// factory captures nothing, so the constructor has to get the number back from the id.
[[maybe_unused]] const bool stepsAreKnown = [] {
    for (int number = 1; number <= std::ssize(Rows()); ++number)
        ConfigurationSet::Register(SCConfiguration::IdOf(number), [](std::string id) -> std::shared_ptr<Configuration> {
            return std::make_shared<SCConfiguration>(id);
        });
    return true;
}();

} // namespace
} // namespace Scenario
