/*
 * Lets the player drop an NPC from their contacts. The button is withheld where a child ties the
 * two together; a tap starts the communication, which first asks for confirmation, and the answer
 * then writes the diary, closes the communication and parts the couple.
 */
#include "engine/ecs/Catalog.h"
#include "game/social/communication/CommunicationNavigationBase.h"
#include "game/social/communication/NpcCommunicationSystem.h"
#include "game/social/romance/Couple.h"

using namespace Components;

namespace {

struct RemoveContactSettings : Settings::Base {
    FIELDS(RemoveContactSettings, _text)
    LocalizedText _text{"social/RemoveContact"};
};
REGISTER_SETTINGS(RemoveContactSettings);
const LocalizedText& RemoveContactText() { return SettingsProvider::Get<RemoveContactSettings>()._text; }

class RemoveContact : public CommunicationNavigationBase {
    ecs::Filter<ecs::Inc<NpcComponent>> _npcs{this};

public:
    RemoveContact() : CommunicationNavigationBase(NavigationElementType::RemoveContactInteraction) {}
    /// With whom one has a child, one stays in touch.
    bool CommunicationCanDisplay() override {
        // CurrentNpc can give null, but the base class calls this after it has checked for an NPC,
        // so none is needed here.
        const std::string id = CurrentNpc()->Id;
        for (ecs::Entity entity : _npcs) {
            const Npc& other = *entity.At<NpcComponent>().Npc;
            if (other.IsKid() && (other.ParentFirstId == id || other.ParentSecondId == id)) return false;
        }
        return true;
    }
    bool CommunicationOnClick() override { return Start(); }
};
REGISTER_SYSTEM(RemoveContact);

class NpcCommunicationRemoveContact : public NpcCommunicationSystem {
public:
    NpcCommunicationRemoveContact() : NpcCommunicationSystem(CommunicationType::RemoveContact) {}

private:
    void InitCommunication(Step& step) override {
        Ask(step, step.Tell("nav_title_id_RemoveContactInteraction"),
            step.Tell(RemoveContactText(), "decription/question"),
            {{Cancel, step.Tell("cancel")}, {0, step.Tell("remove_contact_do")}});
    }
    // The index goes unread, as 0 is the one answer offered beside Cancel. Destroy takes effect in
    // NpcCommunicationPostProcessing, which also leaves the screen.
    void ContinueCommunication(Step& step, int) override {
        Finish(step, {.DiaryEntry = step.Tell(RemoveContactText(), "diary/Text"), .Destroy = true});
        Couple::Part(*step.Npc, PersonalRelationshipType::None);
    }
};
REGISTER_SYSTEM(NpcCommunicationRemoveContact);

} // namespace
