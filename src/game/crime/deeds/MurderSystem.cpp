/*
 * Decides murders that were requested through components and posts the answers. One system takes
 * requests lying on a known victim, the other takes requests on entities of their own; both hand
 * the draw, the crime and the police to Resolve. Only a known victim is then killed or may turn
 * into an enemy. Each request is copied and removed before it is resolved, so it is handled once.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/core/text/StringUtils.h"
#include "game/crime/Detention.h"
#include "game/crime/deeds/Murder.h"
#include "game/health/DeathSystem.h"
#include "game/meta/WeeklyEventSteps.h"
#include "game/model/person/PersonComponents.h"
#include "game/social/romance/Couple.h"
#include "game/ui/screens/ScreenUtils.h"

using namespace Components;

REGISTER_ONE_FRAME(MurderResult);

namespace {

using MurderOutcome = MurderSettings::MurderResult;

/// What is the same whoever the victim is: the draw, the crime, the police and the answer.
class MurderResolution : public ecs::System {
    ecs::Filter<ecs::Inc<CharacterComponent>> _characters{this};

protected:
    // Success is drawn first, and only a failure draws again for the police. A chance of 40 with
    // skill 50 becomes 40 * 1.05 = 42; with a PoliceChance of 50, about half of the remaining 58
    // percent end in arrest. Skill up to 40 changes nothing.
    MurderOutcome Resolve(const MurderRequest& request, AbstractVictim victim, const std::string& name) {
        MurderOutcome outcome = MurderOutcome::Unsuccessful;
        // Without a character there is no draw and no crime, and the outcome stays Unsuccessful.
        if (ecs::Entity me = _characters.First()) {
            Character& killer = *me.At<CharacterComponent>().Character;
            float skill = killer.Skills->Get(request.MurderVariant.SkillForBoost)->Value();
            if (Chance().Real(0, 100) <=
                request.MurderVariant.Chance * MurderSettings::GetChanceMultiplierForSkill(skill))
                outcome = MurderOutcome::Successful;
            else if (Chance().Real(0, 100) <= request.Settings->PoliceChance)
                outcome = MurderOutcome::UnsuccessfulAndPolice;

            auto info = std::make_shared<MurderInfo>();
            info->AbstractVictim = victim;
            info->VictimsName = name;
            auto crime = Crimes::Commit(killer, request.CrimeType, info);
            if (outcome == MurderOutcome::UnsuccessfulAndPolice) Crimes::Caught(Home(), killer, *crime);
        }
        // Posted in every case, because the deed that sent the request is waiting for this id. The
        // method name is sent back along with it for the telling.
        Home().Post(MurderResult{request.Id, outcome, name, request.MurderVariant});
        return outcome;
    }
};

class MurderSystem : public MurderResolution {
    ecs::Filter<ecs::Inc<NpcComponent, MurderRequest>> _victims{this};

public:
    void Run() override {
        for (ecs::Entity entity : _victims) {
            // Has to be a copy: the component is removed on the next line, and the request is
            // still read down to the EnemyChance draw.
            MurderRequest request = entity.At<MurderRequest>();
            entity.Remove<MurderRequest>();
            Npc& victim = *entity.At<NpcComponent>().Npc;
            if (Resolve(request, AbstractVictim::Other, ScreenUtils::AsISay(victim)) == MurderOutcome::Successful) {
                Death::Kill(entity, DeathType::Murder, {}, true);
                PostWeeklyStep(Home(), MurderEvent{victim.Id});
            } else if (Chance().Real(0, 100) <= request.Settings->EnemyChance) {
                Couple::Part(victim, PersonalRelationshipType::Enemy);
                Couple::Remember(victim, PersonalRelationshipType::Enemy);
            }
        }
    }
};
REGISTER_SYSTEM(MurderSystem);

class AbstractMurderSystem : public MurderResolution {
    ecs::Filter<ecs::Inc<AbstractMurderRequest>> _requests{this};

public:
    void Run() override {
        for (ecs::Entity entity : _requests) {
            AbstractMurderRequest request = entity.At<AbstractMurderRequest>();
            // The entity existed only to carry the request, so it goes away as a whole. The copy
            // above keeps the settings pointer and the victim kind usable.
            entity.Destroy();
            Resolve(request, request.Victim,
                    LocalizationProvider::GetRandom(request.Settings->LocalizedText,
                                                    Extensions::UnCapitalize(reflect::NameOf(request.Victim))));
        }
    }
};
REGISTER_SYSTEM(AbstractMurderSystem);

} // namespace
