#include "support/Swiper.h"

#include "engine/ui/Stage.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/model/Events.h"
#include "game/ui/screens/ScreenManager.h"
#include "support/DatingApp.h"

namespace Swiper {

using namespace DatingSim;

std::string OnCard() { return UsersExtensions::GetUserId(DatingApp::Mine<CandidateComponent>().Value); }

// Each visits the whole tree, so the first match is kept and later ones of the same name are
// passed over.
template<class Control> Control* Reachable(std::string_view name) {
    Control* found = nullptr;
    engine::Single<ui::Stage>().Root().Each<Control>([&](Control& control) {
        if (!found && control.Name() == name && control.CanPress()) found = &control;
    });
    return found;
}
// The template's body is in this file, so a control type that is not listed here fails to link.
template ui::DragArea* Reachable(std::string_view);
template ui::Dropdown* Reachable(std::string_view);
template ui::TextArea* Reachable(std::string_view);
template ui::Slider* Reachable(std::string_view);
template ui::Toggle* Reachable(std::string_view);

// The list must exist on the current screen. Rows that are on their way out are still children,
// and are dropped so that counts are right.
std::vector<ui::Element*> Rows(std::string_view list) {
    auto rows = ScreenManager::Instance().CurrentScreen()->Find(list)->Find("rows")->Children();
    std::erase_if(rows, [](const ui::Element* row) { return row->Dying(); });
    return rows;
}

void Drag(HeadlessGame& game, float distance, double seconds, bool letGo) {
    auto* card = Reachable<ui::DragArea>("touch");
    if (!card) throw std::runtime_error("there is no card to drag");
    // The gesture starts at the origin, so 0.25 ends a quarter of the stage's width to the right.
    const ui::Vec to{distance * ui::Stage::Width, 0};
    card->Begin({});
    card->Drag(to);
    if (seconds > 0) game.Pass(seconds);
    if (letGo) card->End(to);
}

bool Write(const std::string& text) {
    auto* input = Reachable<ui::TextArea>("input");
    return input && input->Type(text) && input->Submit();
}

void OnServer(const std::function<void(Town&)>& work) { DatingApp::Server().Transact(work); }

void Forge(const std::string& id, const std::function<void(ProfileSave&)>& change) {
    OnServer([&](Town& town) {
        auto profile =
            json::Read<ProfileSave>(town.Data().Texts("SELECT profile FROM accounts WHERE id = ?", {id}).at(0));
        // Tags are stored in the profile and in a column of their own; the change sees the town's,
        // and both places are written alike.
        profile.Tags = town.Tags(id);
        change(profile);
        town.Data().Run("UPDATE accounts SET profile = ?, tags = ? WHERE id = ?",
                        {json::Write(profile), json::Write(profile.Tags), id});
    });
}

std::string JoinAsPest(const std::string& words) {
    const std::string id = DatingApp::Join("Pest"), endless = words + std::string(10'000, 'W');
    Forge(id, [&](ProfileSave& pest) {
        pest.FullName = pest.FirstName = pest.LastName = pest.Description = endless;
        pest.Tags = {endless};
        pest.Achievements = {{endless, SpriteId::NoCar}};
    });
    return id;
}

void PushMessage(const std::string& sender, const std::string& text) {
    DatingApp::Push({{"type", "new_message"},
                     {"message", text},
                     {"from_search_id", sender},
                     {"received_at", std::to_string(Town::Now())}});
}

void PushGift(const std::string& sender) {
    DatingApp::Push({{"type", "gift"}, {"gift_id", "2"}, {"from_search_id", sender}});
}

std::string Match(HeadlessGame& game, const std::string& name) {
    const std::string id = DatingApp::Join(name);
    OnServer([&](Town& town) {
        town.Like(DatingApp::MyId(), id);
        town.Like(id, DatingApp::MyId());
    });
    // Time for the popup to come up before its button is pressed, and below for it to leave.
    game.Pass(1.2);
    game.Press("close");
    game.Pass(0.8);
    return id;
}

ChatData OpenChat(HeadlessGame& game, const std::string& id) {
    DatingSimModel::Instance().GetUser(engine::Owner::Process(), id, [](const Profile& partner) {
        EventSystem::Send(DatingSim_ChatOpenEvent{partner});
    });
    game.Pass(0.6);
    return DatingApp::Mine<ChatComponent>().Value;
}

void FillChat(const std::string& partner, int count) {
    OnServer([&](Town& town) {
        const std::string me = DatingApp::MyId();
        for (int number = 1; number <= count; ++number) {
            // With a count of 3, "1" is three hours old and "3" one hour. The product is taken in
            // 64 bits, so a large count does not overflow.
            const std::int64_t at = Town::Now() - std::int64_t(count + 1 - number) * 3600;
            town.Data().Run("INSERT INTO messages (sender, receiver, at, text) VALUES (?, ?, ?, ?)",
                            {number % 2 ? partner : me, number % 2 ? me : partner, at, std::to_string(number)});
        }
        for (const auto& [reader, writer] : {std::pair(me, partner), std::pair(partner, me)}) {
            town.NewMessages(reader, writer);
            town.MarkRead(reader, writer);
        }
    });
}

} // namespace Swiper
