/*
 * Carries out changes of name in three passes per run: divorces first, then last-name questions
 * still open, then plain requests for a new name. A question is a popup whose buttons act later,
 * so the choice reaches ChangeLastName outside the run that asked. LastNameToChoose on the
 * character keeps an open question alive between runs, and either button removes it. A new last
 * name chosen this way is written into the diary and then passed on to the children.
 */
#include "game/life/people/NameChanging.h"

#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/model/CommonSettings.h"
#include "game/model/person/PersonComponents.h"
#include "game/model/person/settings/KidsSettings.h"
#include "game/social/npclife/requests/RequestSettings.h"
#include "game/ui/popups/PopupExtensions.h"
#include "game/ui/popups/ResultPopup.h"

using namespace Components;

REGISTER_ONE_FRAME(NewPersonName);
REGISTER_ONE_FRAME(ChooseLastNameOnBreak);

namespace {

/// Renames people. The character's new last name goes into the diary, and on to the children.
class PersonNameChangingSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};
    ecs::Filter<ecs::Inc<PersonComponent, NewPersonName>> _renamed{this};
    ecs::Filter<ecs::Inc<ChooseLastNameOnBreak>> _divorces{this};
    ecs::Filter<ecs::Inc<CharacterComponent, LastNameToChoose>> _undecided{this};

public:
    void Run() override {
        for (ecs::Entity entity : _divorces) AfterDivorce(entity);
        // The exchange marks the question as asked and returns the old flag in one step, so each
        // marker opens one popup and later runs pass it by.
        for (ecs::Entity entity : _undecided)
            if (!std::exchange(entity.At<LastNameToChoose>().IsAsked, true))
                AskForLastName(entity.At<CharacterComponent>().Character, {});
        for (ecs::Entity entity : _renamed) Rename(*entity.At<PersonComponent>().Person, entity.At<NewPersonName>());
    }

private:
    static std::string Words(const std::string& key, const std::vector<StringUtils::Argument>& arguments = {}) {
        return StringUtils::Format(LocalizationProvider::GetRandom({"activities/NameChange"}, key), arguments);
    }

    // The question is only worth asking when the present last name differs from the one of birth.
    // It has to be put into the queue before FinishQueue closes it. The other side gets no
    // question: the flag alone sends that name back.
    void AfterDivorce(ecs::Entity entity) {
        const auto request = entity.At<ChooseLastNameOnBreak>();
        std::string queue;
        Extensions::TryGetPopupQueueId(entity, queue);
        if (request.Character->LastName != request.Character->BirthLastName) AskForLastName(request.Character, queue);
        PopupExtensions::FinishQueue(Home(), queue);
        if (request.IsNpcChangeLastName) request.Npc->LastName = request.Npc->BirthLastName;
    }

    void AskForLastName(const std::shared_ptr<Character>& character, const std::string& queue) {
        ResultPopup popup{.HeaderText = Words("header"),
                          .ContentText = Words("last_name/text"),
                          .Icon = SettingsProvider::Get<DivorceRequestSettings>()._activityIconSetting};
        // Both names get a button. The character and the name are captured by value because the
        // press comes after this loop has ended. Choosing the present name changes nothing, yet it
        // still settles the question.
        for (const std::string& name : {character->LastName, character->BirthLastName})
            popup.AddButton({.Title = name, .Action = [this, character, name] {
                                 ChangeLastName(*character, name);
                                 for (ecs::Entity decided : _undecided) decided.Remove<LastNameToChoose>();
                                 Home().Post(HideCurrentPopup{});
                             }});
        PopupExtensions::QueueOrPost(Home(), queue, ShowPopup(std::move(popup)));
    }

    void Rename(Person& person, const NewPersonName& request) {
        const std::string first = request.NewFirstName.value_or(person.FirstName);
        const std::string last = request.NewLastName.value_or(person.LastName);
        // With the first name unchanged, ChangeLastName does the record and the children. A new
        // first name gives a single record holding the full new name instead.
        if (auto* character = dynamic_cast<Character*>(&person)) {
            if (first == person.FirstName)
                ChangeLastName(*character, last);
            else
                character->AgeLog.AddRecord(Words("agelog", {first + " " + last}));
        }
        // Assigned last, because ChangeLastName compares with the old name and would return at
        // once if the new one were already there.
        person.FirstName = first;
        person.LastName = last;
    }

    // The same name returns early, with no diary record. LastName must be set before
    // ChangeKidsNames, which copies it from the character.
    void ChangeLastName(Character& character, const std::string& name) {
        if (name == character.LastName) return;
        character.AgeLog.AddRecord(Words("last_name/diary", {name}));
        character.LastName = name;
        ChangeKidsNames(character);
    }

    /// Grown children decide for themselves.
    void ChangeKidsNames(const Character& character) {
        for (ecs::Entity entity : _npcs) {
            Npc& kid = *entity.At<NpcComponent>().Npc;
            if (kid.FamilyRelationship != FamilyRelationshipType::Kid) continue;
            // Minors take the new name without a roll. For an adult child the setting is the
            // percentage for keeping the old one: at 30, a roll of 12 keeps it and a roll of 60
            // changes it.
            bool keeps = kid.AgeInYears() >= SettingsProvider::Get<CommonSettings>().Adulthood() &&
                         Chance().Real(0, 100) < SettingsProvider::Get<KidsSettings>()._changeLastNameChance;
            if (!keeps) kid.LastName = character.LastName;
        }
    }
};
REGISTER_SYSTEM(PersonNameChangingSystem);

} // namespace
