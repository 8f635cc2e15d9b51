/*
 * Drives a headless game as the owner of dogs, so that tests reach a dog by pressing rows and
 * answering popups. Keep puts a dog straight into the world and the owner's list, and OpenAssets,
 * PressRow and OpenDog then walk to it. These steps end in Game.Settle(), so the next call sees
 * the finished screen or popup. BeginYear leaves the new year's popups open, while PassYear
 * answers them.
 */
#pragma once

#include "game/activities/Afternoon.h"
#include "game/pets/DogGenerator.h"
#include "game/pets/Dogs.h"
#include "game/ui/screens/ListButtons.h"
#include "game/ui/screens/ScreenManager.h"

/// A grown-up who keeps dogs, and goes to them through the real menus.
struct DogOwner : Afternoon {
    using DogPtr = std::shared_ptr<Dog>;

    DogOwner() { SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true; }
    // A test on this fixture also fails on a reported fault or a missed text, even when its own
    // checks pass.
    void TearDown() override {
        EXPECT_EQ(Game.Faults(), std::vector<std::string>());
        EXPECT_EQ(LocalizationProvider::Missed(), std::set<std::string>());
    }

    /// All its bars stand at 50.
    DogPtr Keep(int age, AnimalSex sex = AnimalSex::Female, Breed breed = Breed::Labrador,
                const WorldGenerator::ParentIds& parents = {}) {
        auto dog = WorldGenerator::GenerateDog(sex, breed, WorldDateModule::CurrentDate() - WorldDate::FromYears(age),
                                               parents);
        SetBars(*dog, 50);
        Components::PostDog(*Model.World(), dog);
        // Owning a dog means having its id in this list. A dog that is only posted to the world is
        // nobody's and is gone after the next year.
        Me->AnimalsIds.push_back(dog->Id);
        return dog;
    }
    static void SetBars(const Dog& dog, float value) {
        for (auto bar : {ParameterType::Health, ParameterType::Happiness, ParameterType::Training})
            Dogs::Bar(dog, bar).Set(value);
    }
    static float Level(const DogPtr& dog, ParameterType bar) { return Dogs::Bar(*dog, bar).Value(); }
    ecs::Entity EntityOf(const DogPtr& dog) const { return Dogs::Find(*Model.World(), dog->Id); }

    template<class View> static std::vector<View*> OnScreen() {
        std::vector<View*> found;
        ScreenManager::Instance().CurrentScreen()->Each<View>([&](View& view) {
            if (!view.Dying()) found.push_back(&view);
        });
        return found;
    }
    /// The row or tile of this type, or of this dog. False when there is none, or it is locked.
    bool PressRow(Nav type, const DogPtr& dog = {}) {
        for (NavigationButton* row : OnScreen<NavigationButton>())
            if (row->Point()->Type == type && (!dog || Dogs::On(NavigationUtils::EntityOf(*row->Point())) == dog)) {
                // The result is kept before settling, because settling may rebuild the list and
                // leave the other collected pointers stale. That is also why the first match ends
                // the loop.
                const bool pressed = row->Press();
                Game.Settle();
                return pressed;
            }
        return false;
    }
    void OpenAssets() {
        Model.Send(Components::NavigationInstantChangePoint{Nav::AssetsScreen});
        Game.Settle();
    }
    void OpenDog(const DogPtr& dog) {
        OpenAssets();
        ASSERT_TRUE(PressRow(Nav::DogScreen, dog));
    }
    Nav Here() const { return Model.GetCurrentNavPoint()->Type; }

    // The parentheses ask for as many zeros as there are dropdowns: three give {0, 0, 0}, none
    // gives an empty list.
    void ChooseFirsts() { Choose(std::vector(All<DropdownWithTitle>().size(), 0)); }
    /// Agrees to everything that is asked, also by a scene that the dog has brought on.
    void AgreeToAll() {
        // The cap of 40 keeps a popup that comes back again and again from hanging the test.
        for (int popups = 0; CurrentPopup() && popups < 40; ++popups) {
            ChooseFirsts();
            if (All<ActionButtonView>().empty())
                Game.AnswerPopup();
            else
                Answer();
            Game.Settle();
        }
    }
    void BeginYear() {
        Model.NextIteration();
        Game.Settle();
    }
    void PassYear() {
        BeginYear();
        for (int popups = 0; CurrentPopup() && popups < 40; ++popups) {
            Game.AnswerPopup();
            Game.Settle();
        }
    }
    static std::string PopupWords() { return CurrentPopup() ? HeadlessGame::WordsOf(*CurrentPopup()) : ""; }
    int Tracked(LifeEventType event) const {
        return static_cast<int>(
            std::ranges::count_if(Model.GetTracker()->GetTracks<TrackPair>(), [&](const auto& track) {
                return track.Data == TrackPair{TrackPairKey::LifeEventType, event};
            }));
    }
};
