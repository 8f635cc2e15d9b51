// The player's tags. The list is always changed in place, so that every card that shows it follows.
#include "engine/ecs/Catalog.h"
#include "game/dating/api/UserAPI.h"
#include "game/dating/matching/users/UserEvents.h"
#include "game/dating/model/Components.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/account/Account.h"

namespace DatingSim {
namespace {

// Keeps the player's tags in step with login data, the server and the changes made in the app. The
// base class gives the derived systems access to the tag list in the player's profile. Login tags
// fill it first, and the list requested from the server replaces them when it comes. After that,
// two systems listen to the same five change events: one sends the change to the server, the other
// applies it to the list.
class OwnTagsSystem : public ecs::System, public EventListener {
protected:
    ecs::Filter<ecs::Inc<ProfileComponent, TagsComponent, PlayerComponent>> _players{this};

    ReactiveList<std::string> Tags() const { return _players.First().At<ProfileComponent>().Value.Tags; }
    // Duplicates are dropped on the way in: a, b, a becomes a, b. The parameter is a copy, so
    // clearing the list cannot empty what is about to be added.
    void Replace(std::vector<std::string> tags) const {
        Tags().ClearAll();
        Tags().AddRangeIfNotContains(std::move(tags));
    }
};

class TagsInitializeSystem : public OwnTagsSystem {
    void Run() override {
        if (const auto* login = _players.First().TryGet<InitializedWithUserInfoComponent>()) Replace(login->Info.Tags);
    }
};
REGISTER_SYSTEM(TagsInitializeSystem);

class UserLoadTagsOnPreInitializedSystem : public OwnTagsSystem {
    void Run() override {
        ecs::Entity player = _players.First();
        if (!player.Has<InitializedComponent>()) return;
        // Emptied before the request, so old values are not shown while it runs. If no list comes,
        // these stay empty while the profile keeps its tags.
        player.At<TagsComponent>().Values.ClearAll();
        UserAPI::GetMyTagsRequest().For(player).DoOnCompleteAndSend([this, player](const Listed<std::string>& tags) {
            if (tags) {
                Replace(*tags);
                player.At<TagsComponent>().Values.AddRange(*tags);
            }
            // Sent with or without a list, so that whoever waits for the tags can go on.
            EventSystem::Send<DatingSim_TagsLoadedEvent>();
        });
    }
};
REGISTER_SYSTEM(UserLoadTagsOnPreInitializedSystem);

/// Hears every change before it is made.
class BackendTagsManagingSystem : public OwnTagsSystem {
    void Init() override {
        EventSystem::Subscribe<DatingSim_TagsSetEvent>(
            this, [](const auto& set) { UserAPI::SetTagsRequest(set.Values).Send(); });
        EventSystem::Subscribe<DatingSim_TagAddEvent>(this, [this](const auto& tag) {
            // The list must still be unchanged here. Had TagsManagingSystem added the tag first,
            // Contains would find it and the server would not be told.
            if (!Tags().Contains(tag.Value)) UserAPI::AddTagsRequest({tag.Value}).Send();
        });
        EventSystem::Subscribe<DatingSim_TagRemoveEvent>(this, [this](const auto& tag) {
            if (Tags().Contains(tag.Value)) UserAPI::RemoveTagsRequest({tag.Value}).Send();
        });
        // Ranges go out whole, with no look at the list: tags the player already has are sent too.
        EventSystem::Subscribe<DatingSim_TagRangeAddEvent>(
            this, [](const auto& tags) { UserAPI::AddTagsRequest(tags.Values).Send(); });
        EventSystem::Subscribe<DatingSim_TagRangeRemoveEvent>(
            this, [](const auto& tags) { UserAPI::RemoveTagsRequest(tags.Values).Send(); });
    }
};
REGISTER_SYSTEM(BackendTagsManagingSystem);

class TagsManagingSystem : public OwnTagsSystem {
    void Init() override {
        EventSystem::Subscribe<DatingSim_TagsSetEvent>(this, [this](const auto& set) { Replace(set.Values); });
        EventSystem::Subscribe<DatingSim_TagAddEvent>(
            this, [this](const auto& tag) { Tags().AddRangeIfNotContains({tag.Value}); });
        EventSystem::Subscribe<DatingSim_TagRemoveEvent>(this, [this](const auto& tag) { Tags().Remove(tag.Value); });
        // Tags already present are skipped: with a in the list, adding a and b appends just b.
        EventSystem::Subscribe<DatingSim_TagRangeAddEvent>(
            this, [this](const auto& tags) { Tags().AddRangeIfNotContains(tags.Values); });
        EventSystem::Subscribe<DatingSim_TagRangeRemoveEvent>(this, [this](const auto& tags) {
            for (const std::string& tag : tags.Values) Tags().Remove(tag);
        });
    }
};
REGISTER_SYSTEM(TagsManagingSystem);

} // namespace
} // namespace DatingSim
