#pragma once

#include "engine/Reflect.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/rules/IslandEntry.h"
#include "game/adventure/core/rules/Price.h"
#include "game/core/NavigationElementType.h"
#include "game/core/text/StringUtils.h"
#include "game/model/TextEnriching.h"
#include "game/model/looks/Emotions.h"
#include "game/model/parameters/Parameter.h"
#include "game/model/tracker/TrackTypes.h"
#include "game/ui/navigation/NavigationElement.h"
#include "game/ui/popups/DefaultPopup.h"

#include <optional>
#include <vector>

namespace Adventure {

struct ConversationSettings : Settings::Base {
    FIELDS(ConversationSettings, _text, _attempts, _price, _minTrust)
    TextResource _text;
    std::int32_t _attempts = 1; ///< with one survivor on one day
    float _price = 0;
    std::optional<float> _minTrust;
};

/// What the castaway can do with the survivor whose screen is open. It all happens at once: who gets the button, the
/// gate, the question, the price and the outcome; then popup, diary, bubble and face tell of it. A member says only
/// where it differs.
class Conversation : public IslandEntry, public ICommunicationConditions {
public:
    explicit Conversation(NavigationElementType type) : IslandEntry({type}), _type(type) {}

    bool CanDisplay(NavigationElementType) final;
    bool IsEnable(NavigationElementType) final;
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType) final;

    bool IsConditionsMet() const final { return Island().CastawayEntity() && Cost().CanPay(); }
    std::vector<ResourceCondition> GetUIConditionList() const final { return Cost().Conditions(); }

protected:
    struct Outcome {
        struct Change {
            Parameter* Of;
            float By;
            std::string Title;
        };
        std::string Key; ///< of its words
        std::vector<Emotion> Emotions;
        std::vector<Change> Changes; ///< each gets a bar
        bool Dies = false;           ///< when the result is closed
        enum class Leaves { Never, AtOnce, OnClosing } LeavesScreen = Leaves::Never;
    };

    virtual const ConversationSettings& Tuning() const = 0;
    virtual bool IsListedFor(ecs::Entity /*survivor*/) const { return true; }
    /// Unless said otherwise: more trust than the settings name.
    virtual bool IsOpenTo(ecs::Entity survivor) const;
    /// The key of a question that comes first; none to begin at once.
    virtual const char* Question() const { return nullptr; }
    /// Unless said otherwise: energy.
    virtual Price Cost() const;
    /// Changes nothing yet. None when the content has no outcome for the roll.
    virtual std::optional<Outcome> Decide(ecs::Entity survivor) const = 0;

    /// A specialist's work takes its price whether or not it is there, and has all its words in its own file.
    virtual bool IsWork() const { return false; }
    /// The numbers that the description names.
    virtual std::vector<StringUtils::Argument> Gates() const { return {Tuning()._minTrust.value_or(0)}; }

    static std::string About(ecs::Entity survivor, std::string text) {
        return TextEnriching::EnrichText(std::move(text), SurvivorOf(survivor));
    }

private:
    void StartActivity(NavigationElementType) final;
    void Begin(ecs::Entity survivor) const;
    void Tell(ecs::Entity survivor, const Outcome& outcome) const;
    DefaultPopup PopupWith(std::string content) const;
    /// Both kinds bear one name.
    NpcCommunicationType CommunicationType() const {
        return reflect::ValueOf<NpcCommunicationType>(reflect::NameOf(_type)).value();
    }
    int GetCount(const std::string& npcId) const;

    const NavigationElementType _type;
};

/// A member with its class of settings.
template<class Own, class Base = Conversation> class ConversationWith : public Base {
public:
    using Base::Base;

protected:
    const Own& Tuning() const final { return AdventureSettingsProvider::Get<Own>(); }
};

} // namespace Adventure
