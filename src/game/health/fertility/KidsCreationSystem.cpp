/*
 * Bears the children of pregnancies that are due and has them named. Due dates are compared only
 * in a run with a NextWorldDateIteration, while entities marked Newborn are looked at in every
 * run. GiveBirth posts one GenerateKidRequest per child and has the requests served before it
 * returns. The Newborn mark stays until the name is settled: at once for one who is no kid,
 * otherwise when the popup's button is pressed.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/LocalizationProvider.h"
#include "game/core/text/StringUtils.h"
#include "game/health/fertility/MakeKidsSettings.h"
#include "game/life/creation/FamilyRequests.h"
#include "game/life/creation/npcs/NpcCreation.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/WorldDateModule.h"
#include "game/social/communication/Speech.h"
#include "game/ui/popups/QueueAlone.h"
#include "game/ui/popups/notices/BornPopup.h"
#include "game/ui/popups/parts/InputWithTitle.h"

using namespace Components;

namespace {

/// Turns pregnancies into children, and asks for their names.
class KidsCreationSystem : public ecs::System {
    ecs::Filter<ecs::Inc<NpcComponent, Newborn>> _newborns{this};
    ecs::Filter<ecs::Inc<PersonComponent, PregnancyComponent>, ecs::Exc<IsDeathEvent>> _pregnant{this};
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};
    ecs::Filter<ecs::Inc<NextWorldDateIteration>> _years{this};
    ecs::Service<ITracker> _tracker{this};

    static constexpr WorldDate Term = WorldDate::FromMonths(9);

public:
    void Run() override {
        // Nine months are the least a pregnancy lasts, not its exact length: one that is eight
        // months old at this check waits for the next iteration.
        if (!_years.Empty())
            for (ecs::Entity mother : _pregnant)
                if (WorldDateModule::CurrentDate() - mother.At<PregnancyComponent>().DateConception >= Term)
                    GiveBirth(mother);
        for (ecs::Entity entity : _newborns) {
            const Npc& child = *entity.At<NpcComponent>().Npc;
            if (!child.IsKid()) { // an heir's brother or sister: others have chosen the name
                Tell(child, "birth/agelog/Sibling");
                entity.Remove<Newborn>();
            } else if (!std::exchange(entity.At<Newborn>().IsAsked, true)) {
                // IsAsked was set by the exchange in the condition, so later runs don't open a
                // second popup while this one waits.
                ShowChooseNamePopup(entity);
            }
        }
    }

private:
    static const LocalizedText& Words() { return SettingsProvider::Get<MakeKidsSettings>()._text; }

    void GiveBirth(ecs::Entity mother) {
        const PregnancyComponent pregnancy = mother.At<PregnancyComponent>();
        for (int i = 0; i < pregnancy.CountKid; ++i) {
            Home().Post(GenerateKidRequest{mother.At<PersonComponent>().WorldId, pregnancy.ParentFirstId,
                                           pregnancy.ParentSecondId, pregnancy.EggOwnerBirthCharacteristics,
                                           pregnancy.SpermOwnerBirthCharacteristics});
            // Runs once per child, so twins bring two events. The event carries the other parent:
            // if the character is ParentSecondId, it names ParentFirstId. Children of two NPCs
            // bring none.
            for (ecs::Entity character : _characters) {
                const std::string& me = character.At<CharacterComponent>().Character->Id;
                if (pregnancy.HasParent(me))
                    PostWeeklyStep(Home(), ChildBornEvent{me == pregnancy.ParentFirstId ? pregnancy.ParentSecondId
                                                                                        : pregnancy.ParentFirstId});
            }
        }
        // Otherwise the same pregnancy would be due again at the next iteration.
        mother.Remove<PregnancyComponent>();
        // At once: before the next run a save could keep a world with neither pregnancy nor child, and the yearly sweep
        // could take a parent whom the child is to resemble.
        NpcRequestServer::Known().at("GenerateKidRequest")(Home())->Serve(NpcCreation(Home(), _tracker.Get()));
    }

    void ShowChooseNamePopup(ecs::Entity entity) {
        const auto& child = entity.At<NpcComponent>().Npc;
        // Only sends another name for the child's gender and race to input field 0; the Npc itself
        // changes when Name reads the typed text.
        auto suggest = [child] {
            EventSystem::Send(
                Messages::Popup_InputFieldValueChanged(0, WorldGenerator::GetFirstName(child->Gender, child->Race)));
        };
        BornPopup popup{
            .Npc = child,
            .HeaderText = LocalizationProvider::GetRandom(Words(), "birth/header"),
            .ContentText = ToldTo(*_characters.First().At<CharacterComponent>().Character, Words(),
                                  "birth/gender/" + reflect::NameOf(child->Gender)),
            .Gender = child->Gender,
            .InputFieldSettings = {{LocalizationProvider::GetRandom(Words(), "birth/text"), child->FirstName, suggest}},
            .ActionsSettings = {{.Title = LocalizationProvider::GetRandom("ok"), .Action = [this, entity, child] {
                                     Name(*child);
                                     // The child's entity may be gone by the time the button is
                                     // pressed. The captured pointer still keeps the Npc valid for
                                     // Name.
                                     if (entity.Alive()) entity.Remove<Newborn>();
                                 }}}};
        QueueAlone(ShowPopup(std::move(popup)), PopupQueueOrder::LifeEvent);
    }

    void Name(Npc& child) {
        const std::vector<std::string> typed = InputWithTitle::CurrentText();
        // An empty field or one of spaces only leaves the FirstName as it was; " Ann" is taken
        // with its space. The diary line comes after this, since Tell reads FirstName.
        if (!typed.empty() && typed[0].find_first_not_of(' ') != std::string::npos) child.FirstName = typed[0];
        Tell(child, "birth/agelog");
        Home().Post(HideCurrentPopup{});
    }

    void Tell(const Npc& child, const std::string& key) {
        for (ecs::Entity entity : _characters) {
            Character& me = *entity.At<CharacterComponent>().Character;
            me.AgeLog.AddRecord(StringUtils::Format(ToldTo(me, Words(), key), {child.FirstName}));
        }
    }
};
REGISTER_SYSTEM(KidsCreationSystem);

} // namespace
