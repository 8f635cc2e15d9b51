/*
 * Lists the dead whom the character had a relationship with, and lets the player mourn them. Every
 * entity with a DeadNpcComponent gets a row; a tap on it opens a popup of facts, and the button
 * there leads to Mourn, which shows a second popup, writes the diary and lowers happiness. A
 * separate door leads to the list and decides by itself when it can be seen. The wording for both
 * popups and the diary comes from DeadNpcSettings, which has its own lines for enemies.
 */
#include "engine/Text.h"
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/core/text/TextFormats.h"
#include "game/life/people/DeadNpcSettings.h"
#include "game/model/TextEnriching.h"
#include "game/model/WorldDateModule.h"
#include "game/model/animals/DogComponents.h"
#include "game/model/person/CharacterUtils.h"
#include "game/model/person/PersonComponents.h"
#include "game/social/communication/Speech.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/EntityRows.h"
#include "game/ui/navigation/NavigationEntry.h"
#include "game/ui/popups/ShowPopup.h"

using namespace Components;

// Those who have died stay in a list of their own, to be remembered.

namespace {

REGISTER_SETTINGS(DeadNpcSettings);

std::string Common(std::string_view key) { return LocalizationProvider::GetRandom(key); }

class NavigationElementsDeadNpc : public ecs::System {
    ecs::Filter<ecs::Inc<DeadNpcComponent>> _dead{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<BlockComponent>> _blocks{this};
    ecs::Filter<ecs::Inc<BlockComponent, Active>> _activeBlocks{this};
    EntityRows _rows{_blocks, {NavigationBlockType::Main}};

public:
    void Init() override {
        _rows.Follow(_dead, [this](ecs::Entity dead) { Add(dead); });
    }

private:
    using Type = NavigationElementType;

    // The row keeps only the entity, and its callbacks read the component anew at each call.
    // Display and tap allow for a missing component, while the button and screen data require it.
    void Add(ecs::Entity dead) {
        auto row = std::make_shared<EntityElement>(std::set{Type::DeadNpcScreen}, dead);
        row->IsEnableAction = [](ecs::Entity entity, Type) { return entity.Alive(); };
        // Having a relationship is not enough: the row appears only while the Main block stands at
        // DeadNpcDirectory, so it stays out of the other lists of that block.
        row->CanDisplayAction = [this](ecs::Entity entity, Type) {
            const auto* component = entity.TryGet<DeadNpcComponent>();
            auto point = NavigationUtils::GetCurrentPoint(_activeBlocks, NavigationBlockType::Main);
            return component && component->IsRelationship() && point && point->Type == Type::DeadNpcDirectory;
        };
        // The answer false keeps navigation where it is, since the popup takes the place of a
        // screen. CanTransition in the button data is false to match.
        row->OnClickAction = [this](ecs::Entity entity, Type) {
            if (const auto* component = entity.TryGet<DeadNpcComponent>()) Show(*component);
            return false;
        };
        row->GetButtonDataAction = [this](ecs::Entity entity, Type type, INavigationElement& element) {
            auto data = NavigationUtils::GetElementButtonData(_blocks, NavigationBlockType::Main, type, &element);
            const auto& component = entity.At<DeadNpcComponent>();
            data.Title = component.FullName();
            data.Description = Common("parameter_relationship_status") + ": " + component.RelationshipStatus();
            data.CanTransition = false;
            data.DeadNpcButton = true;
            return data;
        };
        row->GetScreenDataAction = [this](ecs::Entity entity, Type type) {
            auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
            data.Title = entity.At<DeadNpcComponent>().FullName();
            return data;
        };
        _rows.Add(std::move(row));
    }

    // Facts come in a fixed order: age at death, sex, sexuality for adults, relationship. The
    // helper `line` holds the popup by reference, so all its calls must come before the popup is
    // moved into the message.
    void Show(const DeadNpcComponent& dead) {
        const auto& settings = DeadNpcSettings::Get();
        DefaultPopup popup;
        popup.HeaderText = settings.Text("title");
        popup.ContentText = StringExtensions::SizeTag(dead.FullName(), 65) + "\n\n" + dead.DeathReason;
        popup.Icon = settings._deadNpcIconSetting.Value();
        auto line = [&](std::string title, std::string value) {
            popup.InfoTextSettings.push_back({.Title = std::move(title), .Value = text::UpperFirst(value)});
        };
        line(settings.Text("death_age"), std::to_string(dead.DeathAge));
        line(Common("sex"), Common(reflect::NameOf(dead.Gender)));
        // Somebody who died below AdultAge gets no such line; death exactly at that age does.
        if (dead.DeathAge >= AdultAge)
            line(Common("sexuality_parameter"), Common("sexuality_" + reflect::NameOf(dead.Sexuality)));
        line(Common("parameter_relationship_status"), dead.RelationshipStatus());
        // The lambda takes its own copy of the component, as the reference passed to Show need not
        // last until the button is pressed.
        popup.ActionsSettings = {
            {.Title = TextEnriching::EnrichText(settings.Text("mourn_btn"), dead.Gender), .Action = [this, dead] {
                 Mourn(dead);
                 Home().Post(HideCurrentPopup{});
             }}};
        Home().Post(ShowPopup(std::move(popup)));
    }

    // The popup and the diary record use different texts but the same two arguments in the same
    // order: the relationship with a small first letter, then the name used at home. Both texts
    // must keep to that order.
    void Mourn(const DeadNpcComponent& dead) {
        const auto& settings = DeadNpcSettings::Get();
        const std::string name = CharacterUtils::NameAtHome(dead.FamilyRelationship, dead.Gender, dead.FirstName);
        Home().Post(ShowPopup(settings.MournResult(dead.PersonalRelationship, dead.RelationshipStatus(), name)));
        std::string line =
            StringUtils::Format(settings.Mourning("result_log", dead.PersonalRelationship),
                                {text::LowerFirst(dead.RelationshipStatus()), name}, RegisterStringFormat);

        // The diary line is made once and shared, but the loss of happiness is drawn for each
        // character. The record is written even when there is no Happiness parameter. With the
        // default range starting at 0, mourning may cost nothing.
        for (ecs::Entity entity : _characters) {
            Character& character = *entity.At<CharacterComponent>().Character;
            character.AgeLog.AddRecord(WorldDateModule::CurrentDate(), {line});
            if (Parameter* happiness = character.Parameters->Get(ParameterType::Happiness))
                happiness->Dec(static_cast<float>(settings._happinessReduce.GetRandom()));
        }
    }
};
REGISTER_SYSTEM(NavigationElementsDeadNpc);

/// The way to them.
class NavigationElementsDeadNpcButton : public NavigationDoor {
    ecs::Filter<ecs::Inc<DeadNpcComponent>> _dead{this};
    ecs::Filter<ecs::Inc<DeadAnimalComponent>> _animals{this};

public:
    NavigationElementsDeadNpcButton()
        : NavigationDoor(NavigationBlockType::Main, {NavigationElementType::DeadNpcDirectory}) {}

