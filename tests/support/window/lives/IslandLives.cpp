/*
 * Puts a castaway on the island and opens one view of the adventure per sample. Most samples begin
 * with Stranded, which lands, furnishes the camp and sleeps, and then returns the castaway for
 * further steps. The intro and the button on the ordinary life screen come before the landing, so
 * they start from a plain life.
 */
#include "support/window/LifeSamples.h"

#include "engine/platform/Preferences.h"
#include "game/adventure/entry/IslandEntrance.h"
#include "support/IslandGame.h"

namespace {

using namespace Adventure;

/// Some days in, with something built and something in the pockets.
Castaway Stranded(SampleLife& life) {
    life.NewLife();
    Castaway me(life);
    me.Land();
    // The level depends on the type's number, so the upgrades differ: type 0 gets level 3, type 2
    // gets level 5.
    for (CampUpgrade& upgrade : Island().Camp().Upgrades) upgrade.Level = 3 + static_cast<int>(upgrade.CampUpgradeType);
    for (ItemType item : {ItemType::Knife, ItemType::EnergyBar}) Island().Send(AdventureGenerateItemRequest{item});
    Island().LiveFlags().SignalLevel = 3;
    Island().LiveFlags().FireBuilt = true;
    // Sleeping comes last, when upgrades, things and signal are all in place.
    me.Sleep();
    return me;
}

void OpenIslandBook(SampleLife& life, const char* bookmark) {
    Castaway me = Stranded(life);
    me.Press("shop");
    me.Press(bookmark);
}

} // namespace

LIFE_SAMPLE(IslandButton) {
    // Set before the life begins, so that the life screen finds it when it is built.
    engine::Single<engine::Preferences>().Set(IslandButtonKey, 1);
    life.NewLife();
    life.Live(20);
}
LIFE_SAMPLE(IslandIntro) {
    life.NewLife();
    Castaway(life).Fly();
}
LIFE_SAMPLE(IslandMain) { Stranded(life); }
LIFE_SAMPLE(IslandCamp) { Stranded(life).InCamp(NavigationElementType::AdventureMainScreen); }
LIFE_SAMPLE(IslandBuilding) { Stranded(life).InCamp(NavigationElementType::CampUpgradeActivity); }
LIFE_SAMPLE(IslandSurvivors) {
    Castaway me = Stranded(life);
    me.Visit(Island().SpecsEntities().front());
    // Going back from one survivor is what leads to the list of them.
    me.Press("back");
}
LIFE_SAMPLE(IslandSurvivor) {
    Castaway me = Stranded(life);
    me.Visit(Island().SpecsEntities().front());
}
LIFE_SAMPLE(IslandThings) { OpenIslandBook(life, "bookmark0"); }
LIFE_SAMPLE(IslandShop) { OpenIslandBook(life, "bookmark1"); }
LIFE_SAMPLE(IslandGems) { OpenIslandBook(life, "bookmark2"); }
LIFE_SAMPLE(IslandQuests) { Stranded(life).Press("quests"); }
LIFE_SAMPLE(IslandDeath) {
    Stranded(life);
    Castaway::Set(CharacterParameterType::Health, 0);
    life.Pass(3);
}
LIFE_SAMPLE(IslandMorale) {
    Castaway me = Stranded(life);
    // The mood is lowered before the camp opens, and the entry is then found by its localized
    // text.
    me.Set(CampParameterType::Mood, 25);
    me.InCamp(NavigationElementType::AdventureMainScreen);
    me.Press(CommonText("camp_morale"));
}
