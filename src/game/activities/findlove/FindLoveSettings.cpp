/*
 * Registers the settings for finding love and reports content that breaks their rules: age stages
 * that aren't adult, money stages that reach the maximum, and an empty list of variants.
 */
#include "game/activities/findlove/FindLoveSettings.h"

#include "game/activities/common/Tables.h"

REGISTER_SETTINGS(LGBTDateSettings);
REGISTER_CONTENT_CHECK(LGBTDateSettings);
REGISTER_SETTINGS(DattingAppSettings);
REGISTER_CONTENT_CHECK(DattingAppSettings);
REGISTER_SETTINGS(ThreesomeSexSettings);
REGISTER_CONTENT_CHECK(ThreesomeSexSettings);
REGISTER_SETTINGS(HookUpSettings);
REGISTER_SETTINGS(MasturbateSettings);
REGISTER_CONTENT_CHECK(MasturbateSettings);

void StrangerSearchSettings::Check(ContentFaults& faults) const {
    Tables::RequireAdultAges(faults, "ThirdPersonAgeStages", ThirdPersonAgeStages);
}

void DattingAppSettings::Check(ContentFaults& faults) const {
    // Called by name, as this Check replaces the inherited one and the age stages would otherwise
    // go unchecked.
    StrangerSearchSettings::Check(faults);
    for (int stage : NpcMoneyStages) faults.Require(stage < NpcMaxMoney, "NpcMoneyStages", "not below NpcMaxMoney");
}

void MasturbateSettings::Check(ContentFaults& faults) const {
    faults.Require(!MasturbateVariants.empty(), "MasturbateVariants", "nothing to choose");
}
