/*
 * Builds story packs from short JSON strings and plays them in a headless game, so that a test can
 * press answers, grow older, quit and start again. Tale writes one story, FilesOf sorts stories
 * into two files, and Knows loads them and hands them to the running game. The loaded stories are
 * kept outside the game, so a restart provides the same ones again. The constructor starts a life
 * and answers popups until none is left to answer, so a test body begins after them.
 */
#pragma once

#include "engine/Analytics.h"
#include "engine/ui/Stage.h"
#include "game/app/content/ContentOperations.h"
#include "game/core/LocalizationProvider.h"
#include "game/model/CommonSettings.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/money/BankAccount.h"
#include "game/pets/DogGenerator.h"
#include "game/stories/telling/StoriesProcessor.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupQueueManager.h"
#include "support/HeadlessGame.h"
#include "support/samples/ShownStory.h"

#include <gtest/gtest.h>

/// A story for tests. `keys` and `result` are further keys of the story and of its first answer.
inline std::string Tale(const std::string& id, const std::string& keys, const std::string& result = "",
                        const std::string& text = "Well?") {
    // Looks for the quoted key in the raw text. A story that names neither a theme nor a category
    // gets the category "Family" below.
    bool classified = keys.find("\"theme\"") != keys.npos || keys.find("\"category\"") != keys.npos;
    // The commas are put in here, so `keys` and `result` come without one at either end, and empty
    // ones leave no stray comma to break the JSON.
    return R"({"id": ")" + id + R"(", "design": "Blue", "scene": "🥔", "text": ")" + text + "\", " +
           (classified ? "" : R"("category": "Family", )") + keys + (keys.empty() ? "" : ", ") +
           R"("answers": [{"button": "👍 Yes", "text": "Good.", "diary": "📖 I agreed.")" + (result.empty() ? "" : ", ") +
           result + R"(}, {"button": "👎 No", "text": "Pity.", "diary": "📖 I refused."}]})";
}

/// One file for the yearly ones and one for the themed, a story a line.
inline std::vector<StoryFile> FilesOf(const std::vector<std::string>& tales) {
    std::vector<StoryFile> files{{"years.json", StoryType::AgePlus}, {"themes.json", StoryType::ActionReference}};
    for (const std::string& tale : tales) {
        // The comparison is the index: false is 0, the yearly file, and true is 1, the themed one.
        std::string& text = files[tale.find("\"theme\"") != tale.npos].Text;
        text += (text.empty() ? "" : ",\n") + tale;
    }
    // Wrapped only after all tales are sorted; a file that got none becomes {"stories": []} and
    // still parses.
    for (StoryFile& file : files) file.Text = R"({"stories": [)" + file.Text + "]}";
    return files;
}

/// A life in a game that knows only the stories of the test.
struct Teller : testing::Test {
    std::optional<HeadlessGame> Game;
    LoadedStories Stories;
    std::vector<std::string> HandledErrors;

    Teller() {
        Start({});
        Game->NewLife();
        while (Game->AnswerPopup()) Game->Pass(1);
    }

    // The first start passes no disk, a restart passes the disk of the game before. The callback
    // reads Stories when it runs, so it provides whatever Knows loaded last.
    void Start(std::shared_ptr<engine::MemoryDisk> disk) {
        Game.emplace(5, std::move(disk), [this] {
            engine::Runtime::Current().Provide(std::make_shared<StoryPacks>(StoryPacks{StoryFile::Of("en"), Stories}));
            SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
            // Keeps the messages of reported errors for the test to compare; other events are
            // ignored.
            engine::Single<engine::Analytics>().OnEvent = [this](const std::string& event, const auto& parameters) {
                if (event == "HandleError") HandledErrors.push_back(parameters.at("Message").Text());
            };
        });
    }
    /// Up to the greeting of the next start.
    void Quit() {
        engine::Single<ui::Stage>().Quit();
        // Copied out before the reset, because the game that hands out the disk is gone
        // afterwards.
        auto disk = Game->Disk();
        Game.reset();
        Start(disk);
        Game->Pass(1);
    }
    void Restart() {
        Quit();
        // A story that already stands there after the start is left for the test; otherwise the
        // greeting is answered.
        if (!ShownStory::Now()) Game->AnswerPopup(); // live on
        Game->Pass(2);
    }
    // Stories serves the next start, the two calls at the end serve the game that runs now. A
    // failed ASSERT leaves only this method: the test goes on, and the running game keeps its
    // former stories.
    void Knows(const std::vector<std::string>& tales) {
        Stories = LoadStories(FilesOf(tales));
        ASSERT_EQ(Stories.Mistakes, std::vector<std::string>());
        engine::Single<StoryPacks>().Stories = Stories;
        StoriesProcessor::Initialize(Stories.Packs);
    }

    static Vitora::Model& Model() { return Vitora::Model::Instance(); }
    // Dereferences without a check, as Purse and Of do, so a life must be running.
    static Character& Me() { return *Model().GetCharacter(); }
    static ecs::Entity MyEntity() { return Model().GetFirst<Components::CharacterComponent>(); }
    static BankAccount& Purse() { return *MyEntity().At<Components::Wallet>().Money; }
    static Parameter& Of(const Person& person, ParameterType type) { return *person.Parameters->Get(type); }
    // Moves the birth date and not the date of the world, so nobody else grows older.
    static void SetAge(Person& person, int years) {
        person.BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(years);
    }
    static ecs::Entity ParentEntity(Genders gender) {
        for (ecs::Entity entity : Model().GetNpcEntities())
            if (const Npc& npc = *entity.At<Components::NpcComponent>().Npc; npc.IsParent() && npc.Gender == gender)
                return entity;
        throw std::logic_error("no such parent");
    }
    static Npc& Dad() { return *ParentEntity(Genders::Male).At<Components::NpcComponent>().Npc; }
    static Npc& Mum() { return *ParentEntity(Genders::Female).At<Components::NpcComponent>().Npc; }
    // The dog is entered in two places: its id in the list of the character and the dog itself as
    // an entity of the world.
    static ecs::Entity GetDog(AnimalSize size) {
        auto dog = WorldGenerator::GenerateDog(AnimalSex::Male, Breed::Labrador, WorldDateModule::CurrentDate());
        dog->Size = size;
        Me().AnimalsIds.push_back(dog->Id);
        return Components::PostDog(*Model().World(), dog);
    }
    static CharacterParametersProvider Provider() { return {MyEntity(), *Model().GetTracker()}; }

    static std::string Shown() { return ShownStory::Now() ? ShownStory::Now()->Text : ""; }
    void AgeUp() {
        Model().NextIteration();
        Game->Pass(0.5);
    }
    // `place` counts from zero: of a Tale, 0 is the yes and 1 the no. A place beyond the last
    // button throws, and a button that refuses the press fails the test.
    void Press(std::size_t place = 0) {
        auto story = ShownStory::Now();
        ASSERT_TRUE(story) << Game->Standing();
        ASSERT_TRUE(story->Buttons.at(place)->Press());
        Game->Pass(0.8);
    }
    /// The first answer, and its reply.
    void Agree() {
        Press();
        // By now the reply is shown, and its first button closes it.
        Press();
    }
    /// Nothing of a story is left.
    static bool IsOver() {
        return !PopupQueueManager::Instance().HasCurrent() && Model().AllClearOnMainScreen() &&
               !Model().GetFirst<Components::StoryComponent>();
    }
};
