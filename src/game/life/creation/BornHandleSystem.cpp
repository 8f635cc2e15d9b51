/*
 * Reacts to a BornHandleRequest on a character by writing the first diary entry, showing one popup
 * and asking for a screen update. The popup is the tutorial if a TutorialRequest is waiting,
 * otherwise the greeting. Relatives have to be in the world by then, because the diary text is
 * read from the NPCs present.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/life/creation/BirthEntry.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/meta/tutorial/TutorialPopups.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/popups/notices/BornPopup.h"

using namespace Components;

namespace {

/// Opens the diary of a newborn and greets the player.
class BornHandleSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, BornHandleRequest>> _newborns{this};
    ecs::Filter<ecs::Inc<TutorialRequest>> _tutorials{this};

public:
    void Run() override {
        for (ecs::Entity entity : _newborns) {
            auto character = entity.At<CharacterComponent>().Character;
            character->AgeLog.AddRecord(character->BirthDate, {BirthEntry(Home(), *character)});
            if (!TryStartTutorial(character)) Greet(character);
            // The filter needs this request, so removing it keeps the entry and the popup from
            // being repeated on the next run.
            entity.Remove<BornHandleRequest>();
            Home().Post(UpdateCurrentScreen{});
        }
    }

private:
    bool TryStartTutorial(const std::shared_ptr<Character>& character) {
        if (_tutorials.Empty()) return false;
        // The request is used up here, so a single request starts the tutorial for a single
        // newborn.
        _tutorials.First().Destroy();
        QueueAlone(ShowPopup(TutorialMainScreenPopup{.Character = character}), PopupQueueOrder::Tutorial);
        return true;
    }

    void Greet(const std::shared_ptr<Character>& character) {
        BornPopup popup;
        popup.Character = character;
        // Any gender other than female or male takes the neutral header.
        popup.HeaderText = CommonText(character->Gender == Genders::Female ? "born_female"
                                      : character->Gender == Genders::Male ? "born_male"
                                                                           : "born");
        popup.ContentText = CommonText("greeting") + "\n\n" +
                            StringExtensions::BoldTag(StringExtensions::ColorTag(character->FullName(), "ink"));
        popup.Gender = character->Gender;
        auto& ok = popup.ActionsSettings.emplace_back();
        ok.Title = CommonText("ok");
        // The action runs later, so it captures the world and not the popup, which is moved away
        // below.
        ok.Action = [&world = Home()] { world.Post(HideCurrentPopup{}); };
        QueueAlone(ShowPopup(std::move(popup)), PopupQueueOrder::LifeEvent);
    }
};
REGISTER_SYSTEM(BornHandleSystem);

} // namespace