    // The rows of the dead can be displayed only once this directory is the current point. Seen
    // from outside they all answer no, so a check of the children would hide the door; CanDisplay
    // has to decide alone.
    bool IgnoreChildrenDisplayCheck(NavigationElementType) override { return true; }
    // One dead person with a relationship is enough, and so is any dead animal. Dead people
    // without a relationship do not open the door, which agrees with the rows hiding them.
    bool CanDisplay(NavigationElementType) override {
        for (ecs::Entity dead : _dead)
            if (dead.At<DeadNpcComponent>().IsRelationship()) return true;
        return !_animals.Empty();
    }
    // Takes everything from the base but the title, which is the same text as the popup header.
    // The base must return a value for this type, as the result is used directly.
    std::optional<NavigationButtonData> GetButtonData(NavigationElementType type) override {
        auto data = NavigationDoor::GetButtonData(type);
        data->Title = DeadNpcSettings::Get().Text("title");
        return data;
    }
    std::optional<NavigationScreenData> GetScreenData(NavigationElementType type) override {
        auto data = NavigationUtils::GetElementScreenData(_blocks, NavigationBlockType::Main, type);
        data.Title = DeadNpcSettings::Get().Text("title");
        return data;
    }
};
REGISTER_SYSTEM(NavigationElementsDeadNpcButton);

} // namespace

// An enemy adds a suffix to the key, so "result" becomes "result/Enemy" and "result_log" becomes
// "result_log/Enemy"; the settings need both forms of every key used here. There must be a current
// character, because the line is worded for that one.
std::string DeadNpcSettings::Mourning(const std::string& key, PersonalRelationshipType tie) const {
    const bool enemy = tie == PersonalRelationshipType::Enemy;
    return ToldTo(*Vitora::Model::Instance().GetCharacter(), _text, enemy ? key + "/Enemy" : key);
}

// Builds the popup without showing it, so the caller chooses when to post it. The button goes
// through the Model and captures nothing, which lets the popup be used outside the systems of this
// list.
DefaultPopup DeadNpcSettings::MournResult(PersonalRelationshipType tie, const std::string& relationship,
                                          const std::string& name) const {
    DefaultPopup popup;
    popup.HeaderText = Text("title");
    popup.ContentText =
        StringUtils::Format(Mourning("result", tie), {text::LowerFirst(relationship), name}, RegisterStringFormat);
    popup.Icon = _deadNpcIconSetting.Value();
    popup.ActionsSettings = {
        {.Title = Common("ok"), .Action = [] { Vitora::Model::Instance().Send(HideCurrentPopup{}); }}};
    return popup;
}
