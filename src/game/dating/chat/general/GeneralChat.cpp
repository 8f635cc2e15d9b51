/*
 * Runs the public room: its connection, its members, its lines and the player's blocks. Entering
 * connects the socket, and an opened socket loads the members and then the history. History and
 * live lines both pass through Take, which waits for the authors, and AddMessage, which drops
 * repeated and blocked ones. The list of blocked ids decides whose lines are shown and in which of
 * the room's two profile lists a member stands; blocking and unblocking change that list and move
 * the profile across.
 */
#include "game/dating/chat/general/GeneralChat.h"

#include "game/dating/api/general/GeneralChatApi.h"
#include "game/dating/api/general/WebSocketApi.h"
#include "game/dating/chat/ChatSystem.h"
#include "game/dating/chat/RichMessages.h"
#include "game/dating/matching/users/UsersExtensions.h"
#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/shell/save/AbstractSaveLoadSystem.h"
#include "game/ui/facade/Model.h"

#include <cstdio>

namespace DatingSim {
namespace {

struct GeneralChatSettings : Settings::Base {
    FIELDS(GeneralChatSettings, SkippedMessagesAmount)
    std::int32_t SkippedMessagesAmount = 0; ///< the oldest of the history
};
REGISTER_SETTINGS(GeneralChatSettings);

GeneralChatData TheRoom() { return DatingSimModel::Instance().GetGeneralChat(); }

// A reference into the saved record, so a change made through it changes the record itself.
std::vector<std::string>& BlockedUserIds() {
    return DatingSimModel::Instance().GetLocalSavedDataEntity().At<LocalSavedDataComponent>().Value->BlockedUserIds;
}
bool IsBlockedInRoom(const std::string& id) { return std::ranges::count(BlockedUserIds(), id) > 0; }

auto WithId(const std::string& id) {
    return [id](const Profile& profile) { return profile.Id == id; };
}

// Can be called again for the same user: neither the entity nor the profile is added twice. A
// blocked member also counts as online but goes to the blocked list.
void AddUser(const GeneralChatData& room, ecs::Entity user, const Profile& profile) {
    profile.IsOnline.Set(true);
    if (!room.Entities.Contains(user)) room.Entities.Add(user);
    const auto& list = IsBlockedInRoom(profile.Id) ? room.BlockedProfiles : room.Profiles;
    if (!list.FindIndex(WithId(profile.Id))) list.Add(profile);
}

/// "2027-01-15T08:00:00Z", also with a fraction or a zone. What cannot be read is now.
Time ReadDate(const std::string& date) {
    using namespace std::chrono;
    int y = 0, h = 0, min = 0, s = 0, zoneHours = 0, zoneMinutes = 0, read = 0;
    unsigned m = 0, d = 0;
    // Six values must be read; the skipped "T" and %n do not count. The second test turns down
    // dates such as February 30.
    if (std::sscanf(date.c_str(), "%4d-%2u-%2u%*c%2d:%2d:%2d%n", &y, &m, &d, &h, &min, &s, &read) != 6 ||
        !(year(y) / m / d).ok())
        return UtcNow();
    // The search starts behind the seconds, since the hyphens of the date would otherwise pass for
    // a sign. A fraction is skipped on the way.
    const std::size_t zone = date.find_first_of("+-", static_cast<std::size_t>(read));
    if (zone != date.npos) std::sscanf(date.c_str() + zone + 1, "%2d:%2d", &zoneHours, &zoneMinutes);
    const minutes ahead((zone != date.npos && date[zone] == '-' ? -1 : 1) * (60 * zoneHours + zoneMinutes));
    // The zone is taken off to get UTC: 10:00:00+02:00 is 120 minutes ahead and gives 08:00.
    return sys_days(year(y) / m / d) + hours(h) + minutes(min) + seconds(s) - ahead;
}

/// Keeps the room going from the first look into it to the end of the visit, whichever screen is shown.
class GeneralChatExtensions : public ChatSystem<> {
    struct Line {
        GeneralMessageData Data;
        Time At;
    };
    WebSocketApi _socket;
    std::vector<engine::Subscription> _listening;
    /// By the server's ids: after a broken connection the history brings what was missed, among what was not.
    std::set<std::string> _known;
    // Set once the first history has come. From then on a loaded history counts as news.
    bool _isInitialized = false;

