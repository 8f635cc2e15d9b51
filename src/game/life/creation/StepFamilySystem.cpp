/*
 * Turns the event of a new step family into an entry in the life's log and a popup. For each event
 * every character gets both, with the entry put together from the family's wealth and from the
 * NPCs whose relationship is step-parent or step-sibling. Those NPCs and their relationships must
 * be in place before the event is handled, since the text is read off them at that moment.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/SettingsProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/economy/FamilyWealth.h"
#include "game/life/creation/BirthEntry.h"
#include "game/life/creation/town/WorldComponents.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/PopupExtensions.h"

using namespace Components;

struct StepFamilySettings : Settings::Base {
    FIELDS(StepFamilySettings, _adoptionIcon)
    std::string _adoptionIcon = "🏠";
};
REGISTER_SETTINGS(StepFamilySettings);

namespace {

/// Tells the diary and the player about a new home.
class StepFamilySystem : public ecs::System {
    ecs::Filter<ecs::Inc<StepFamilyCreated>> _created{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};

public:
    void Run() override {
        for (ecs::Entity event : _created) {
            for (ecs::Entity entity : _characters) AdoptionLog(*entity.At<CharacterComponent>().Character);
            // Without this the same home would be announced again on the next run.
            event.Destroy();
        }
    }

private:
    static std::string SiblingText(const Npc& sibling, const Character& character) {
        const char* noun = sibling.Gender == Genders::Female ? "adoption_sister" : "adoption_brother";
        return StringUtils::Format(ToldTo(character, {}, "adoption_sibling"),
                                   {SiblingWords(sibling, character, noun), sibling.FirstName});
    }

    void AdoptionLog(Character& character) {
        std::string entry =
            StringUtils::Format(ToldTo(character, {}, "adoption_wealth"), {FamilyWealth::Description(Home())});
        // Kept apart from the entry, so that parents come first and siblings follow under their
        // own heading, in whatever order the NPCs are walked.
        std::string siblings;
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (npc.FamilyRelationship == FamilyRelationshipType::StepParent)
                entry += "\n" + StringUtils::Format(
                                    ToldTo(character, {},
                                           npc.Gender == Genders::Female ? "born_stepmother" : "born_stepfather"),
                                    {npc.FirstName, npc.AgeInYears()});
            else if (npc.FamilyRelationship == FamilyRelationshipType::StepSibling)
                siblings += "\n" + SiblingText(npc, character);
        }
        // No siblings, no heading: the entry then ends with the parents, or with the wealth line
        // if there are none.
        if (!siblings.empty()) entry += "\n" + ToldTo(character, {}, "adoption_children") + siblings;
        character.AgeLog.AddRecord(entry);
        PopupExtensions::PopupOk(Home(), CommonText("adoption_title"), ToldTo(character, {}, "adoption_text"),
                                 {SettingsProvider::Get<StepFamilySettings>()._adoptionIcon});
    }
};
REGISTER_SYSTEM(StepFamilySystem);

} // namespace
