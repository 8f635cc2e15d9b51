/*
 * Carries out a blow that an NPC deals to the character: lost health, a sound, blood on the screen
 * and, if the blow gives grounds, a request for a lawsuit. A shared flag remembers the blood until
 * it is wiped off.
 */
#include "game/social/communication/Beating.h"

#include "game/crime/CivilProcedure.h"
#include "game/model/WorldDateModule.h"
#include "game/ui/kit/sound/SoundProvider.h"

void BloodOnScreen::Show(ScreenDropsAmount amount) {
    ScreenDropsParent::ShowDrops(ScreenDropsType::Blood, amount);
    engine::Single<BloodOnScreen>()._shown = true;
}

void BloodOnScreen::WipeOff() {
    // Reading and clearing the flag in one go makes repeated calls harmless: without a Show in
    // between, HideDrops is not called again.
    if (std::exchange(engine::Single<BloodOnScreen>()._shown, false)) ScreenDropsParent::HideDrops();
}

bool BeatUp(ecs::World& world, const Character& character, const Npc& npc, const FloatRange& healthChange,
            float minHealth, Blow blow) {
    if (IsAdult(npc) && !IsAdult(character)) return false;
    Parameter& health = *character.Parameters->Get(ParameterType::Health);
    float change = healthChange.GetRandom();
    // The roll is negative for a loss. With health 8, a roll of -10 and minHealth 5 the change
    // becomes -3, so Dec below gets 3.
    if (health.Value() + change <= 0) change = minHealth - health.Value();
    if (blow.GroundsToSue)
        world.Post(Components::CivilProcedureRequest{
            {.PlaintiffId = character.Id,
             .DefendantId = npc.Id,
             .Type = CivilProcedureType::Beating,
             .Modifier = SettingsProvider::Get<LawsuitSettings>().GetModifierFromType(CivilProcedureType::Beating)},
            WorldDateModule::CurrentDate()});
    // Not `Inc`: what makes good things better must not make a slap deadly.
    health.Dec(-change);
    SoundProvider::PlayLoud(blow.Sound);
    BloodOnScreen::Show(ScreenDropsAmount::Small);
    return true;
}