    void Init() override {
        EventSystem::Subscribe<DatingSim_GeneralChatEnterEvent>(this, &GeneralChatExtensions::Enter);
        EventSystem::Subscribe<DatingSim_InitializeActiveMembersEvent>(
            this, [this](auto asked) { GetActiveMembers(asked.OnCompleteCallback); });
        // Load hangs on the opening of the socket, so a new connection fetches the history again.
        // Live lines get the time of their arrival instead of their own timestamp.
        _listening = {_socket.OnOpen.Subscribe([this] { Load(); }),
                      _socket.OnClose.Subscribe([](int) { TheRoom().IsLoadingMessages.Set(false); }),
                      _socket.OnMessage.Subscribe([this](const GeneralMessageData& line) {
                          Take({{line, UtcNow()}}, true);
                      })};
    }

    void Enter() {
        // The room has to exist before the lines below set its flags.
        if (TheRoom().IsNull())
            EventSystem::Send(DatingSim_GeneralChatOpenEvent{{Player().At<ProfileComponent>().Value}});
        TheRoom().IsHaveNewMessages.Set(false);
        TheRoom().IsLoadingMessages.Set(!_isInitialized);
        // A closed socket is connected, and OnOpen then calls Load. With an open one, the members
        // are refreshed if the history is there; otherwise it is loaded now.
        if (_socket.State() != engine::WebSocket::State::Open)
            _socket.Connect();
        else if (_isInitialized)
            GetActiveMembers({});
        else
            Load();
    }

    void Load() {
        // The history is asked for after the members' request has ended, even if that failed.
        GetActiveMembers([this] {
            GeneralChatApi::GetLastMessages(SettingsProvider::Get<GeneralChatSettings>().SkippedMessagesAmount)
                .For(Home())
                .DoOnFinish([](bool) { TheRoom().IsLoadingMessages.Set(false); })
                .DoOnCompleteAndSend([this](const std::vector<GeneralMessageData>& history) {
                    std::vector<Line> lines;
                    for (const GeneralMessageData& line : history) lines.push_back({line, ReadDate(line.Timestamp)});
                    // The exchange hands over the old value: false for the first history, which
                    // therefore raises no news flag and shows the player's own earlier lines, and
                    // true for later ones.
                    Take(std::move(lines), std::exchange(_isInitialized, true));
                });
        });
    }

    /// `then` comes also when it has failed.
    void GetActiveMembers(std::function<void()> then) {
        GeneralChatApi::GetActiveMembers()
            .For(Home())
            .DoOnFinish([then](bool) {
                if (then) then();
            })
            .DoOnCompleteAndSend([this](const Listed<GeneralUserData>& members) {
                if (members) InitActiveMembersList(*members);
            });
    }

    // Drops those who have left, then adds or updates the rest as their profiles come in. Blocked
    // profiles are not removed here.
    void InitActiveMembersList(const std::vector<GeneralUserData>& members) {
        SearchIds ids;
        for (const GeneralUserData& member : members)
            if (!std::ranges::count(ids, member.UserId)) ids.push_back(member.UserId);
        const GeneralChatData room = TheRoom();
        auto hasLeft = [&](const std::string& id) { return !std::ranges::count(ids, id); };
        // RemoveFirst takes out one entry per call, so the empty loop runs until nobody is left to
        // remove.
        while (room.Entities.RemoveFirst([&](ecs::Entity user) { return hasLeft(UsersExtensions::GetUserId(user)); })) {
        }
        while (room.Profiles.RemoveFirst([&](const Profile& member) { return hasLeft(member.Id); })) {
        }
        DatingSimModel::Instance().GetUsers(Home(), ids, [this, room](const Profile& member) {
            AddUser(room, UsersExtensions::GetUserEntity(Home(), member.Id), member);
        });
    }

