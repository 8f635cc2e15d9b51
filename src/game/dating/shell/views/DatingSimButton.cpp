/*
 * Puts the dating app on the main screen of a life and opens it. `Refresh` decides whether the
 * phone and its dot show. A click looks for the character again, then checks the connection,
 * saves, hands the character to `DatingSimLocalStorage` and loads the scene; a check or save that
 * fails ends the click there.
 */
#include "game/dating/shell/views/DatingSimButton.h"

#include "engine/platform/Secrets.h"
#include "engine/ui/Stage.h"
#include "game/core/AnalyticsManager.h"
#include "game/dating/model/Libraries.h"
#include "game/dating/net/Network.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/shell/profile/DatingSimLocalStorage.h"
#include "game/save/SaveNow.h"
#include "game/services/NoInternetConnection.h"
#include "game/ui/facade/Application.h"
#include "game/ui/facade/Model.h"

namespace DatingSim {
namespace {

/// None while there is no life, or it is a child's.
ecs::Entity GrownUpCharacter() {
    ecs::Entity entity = Vitora::Model::Instance().GetFirst<Components::CharacterComponent>();
    return entity && Adults(*entity.At<Components::CharacterComponent>().Character) ? entity : ecs::Entity();
}

} // namespace

DatingSimButton::DatingSimButton(ui::Element* parent, std::string name) : ui::Button(parent, std::move(name)) {
    // Not by a draw: a life must not depend on how often its main screen was made.
    Label = LocalizationProvider::GetAll(SettingsProvider::Get<DatingSimSettings>()._localizedText, "app_name").front();
    Icon = "📱";
    OnClick = &DatingSimButtonClick;
    Refresh();
}

void DatingSimButton::Refresh() {
    // Settled first, since the dot depends on it. While the chats entity has no `ChatsComponent`
    // the dot stays off.
    Active = Vitora::Application::IsDatingSimEnabled() && GrownUpCharacter();
    const auto* chats = DatingSimModel::Instance().GetChatsEntity().TryGet<ChatsComponent>();
    _indicator.Active = Active && chats && *chats->IsHaveNewMessages;
}

void DatingSimButton::DatingSimButtonClick() {
    const auto& life = Vitora::Model::Instance();
    ecs::Entity character = GrownUpCharacter();
    auto& stage = engine::Single<ui::Stage>();
    // Without the loading test a second click would save, fill and count a session again.
    if (!character || stage.Loading()) return;
    if (!Network::IsConnected()) {
        engine::Single<engine::Secrets>().Retry();
        return life.Send(Components::Events::OpenNoInternetConnectionPopupRequest{});
    }
    // Comes before the steps that leave the life: if the save fails, no session is counted and the
    // player stays.
    if (!SaveNow()) return;
    DatingSimLocalStorage::Instance().Fill(character);
    AnalyticsManager::Instance().RegisterDatingSimStartSession();
    stage.Load(SceneName);
}

} // namespace DatingSim
