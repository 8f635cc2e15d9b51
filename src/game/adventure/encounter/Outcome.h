#pragma once

#include "game/adventure/encounter/Rule.h"

namespace Adventure {

/// What one encounter does to the camp, from the values before it to the popup that tells of it. The rows are read from
/// marks and requests that are served later in the frame, so all of it happens in one go.
class Outcome {
public:
    enum class Mark { LostItems, FoundItems, NewSurvivors, LostSurvivors };
    /// How a kind of encounter lists what came and went.
    struct Listing {
        std::vector<Mark> Marks;
        bool LastFirst = true;
        /// The keys of the encounter's own words for a dead survivor and, if it has some, for a lost item.
        std::string SurvivorKey, ItemKey;
    };

    void Apply(const std::vector<EncounterBonus>& bonuses, const Rules::Rule& rule = {},
               const Rules::Party& party = {});
    void Pay(float endurance);

    void List(const Listing& listing, const TextResource& words);
    /// Puts a heading over the rows, if there are any.
    void Head(const char* commonKey);
    /// Who has just died of it.
    static std::vector<ecs::Entity> LostSurvivors();

    template<class Record> Record Told(std::string title, std::string text, ui::Sprite picture) const {
        Record popup;
        popup.HeaderText = std::move(title);
        popup.ContentText = std::move(text);
        popup.Picture = std::move(picture);
        popup.ParameterStates = _states;
        popup.ParameterChanges = AdventureUtils::GetParameterChangesForPopup(_states);
        if constexpr (requires { popup.Results; }) popup.Results = Rows;
        return popup;
    }

    std::vector<EncounterBonusInfo> Rows;

private:
    ParameterShares _states = AdventureUtils::GetParameterStatesForPopup();
};

/// The gains that wait to be handed out, the first one first.
std::vector<ItemType> FoundItems();

} // namespace Adventure
