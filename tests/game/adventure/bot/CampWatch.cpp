/*
 * Follows a bot through the island game and notes which conversations, evenings, camp levels,
 * stories and items it reaches. Loading the island scene registers what there is to reach; later
 * analytics events, and a look at the live island after a press, tick the entries off. Both sides
 * must spell an entry alike, or it would look as if it had never been reached.
 */
#include "game/adventure/camp/CampUpgradeSettings.h"
#include "game/adventure/camp/EscapeTheIslandSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/run/save/AdventureGlobalState.h"
#include "support/bot/Watch.h"

namespace Adventure {
namespace {

/// What of the camp is reached, once a life has gone to the island.
class CampWatch : public bot::Watch {
    using Story = EscapeTheIslandSettings::CampfireStoryType;
    using Parameters = engine::Analytics::Parameters;

    static std::string Level(const std::string& kind, int level) { return kind + "/" + std::to_string(level); }

    // A story event carries the translated header and not a name, so the story is found by
    // comparing that text with the header of each story in the current language.
    void OnAnalytics(const std::string& event, const Parameters& parameters) override {
        auto text = [&](const char* key) { return std::get<std::string>(parameters.at(key).Held); };
        if (event == "ADVIslandSceneLoaded") KnowAll();
        if (event == "ADVIslandCommunication") Notes().Reach("island conversation", text("CommunicationType"));
        // The evening is whatever follows the prefix: ADVIslandCampfireFeed reaches "Feed".
        if (event.starts_with(Campfire)) Notes().Reach("island evening", event.substr(Campfire.size()));
        if (event == "ADVIslandCampUpgraded")
            Notes().Reach("island level",
                          Level(text("UpgradeType"), std::get<int>(parameters.at("UpgradeStage").Held)));
        if (event == "ADVIslandSOSEvent")
            for (Story story : reflect::ValuesOf<Story>())
                if (text("SOSEventName") == CommonText(reflect::NameOf(story) + "_header"))
                    Notes().Reach("island story", reflect::NameOf(story));
    }

    // Nothing is checked until a castaway exists. _held remembers the item types seen, so each is
    // noted once however long it is carried.
    void AfterPress() override {
        if (!Island().CastawayEntity()) return;
        for (ecs::Entity item : Island().ItemEntities())
            if (const ItemType type = item.At<AdventureItem>().ItemType; _held.insert(type).second)
                Notes().Reach("island item", reflect::NameOf(type));
        if (Island().CharacterEntities().size() != 1 || Island().CampEntities().size() != 1)
            Fail("the island has not one castaway and one camp");
        if (AdventureGlobalState::Instance().GemCount < 0) Fail("more gems were spent than there were");
    }

    // The conversations are taken as a range of the enum, so its order matters: a value moved
    // outside AdventureNpcCommunicate to SendHunting is no longer expected.
    void KnowAll() {
        using enum NpcCommunicationType;
        for (auto talk : reflect::ValuesOf<NpcCommunicationType>())
            if (talk >= AdventureNpcCommunicate && talk <= SendHunting)
                Notes().Know("island conversation", reflect::NameOf(talk));
        for (const char* evening : {"Feed", "Reassure", "Help", "Beer", "BoozeNight"})
            Notes().Know("island evening", evening);
        for (auto kind : reflect::ValuesOf<CampUpgradeType>())
            for (int level = 1; level <= CampUpgradeSettings::HighestLevel; ++level)
                Notes().Know("island level", Level(reflect::NameOf(kind), level));
        Notes().KnowAll<ItemType>("island item");
        Notes().KnowAll<Story>("island story");
    }

    static constexpr std::string_view Campfire = "ADVIslandCampfire";
    std::set<ItemType> _held;
};
REGISTER_WATCH(CampWatch);

} // namespace
} // namespace Adventure
