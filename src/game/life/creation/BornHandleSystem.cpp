#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/StringUtils.h"
#include "game/core/TextFormats.h"
#include "game/core/UnheardText.h"
#include "game/economy/FamilyWealth.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/model/CommonSettings.h"
#include "game/model/person/ZodiacSettings.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/BornPopup.h"
#include "game/ui/popups/PopupQueueManager.h"

#include <chrono>

using namespace Components;

namespace {

std::string BirthText(const std::string& key) { return LocalizationProvider::GetRandom(key); }
std::string BirthText(const std::string& key, const std::vector<StringUtils::Argument>& arguments) {
    return StringUtils::Format(BirthText(key), arguments, ArticleFormat);
}

/// "May the 1st"
std::string BirthdayText(int birthday) {
    using namespace std::chrono;
    year_month_day date = sys_days(2001y / 1 / 1) + days(birthday); // any common year
    auto day = static_cast<int>(static_cast<unsigned>(date.day()));
    std::string monthAndDay = BirthText("date_month_" + std::to_string(static_cast<unsigned>(date.month())), {day});
    return SettingsProvider::Get<CommonSettings>().Localization().GetBirthday(monthAndDay, day);
}

/// Opens the diary of a newborn and greets the player.
class BornHandleSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, BornHandleRequest>> _newborns{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<TutorialRequest>> _tutorials{this};

public:
    void Run() override {
        for (ecs::Entity entity : _newborns) {
            auto character = entity.At<CharacterComponent>().Character;
            character->AgeLog.AddRecord(character->BirthDate, {BirthEntry(*character)});
            if (ecs::Entity tutorial = _tutorials.First()) tutorial.Destroy();
            Greet(character);
            entity.Remove<BornHandleRequest>();
            Home().Post(UpdateCurrentScreen{});
        }
    }

private:
    std::string BirthEntry(const Character& character) {
        std::string entry = BirthText("born_gender", {Extensions::UnCapitalize(reflect::NameOf(character.Gender))});
        auto add = [&](const std::string& line) { entry += "\n" + line; };
        const auto& home = character.BirthLocation;
        add(BirthText("born_location", {home ? home->City : "", home ? home->Country : ""}));
        add(BirthText("born_birthday", {BirthdayText(character.Birthday)}));
        add(BirthText("born_zodiac", {character.Zodiac().ToString()}));
        add(BirthText("born_name", {character.FullName()}));
        add(BirthText("born_wealth", {FamilyWealth::Description(Home())}));
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsParent())
                add(BirthText(npc.Gender == Genders::Female ? "born_mother" : "born_father",
                              {npc.FirstName, npc.AgeInYears()}));
        for (ecs::Entity entity : _npcs)
            if (const Npc& npc = *entity.At<NpcComponent>().Npc; npc.IsSiblings())
                add(StringUtils::Format(
                    GetUnheardText({}, "born_sibling"),
                    {(npc.AgeInYears() < 1 ? BirthText("prefix_a")
                                           : BirthText("prefix_an") + BirthText("born_sibling_older")) +
                         BirthText(npc.Gender == Genders::Female ? "born_sibling_sister" : "born_sibling_brother"),
                     npc.FirstName},
                    ArticleFormat));
        return entry;
    }

    void Greet(const std::shared_ptr<Character>& character) {
        BornPopup popup;
        popup.Character = character;
        popup.HeaderText = BirthText(character->Gender == Genders::Female ? "born_female"
                                     : character->Gender == Genders::Male ? "born_male"
                                                                          : "born");
        popup.ContentText = BirthText("greeting") + "\n\n" + character->FullName();
        popup.Gender = character->Gender;
        auto& ok = popup.ActionsSettings.emplace_back();
        ok.Title = BirthText("ok");
        ok.Action = [&world = Home()] { world.Post(HideCurrentPopup{}); };
        auto& queues = engine::Single<PopupQueueManager>();
        std::string queue = BaseObject::NewId();
        queues.CreateQueueIfNotExist(queue, PopupQueueOrder::LifeEvent);
        queues.AddPopup(queue, ShowPopup(std::move(popup)));
        queues.MarkAsComplete(queue);
    }
};
REGISTER_SYSTEM(BornHandleSystem);

} // namespace