    /// A line is shown once its author is known to be an adult; the lines of one call keep their order.
    void Take(std::vector<Line> lines, bool areNews) {
        std::set<std::string> authors;
        for (const Line& line : lines)
            if (!line.Data.UserId.empty()) authors.insert(line.Data.UserId);
        // One counter and one list are shared by the callbacks of all authors. With three lines by
        // two authors the counter starts at 2, and the second answer adds all three in order.
        // Lines without an author are not counted, and a call that has no others adds nothing.
        auto heardOf = [this, areNews, waiting = std::make_shared<std::size_t>(authors.size()),
                        all = std::make_shared<std::vector<Line>>(std::move(lines))](const auto&) {
            if (--*waiting > 0) return;
            for (const Line& line : *all) AddMessage(line, areNews);
        };
        // The same callback is passed twice, so that either outcome lowers the counter; one author
        // without an answer would hold back all lines.
        for (const std::string& author : authors) DatingSimModel::Instance().GetUser(Home(), author, heardOf, heardOf);
    }

    void AddMessage(const Line& line, bool isNews) {
        const std::string& sender = line.Data.UserId;
        const ecs::Entity author = UsersExtensions::GetUserEntity(Home(), sender);
        // The order of the tests matters: an id is remembered only when the author is known and
        // not blocked. A line refused for its author can thus still be shown when a later history
        // brings it again.
        if (!author || IsBlockedInRoom(sender) || (!line.Data.Id.empty() && !_known.insert(line.Data.Id).second))
            return;
        const bool isMine = author == Player();
        if (isMine && isNews) return; // it is there since it was written

        const GeneralChatData room = TheRoom();
        std::string text = line.Data.Message;
        const std::string recipient = RichMessages::TakeRecipient(text);
        ChatsExtensions::AddIfNotContains(room, MessageData::Received(text, isMine, line.At, true, sender, recipient),
                                          true);
        const auto shown = Vitora::Model::Instance().GetCurrentNavPoint();
        // The flag is for a player who is on another screen; without a current screen it stays as
        // it is.
        if (isNews && shown && shown->Type != NavigationElementType::DatingSimGeneralChatScreen)
            room.IsHaveNewMessages.Set(true);
    }
};
REGISTER_SYSTEM(GeneralChatExtensions);

class GeneralChatBlockSystem : public ChatSystem<> {
    void Init() override {
        EventSystem::Subscribe<DatingSim_GeneralChatBlockEvent>(this, [this](auto block) {
            if (!IsBlockedInRoom(block.Id)) BlockedUserIds().push_back(block.Id);
            Move(block.Id, TheRoom().Profiles, TheRoom().BlockedProfiles);
        });
        EventSystem::Subscribe<DatingSim_GeneralChatUnblockEvent>(this, [this](auto unblock) {
            std::erase(BlockedUserIds(), unblock.Id);
            Move(unblock.Id, TheRoom().BlockedProfiles, TheRoom().Profiles);
        });
    }

    // The profile is copied to the other list before it is removed, as it is read from its old
    // place. If it is in neither list, because the member has left, the changed ids are still
    // saved and the panel refreshed.
    void Move(const std::string& id, const ReactiveList<Profile>& from, const ReactiveList<Profile>& to) {
        if (const auto place = from.FindIndex(WithId(id))) {
            if (!to.FindIndex(WithId(id))) to.Add(from[*place]);
            from.RemoveAt(*place);
        }
        Home().Post(SaveDataComponent{});
        EventSystem::Send<DatingSim_MembersPanelRefreshEvent>();
    }
};
REGISTER_SYSTEM(GeneralChatBlockSystem);

/// Who needs the list takes it from the record, so there is nothing to load.
class GeneralChatBlockedUsersSaveSystem : public AbstractSaveLoadSystem {
    void OnLoad(const DatingSimSaveData&) override {}
    // Adds the ids that the saved list lacks and takes none away; unblocking has to remove them
    // from the record itself.
    void OnSave(DatingSimSaveData& data) override {
        const GeneralChatData room = TheRoom();
        for (const Profile& blocked : room.BlockedProfiles)
            if (!std::ranges::count(data.BlockedUserIds, blocked.Id)) data.BlockedUserIds.push_back(blocked.Id);
    }
};
REGISTER_SYSTEM(GeneralChatBlockedUsersSaveSystem);

} // namespace
} // namespace DatingSim
