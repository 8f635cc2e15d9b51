/*
 * Asks the player whether to rename a newly arrived animal, with a reward video as the price of a
 * new name, and then writes the diary line. A request becomes an OpenQuestion entity, which stands
 * until it is answered. Run picks up such questions and Offer shows the popup; refusal, a missing
 * video and the two video callbacks all end in Arrival::Settle. Settle closes the question and
 * writes the diary, so a new name has to be set before it is called.
 */
#include "game/pets/shops/ChangeAnimalName.h"

#include "engine/ecs/Catalog.h"
#include "game/core/text/StringUtils.h"
#include "game/pets/Dogs.h"
#include "game/save/OpenQuestion.h"
#include "game/services/RewardVideo.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/DefaultPopupView.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

struct AnimalNameChangeSettings : Settings::Base {
    FIELDS(AnimalNameChangeSettings, Localization)
    LocalizedText Localization{"pets/AnimalNameChange"};
};
REGISTER_SETTINGS(AnimalNameChangeSettings);
REGISTER_ONE_FRAME(ChangeAnimalNameComponent);

namespace {

class ChangeAnimalNameSystem : public ecs::System {
    ecs::Filter<ecs::Inc<ChangeAnimalNameComponent>> _requests{this};
    ecs::Filter<ecs::Inc<OpenQuestion>> _questions{this};
    ecs::Filter<ecs::Inc<RewardVideo>, ecs::Exc<RewardVideoStatus>> _freeVideos{this};

    // Copied into the popup's actions and the video callbacks, which run after Offer has returned;
    // the shared pointer keeps the dog's data alive until then.
    struct Arrival {
        ecs::Entity Question;
        std::shared_ptr<::Dog> Dog;
        std::string Log;

        /// The dog keeps its name, whichever that is now.
        void Settle() const {
            // The question entity doubles as a marker for unfinished business: once it is
            // destroyed, another call does nothing, so the diary line is not written twice.
            if (!Question) return;
            Question.Destroy();
            // The question is already closed by now. A dog that is no longer mine, or an empty
            // log, just leaves no diary line.
            if (Log.empty() || !Dogs::IsMine(*Dog)) return;
            Vitora::Model::Instance().GetCharacter()->AgeLog.AddRecord(TextEnriching::EnrichText(Log, *Dog));
        }
    };

public:
    void Run() override {
        for (ecs::Entity entity : _requests) {
            const auto request = entity.At<ChangeAnimalNameComponent>();
            Home().Post(OpenQuestion{QuestionKind::NameOfADog, request.AnimalId, request.Log});
        }
        for (ecs::Entity entity : _questions) {
            OpenQuestion& question = entity.At<OpenQuestion>();
            if (!question.BeginAsking(QuestionKind::NameOfADog)) continue;
            // If the dog can't be found any more, the question is dropped without a popup or a
            // diary line.
            if (auto dog = Dogs::On(Dogs::Find(Home(), question.About)))
                Offer({entity, dog, question.Details});
            else
                entity.Destroy();
        }
    }

private:
    static std::string Text(std::string_view key) {
        return LocalizationProvider::GetRandom(SettingsProvider::Get<AnimalNameChangeSettings>().Localization, key);
    }

    void Offer(const Arrival& arrival) {
        // Without a close button the player is led to one of the two actions below, and both lead
        // on to Settle.
        DefaultPopup popup{.HeaderText = Text("header/change_name"),
                           .Icon = Dogs::PictureOf(*arrival.Dog),
                           .CloseButtonActive = false,
                           .Accent = "leaf"};
        popup.ContentText = StringExtensions::SizeTag(arrival.Dog->Name, 65) + "\n\n" + Text("content/change_name");
        popup.InputFieldSettings = {
            {.Title = Text("input_field/change_name"), .Action = [sex = arrival.Dog->Sex] { Dogs::ProposeName(sex); }}};
        auto keep = [this, arrival] {
            arrival.Settle();
            Home().Post(HideCurrentPopup{});
        };
        // The typed name is read from the view before the popup is told to hide.
        auto rename = [this, arrival](PopupViewBase& view) {
            Rename(arrival, view.FindOf<InputWithTitle>()->Text());
            Home().Post(HideCurrentPopup{});
        };
        popup.ActionsSettings = {{.Title = Text("button/dont_change_name"), .Action = keep},
                                 {.Title = Text("button/change_name"),
                                  .ShowAdSign = true,
                                  .ActionWithInstance = rename,
                                  .InputFieldIsRequired = true,
                                  .IsGold = true}};
        Home().Post(ShowPopup(std::move(popup)));
    }

    void Rename(const Arrival& arrival, const std::string& name) {
        // With no video on hand the arrival is settled under the old name, and the player is told
        // why.
        if (_freeVideos.Empty()) {
            arrival.Settle();
            return PopupExtensions::PopupOk(Home(), Text("header/change_name"), CommonText("cant_find_ad"),
                                            Dogs::PictureOf(*arrival.Dog));
        }
        // Renaming comes first because Settle fills the diary text with the name the dog has at
        // that moment.
        auto watched = [arrival, name] {
            Dogs::Rename(*arrival.Dog, name);
            arrival.Settle();
            Vitora::Model::Instance().Send(UpdateCurrentScreen{});
        };
        // The second callback settles without renaming, so the question does not stay open when
        // the video brings no reward.
        Home().Post(RewardCallbackComponent{watched, [arrival] { arrival.Settle(); }});
    }
};
REGISTER_SYSTEM(ChangeAnimalNameSystem);

} // namespace
