#pragma once

#include "engine/Json.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/crime/prison/escape/PrisonEscapePopupView.h"
#include "game/life/people/NpcScreenController.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/HeadlessGame.h"
#include "support/MazeSolver.h"

#include <random>

/// A player who wants one thing and keeps trying, with other answers each time. No test of it needs a lucky seed.
class Persistence {
public:
    using Nav = NavigationElementType;
    /// An entry; where several have its type, the one of this entity.
    struct Stop {
        Stop(Nav type, ecs::Entity entity = {}) : Type(type), Entity(entity) {}
        Nav Type;
        ecs::Entity Entity;
    };

    /// Where a list has an entry with these words, that is chosen.
    std::string Prefers;

    /// Taps from the main screen along this way, and answers what follows.
    void Go(std::initializer_list<Stop> way) {
        Model().Send(Components::NavigationHome{});
        Pass();
        for (const Stop& stop : way)
            for (const auto& point : Model().GetCurrentNavBlock()->GetPointsOfType(stop.Type))
                if (point->Element->IsEnable(stop.Type) &&
                    (!stop.Entity || NavigationUtils::EntityOf(*point) == stop.Entity)) {
                    EventSystem::Send(Messages::NavigationPointClick(point));
                    Pass();
                    break;
                }
        AnswerAll();
    }

    void PassYear() {
        Go({});
        HeadlessGame::Press("agePlus");
        Pass();
        AnswerAll();
    }

    /// Between two attempts the calendar moves on, so that no limit of a year stands in the way; nobody gets older.
    bool Until(const std::function<bool()>& done, const std::function<void()>& attempt) {
        for (int attempts = 0; attempts < 60 && !done(); ++attempts) {
            for (auto type : {ParameterType::Health, ParameterType::Happiness})
                Model().GetCharacter()->Parameters->Get(type)->Set(100);
            attempt();
            WorldDateModule::SetCurrentDate(WorldDateModule::CurrentDate() + WorldDate::FromYears(1));
            for (ecs::Entity person : Model().GetEntities<Components::PersonComponent>())
                person.At<Components::PersonComponent>().Person->BirthDate += WorldDate::FromYears(1);
        }
        return done();
    }

    void AnswerAll() {
        for (int step = 0; step < 200; ++step, Pass())
            if (!AnswerOnce() && Model().AllClearOnMainScreen() && !PopupQueueManager::Instance().HasCurrent()) return;
    }

private:
    static Vitora::Model& Model() { return Vitora::Model::Instance(); }
    static void Pass() { engine::Single<engine::Loop>().Pass(0.8, 0.1); }

    bool AnswerOnce() {
        PopupViewBase* popup = PopupViewManager::Instance().CurrentPopup();
        if (auto* maze = dynamic_cast<PrisonEscapePopupView*>(popup)) {
            const MazeSolver solver(maze->Maze());
            const auto step = solver.WinningStep(maze->PlayerPos(), maze->PolicemanPos(), maze->FreeMoves());
            return maze->ButtonFor(step.value_or(solver.ShortestStep(maze->PlayerPos()).value_or(MazeCell{}))).Press();
        }
        ui::Element* question = popup ? static_cast<ui::Element*>(popup) : ScreenManager::Instance().CurrentScreen();
        question->Each<ui::Dropdown>([this](ui::Dropdown& list) { Choose(list); });
        question->Each<ui::Slider>([](ui::Slider& slider) { slider.Drag(slider.Min + slider.Step); });
        std::vector<ui::Button*> answers;
        question->Each<ActionButtonView>([&](ActionButtonView& answer) { answers.push_back(&answer.Button); });
        question->Each<ResponseButton>(
            [&](ResponseButton& answer) { answers.push_back(answer.Find<ui::Button>("button")); });
        std::ranges::shuffle(answers, _whim);
        return std::ranges::any_of(answers, &ui::Button::Press) || HeadlessGame::AnswerPopup();
    }

    void Choose(ui::Dropdown& list) {
        const std::vector<ui::Option> options = list.Options;
        auto liked = std::ranges::find_if(options, [this](const ui::Option& option) {
            return !Prefers.empty() && option.Text.find(Prefers) != std::string::npos;
        });
        if (options.empty()) return;
        list.Choose(static_cast<int>(liked != options.end() ? static_cast<std::size_t>(liked - options.begin())
                                                            : _whim() % options.size()));
    }

    std::mt19937 _whim;
};

/// Changes the numbers of a medal or an event: `Tune(*medal, R"({"_count": 1})")`.
template<class Settings> void Tune(Settings& settings, std::string_view numbers) {
    json::ReadInto(json::Parse(numbers), *reflect::FindRecord(typeid(settings)), dynamic_cast<void*>(&settings),
                   json::Form::Authored, "test");
}
