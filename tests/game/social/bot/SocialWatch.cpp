#include "game/model/person/RoleComponents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/bot/Watch.h"

namespace {

/// What is done with people.
class CommunicationWatch : public bot::Watch, public EventListener {
    void OnStart() override {
        const auto* person = SettingsProvider::Get<NavigationSettings>().TryGetElementTypeConfiguration(
            NavigationBlockType::Main, bot::Entry::NpcScreen);
        for (bot::Entry entry : person->_possibleChilds) Notes().Know("communication", reflect::NameOf(entry));
        EventSystem::Subscribe<Messages::NavigationPointClick>(this, [this, person](const auto& click) {
            const NavigationPoint& point = *click->Point;
            if (std::ranges::count(person->_possibleChilds, point.Type) && point.Element->IsEnable(point.Type))
                Notes().Reach("communication", reflect::NameOf(point.Type));
        });
    }
};
REGISTER_WATCH(CommunicationWatch);

/// Nothing romantic, sexual or of the night life involves anybody under 18: no tie, no child, no open door.
class AdultsOnlyWatch : public bot::Watch {
    static bool IsRomantic(PersonalRelationshipType tie) {
        using enum PersonalRelationshipType;
        return tie == SignificantOther || tie == Engaged || tie == Partner || tie == Lover;
    }
    static bool IsForAdults(bot::Entry entry) {
        using enum NavigationElementType;
        static const std::set<bot::Entry> entries{FlirtInteraction,
                                                  AskOutInteraction,
                                                  DateInteraction,
                                                  SexInteraction,
                                                  MakeKidsInteraction,
                                                  EngagementInteraction,
                                                  WeddingInteraction,
                                                  AbortionInteraction,
                                                  NightLife,
                                                  RomanticLife,
                                                  FindLove,
                                                  ActivityParty,
                                                  Sexuality,
                                                  Fertility,
                                                  PrisonMasturbate,
                                                  GoGo,
                                                  Twerk,
                                                  BellyDance,
                                                  WaxingSalon};
        return entries.contains(entry);
    }

    void AfterPress() override {
        using namespace Components;
        const auto& model = Vitora::Model::Instance();
        for (ecs::Entity entity : model.GetAliveNpcEntities()) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (IsRomantic(npc.PersonalRelationship()) && !Adults(Me(), npc)) Fail("a romance with somebody under 18");
        }
        for (ecs::Entity entity : model.GetEntities<PregnancyComponent>())
            if (const Person& mother = *entity.At<PersonComponent>().Person; !Adults(mother, mother))
                Fail("somebody under 18 expects a child");

        auto here = model.GetCurrentNavPoint();
        if (!here || here == _checked.lock()) return;
        _checked = here;
        auto other = model.GetLastNpcFromNavChain();
        if (other ? Adults(Me(), *other) : Adults(Me(), Me())) return;
        for (const auto& point : model.GetNavPointsToDisplay())
            // Two doors take a tap at every age, only to say why they stay shut.
            if (IsForAdults(point->Type) && point->Element->IsEnable(point->Type) &&
                !point->GetButtonData().ClickableDisable)
                Fail(reflect::NameOf(point->Type) + " is open to somebody under 18");
    }

    std::weak_ptr<NavigationPoint> _checked;
};
REGISTER_WATCH(AdultsOnlyWatch);

} // namespace
