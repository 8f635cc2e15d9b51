#include "engine/Reflect.h"
#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/adventure/core/AdventureCommonSettings.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureUtils.h"
#include "game/adventure/core/TextUtils.h"
#include "game/adventure/core/World.h"
#include "game/adventure/core/rules/IslandPopups.h"
#include "game/adventure/core/rules/Rolls.h"
#include "game/adventure/run/day/MoraleSettings.h"
#include "game/core/ContentCheck.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/MathUtils.h"
#include "game/core/NavigationElementType.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/parameters/Parameters.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/popups/DefaultPopup.h"

using namespace Components;

namespace Adventure {

REGISTER_SETTINGS(MoraleSettings);
REGISTER_CONTENT_CHECK(MoraleSettings);

namespace {
constexpr std::size_t MoraleLevels = 10;
/// By parameter and level.
constexpr int EffectSigns[][MoraleLevels] = {
    {-1, -1, 0, 0, 0, 0, 0, 1, 1, 1},   // Endurance
    {-1, -1, -1, 0, 0, 0, 1, 1, 1, 1},  // Supplies
    {-1, -1, -1, -1, 0, 1, 1, 1, 1, 1}, // Mind
    {-1, 0, 0, 0, 0, 0, 0, 0, 1, 1},    // Health
};
} // namespace

int MoraleSettings::GetMoraleLevel(float morale) const {
    const FloatRange* range = FirstHolding(_moraleRanges, std::identity(), morale);
    return range ? static_cast<int>(range - _moraleRanges.data()) : 0;
}

std::string MoraleSettings::GetDescription(float morale) const {
    return _text("morale_description/" + std::to_string(GetMoraleLevel(morale)));
}

MathUtils::NumericSign MoraleSettings::EffectOn(CharacterParameterType type, float morale) const {
    const auto row = static_cast<std::size_t>(type), level = static_cast<std::size_t>(GetMoraleLevel(morale));
    if (row >= std::size(EffectSigns) || level >= MoraleLevels) throw std::out_of_range("no such effect of the mood");
    return MathUtils::Sign(EffectSigns[row][level]);
}

std::string MoraleSettings::GetParameterBoostDescription(CharacterParameterType type, float morale) const {
    const auto sign = EffectOn(type, morale);
    const std::string key = "boost_description/" + reflect::NameOf(type);
    if (sign == MathUtils::NumericSign::Plus) return TextUtils::IncColorForm(_text(key + "/+"));
    if (sign == MathUtils::NumericSign::Minus) return TextUtils::DecColorForm(_text(key + "/-"));
    return _text("boost_description/no_effect");
}

void MoraleSettings::Check(ContentFaults& faults) const {
    faults.Require(_moraleRanges.size() == MoraleLevels, "_moraleRanges", "there are ten levels");
}

namespace {

class MoralePopupSystem : public ecs::System {
    ecs::Filter<ecs::Inc<OpenMoralePopup>> _requests{this};

public:
    void Run() override {
        for (ecs::Entity request : _requests) {
            if (!Island().CampEntities().empty()) StartInteraction(Island().ValueOf(CampParameterType::Mood));
            request.Destroy();
        }
    }

private:
    static void StartInteraction(const Parameter& mood) {
        using enum CharacterParameterType;
        const auto& morale = MoraleSettings::Get();
        DefaultPopup popup;
        popup.HeaderText = morale._text("title");
        popup.ContentText = morale.GetDescription(mood.Value()) + "\n\n\n" + morale._text("morale_info_title") + "\n";
        popup.Icon = EntryIcon(NavigationElementType::AdventureRelationships);
        popup.InfoBarSettings = {AdventureUtils::GetBarSettings(mood, ParameterName(CampParameterType::Mood))};
        for (auto type : {Mind, Supplies, Endurance, Health})
            popup.InfoTextSettings.push_back(
                {.Title = ParameterName(type), .Value = morale.GetParameterBoostDescription(type, mood.Value())});
        popup.ActionsSettings = {Closing(CommonText("back")), Closing(morale._text("morale_popup_btn"), [] {
                                     Island().Send(NavigationInstantChangePoint{NavigationElementType::Campfire});
                                 })};
        Raise(std::move(popup));
    }
};
REGISTER_SYSTEM(MoralePopupSystem);

} // namespace
} // namespace Adventure
