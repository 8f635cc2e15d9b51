/*
 * Ends an education before its diploma, because of an unpaid bill, a story or the player's own
 * wish. The first two change the occupation directly in EducationBillSystem. The player's way goes
 * through a question in DropOutSystem, whose confirmation posts Resign together with the line for
 * the diary.
 */
#include "engine/ecs/Catalog.h"
#include "game/career/OccupationEvents.h"
#include "game/career/Occupations.h"
#include "game/career/school/EducationEvents.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/economy/Payments.h"
#include "game/health/DeathSystem.h"
#include "game/model/occupation/EducationSettings.h"
#include "game/model/tracker/Tracker.h"
#include "game/ui/facade/Model.h"
#include "game/ui/kit/sound/SoundProvider.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/DefaultPopup.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

namespace {

// The text is drawn at random for the key on each call, then the school's name is filled in.
std::string LeavingText(std::string_view key, const std::string& school) {
    return StringUtils::Format(LocalizationProvider::GetRandom(key), {school}, RegisterStringFormat);
}
// Gives null both for a person without an occupation and for one whose occupation is no education.
// The result shares ownership, so callers can still read the name after the person has left.
std::shared_ptr<EducationService> SchoolOf(const Person& person) {
    return std::dynamic_pointer_cast<EducationService>(person.CurrentOccupation);
}

/// Ends an education that is not paid for, or that a story ends.
class EducationBillSystem : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent, NotEnoughMoney>> _poor{this};
    ecs::Filter<ecs::Inc<PersonComponent, StoryLeaveEducationRequest>> _leaving{this};
    ecs::Service<ITracker> _tracker{this};

public:
    void Run() override {
        for (ecs::Entity entity : _poor) {
            auto place = SchoolOf(*entity.At<CharacterComponent>().Character);
            // The missing money may belong to another payment; only the bill of this very place
            // ends the education.
            if (!place || place->EducationPaymentId != entity.At<NotEnoughMoney>().PaymentId) continue;
            // The popup appears only if the change went through.
            if (!Occupations::Change(entity)) continue;
            PopupExtensions::ResultPopupOk(Home(), LeavingText("education_header", place->Name(nullptr)),
                                           LocalizationProvider::GetRandom("education_bill_not_enough_money"),
                                           SettingsProvider::Get<EducationSettings>()._dropOutSpriteSetting);
        }
        for (ecs::Entity entity : _leaving) {
            // Copied first, because the request is removed before the initiator is tracked.
            Initiator initiator = entity.At<StoryLeaveEducationRequest>().Initiator;
            // Removed before the checks, so that a request to somebody without a school is used up
            // too. Otherwise it would stay and could end an education begun later.
            entity.Remove<StoryLeaveEducationRequest>();
            if (!SchoolOf(*entity.At<PersonComponent>().Person)) continue;
            if (!Occupations::Change(entity)) continue;
            // Other persons leave in the same way, but only a character's leaving is tracked.
            if (entity.Has<CharacterComponent>())
                _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::LeaveEducation},
                                                {TrackPairKey::InitiatorCommunication, initiator}});
        }
    }
};
REGISTER_SYSTEM(EducationBillSystem);

/// The way out of higher education. Nobody can leave school.
class DropOutSystem : public NavigationEntry {
    // A character in the process of dying is not matched, so Place gives null, the entry is hidden
    // and a tap does nothing.
    ecs::Filter<ecs::Inc<CharacterComponent>, ecs::Exc<DeathProcess>> _characters{this};

public:
    DropOutSystem() : NavigationEntry(NavigationBlockType::Main, NavigationElementType::DropOutEducation) {}
    bool CanDisplay(NavigationElementType) override {
        auto place = Place();
        return place && !place->IsSchool();
    }
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, this);
        data.Title = CommonText("occupation_dropout_pp_title");
        data.Description = CommonText("occupation_dropout_btn_descr");
        return data;
    }

private:
    std::shared_ptr<EducationService> Place() const {
        ecs::Entity entity = _characters.First();
        return entity ? SchoolOf(*entity.At<CharacterComponent>().Character) : nullptr;
    }

    // Nothing changes for the character until the question is confirmed; "no" runs just the
    // hiding.
    void OnTap() override {
        // Looked up again at the tap, as the occupation may have changed since the entry was
        // displayed.
        auto place = Place();
        if (!place) return;
        ui::Sprite icon = SettingsProvider::Get<Icons>().IconOf(NavigationElementType::DropOutEducation);
        std::string header = LocalizationProvider::GetRandom("occupation_dropout_pp_title");
        auto hide = [this] { Home().Post(HideCurrentPopup{}); };
        // The lambda runs later, when the button is pressed, so it holds its own copies; its
        // shared pointer keeps the place alive until then.
        auto leave = [this, place, header, icon, hide] {
            // The question is hidden before the result is shown, so that the request to hide the
            // current popup is not posted after the new one.
            hide();
            HapticProvider::Haptic(HapticPattern::MediumImpact);
            std::string name = place->Name(nullptr);
            PopupExtensions::ResultPopupOkWithAction(Home(), header,
                                                     LeavingText("education_dropout_pp_text_result", name), icon,
                                                     [this] { Home().Post(NavigationHome{}); });
            Home().Post(Resign{LeavingText("education_dropout_pp_text_result_agelog", name)});
        };
        Home().Post(ShowPopup(
            DefaultPopup{.HeaderText = header,
                         .ContentText = LeavingText("education_dropout_pp_text", place->Name(nullptr)),
                         .Icon = icon,
                         .ActionsSettings = {{.Title = LocalizationProvider::GetRandom("no"), .Action = hide},
                                             {.Title = LocalizationProvider::GetRandom("ok"), .Action = leave}}}));
    }
};
REGISTER_SYSTEM(DropOutSystem);

} // namespace
