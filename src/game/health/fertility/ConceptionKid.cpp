/*
 * Decides each request for a conception and starts the pregnancy. Every run clears the answers of
 * the run before, then copies each ConceptionKidRequest, removes it, and posts a
 * ConceptionKidEvent under the same ConceptionId with what Conceive returned. On success the egg's
 * owner gets a PregnancyComponent in which the number of children, both races and the date are
 * fixed, for the birth to read later.
 */
#include "engine/ecs/Catalog.h"
#include "game/core/Chance.h"
#include "game/health/fertility/Conception.h"
#include "game/health/fertility/IVFActivitySettings.h"
#include "game/health/fertility/MakeKidsSettings.h"
#include "game/health/fertility/clinics/Clinics.h"
#include "game/model/WorldDateModule.h"
#include "game/model/person/PersonComponents.h"

using namespace Components;

REGISTER_SETTINGS(MakeKidsSettings);

bool MakeKidsSettings::IsTooLateFor(const Person& mother) {
    return mother.AgeInYears() >= SettingsProvider::Get<MakeKidsSettings>()._ageMax;
}

namespace {

/// Where every pregnancy begins, whatever brought it about.
class ConceptionKid : public ecs::System {
    ecs::Filter<ecs::Inc<ConceptionKidRequest>> _requests{this};
    ecs::Filter<ecs::Inc<ConceptionKidEvent>> _answers{this};
    ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};

public:
    void Run() override {
        for (ecs::Entity answer : _answers) answer.Destroy();
        for (ecs::Entity entity : _requests) {
            // A copy, because the entity that holds the request is destroyed on the next line
            // while its ids are still needed for the answer.
            const auto request = entity.At<ConceptionKidRequest>();
            entity.Destroy();
            Home().Post(ConceptionKidEvent{request.ConceptionId, Conceive(request), request.ParentFirstId,
                                           request.ParentSecondId});
        }
    }

private:
    // Throws when nobody has the id, and the exception leaves Run before the answer is posted, so
    // all four ids of a request must belong to existing persons.
    ecs::Entity Find(const std::string& id) const {
        for (ecs::Entity entity : _persons)
            if (PersonOn(entity).Id == id) return entity;
        throw std::logic_error("Empty Entity");
    }

    bool Conceive(const ConceptionKidRequest& request) {
        ecs::Entity egg = Find(request.EggsOwnerId), sperm = Find(request.SpermOwnerId);
        if (!Adults(PersonOn(Find(request.ParentFirstId)), PersonOn(Find(request.ParentSecondId)), PersonOn(egg),
                    PersonOn(sperm))) {
            CommonUtils::SendHandledError("A conception that involves a minor was asked for, and refused");
            return false;
        }
        if (egg.Has<PregnancyComponent>()) return false;
        // Age and sterilisation stop only the Default type. With _ageMax at 50, a woman of 50 is
        // refused here, but goes on with IVF.
        if (request.ConceptionKidType == ConceptionKidType::Default &&
            (MakeKidsSettings::IsTooLateFor(PersonOn(egg)) || IsSterilised(egg) || IsSterilised(sperm)))
            return false;
        egg.Put(PregnancyComponent{.ParentFirstId = request.ParentFirstId,
                                   .ParentSecondId = request.ParentSecondId,
                                   .CountKid = CountKid(request.ConceptionKidType),
                                   .EggOwnerBirthCharacteristics = {PersonOn(egg).Race},
                                   .SpermOwnerBirthCharacteristics = {PersonOn(sperm).Race},
                                   .DateConception = WorldDateModule::CurrentDate(),
                                   .ConceptionKidType = request.ConceptionKidType});
        if (egg.Has<CharacterComponent>() && request.IsOfANight) TellDiary(egg);
        return true;
    }

    static void TellDiary(ecs::Entity me) {
        const LocalizedText& words = SettingsProvider::Get<MakeKidsSettings>()._text;
        CharacterOn(me).AgeLog.AddRecord(LocalizationProvider::GetRandom(words, "character/pregnancy/agelog"));
    }

    // WasSterilised takes no person and looks at the character's own visits, so the component is
    // checked first; an NPC does not count as sterilised.
    static bool IsSterilised(ecs::Entity person) {
        return person.Has<CharacterComponent>() && Clinics::WasSterilised();
    }

    static int CountKid(ConceptionKidType type) {
        const auto& chances = SettingsProvider::Get<MakeKidsSettings>();
        float triplets = chances._tripleChance, twins = chances._doubleChance;
        if (type == ConceptionKidType::IVF) {
            const auto& bonus = SettingsProvider::Get<IVFActivitySettings>();
            triplets += static_cast<float>(bonus.ChanceTripleKid);
            twins += static_cast<float>(bonus.ChanceDoubleKid);
        }
        const float draw = Chance().Real(0, 100);
        // The ends are tested from the rarest upwards, so they must rise in that order. With the
        // defaults and no bonus, a draw of 0.2 gives four, 0.5 three, 5 two and 50 one.
        return draw <= chances._quadripleChance ? 4 : draw <= triplets ? 3 : draw <= twins ? 2 : 1;
    }
};
REGISTER_SYSTEM(ConceptionKid);

} // namespace
