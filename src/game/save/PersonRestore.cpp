/*
 * Rebuilds a Person, Character or Npc from its save record. Both constructors first delegate to
 * one that takes the id and birth dates, then call Person::Restore for the shared part, and set
 * their own fields last. The ids of occupation and current location are not turned back into
 * objects here.
 */
#include "game/core/CommonUtils.h"
#include "game/model/looks/Appearance.h"
#include "game/model/looks/Emotions.h"
#include "game/model/person/Character.h"
#include "game/model/person/Npc.h"
#include "game/save/PersonSaveData.h"

// Stored persons come back to life.

void Person::Restore(const Save::PersonSave& save) {
    FirstName = save.FirstName;
    LastName = save.LastName;
    // A record with an empty birth name falls back to the last name: LastName "Reed" alone gives
    // "Reed" for both.
    BirthLastName = save.BirthLastName.empty() ? save.LastName : save.BirthLastName;
    Nickname = save.Nickname;
    Gender = save.Gender;
    Sexuality = save.Sexuality;
    Race = save.Race;
    SubLocationType = save.SubLocationType;
    Infertile = save.Infertile;
    for (const auto& [partnerId, forgiven, date] : save.CheatingHistory)
        CheatingHistory[std::make_shared<Cheating>(partnerId, forgiven)] = date;
    Parameters->Restore(save.ParametersSave);
    Parameters->Restore(save.DoubleParametersSave);
    // Has to follow both parameter lists. The cast gives null for any other kind of selector,
    // which is then left alone.
    if (auto* mood = dynamic_cast<ParameterIdleEmotionSelector*>(_idleEmotionSelector.get()))
        mood->CheckIdleEmotionChanged(); // it was made before there was anything to feel
    Skills->Restore(save.SkillsSave);
    // A prison history that cannot be read is reported and given up, so that the rest of the
    // person still loads.
    try {
        PrisonHistory.RestoreState(save.PrisonHistory);
    } catch (const std::exception& error) {
        CommonUtils::SendHandledError(error.what());
    }
    // Reads the sublocation restored above; gender and race must be in place by now as well, since
    // the look is built from all three.
    bool inPrison = SubLocationType == ::SubLocationType::Prison;
    auto look = AppearanceStateCreator::Restore(save.AppearanceState, {Gender, Race, inPrison}, AgeInYears());
    if (!save.AppearanceSave.AppearanceGroups.empty()) // saves from before looks were one text
        look->MigrateAppearance({Gender, Race, inPrison}, &save.AppearanceSave, &save.AccessoriesSave, nullptr);
    SetAppearanceState(look);
}

Character::Character(const Save::CharacterSave& save)
    : Character(save.Id, save.BirthDate, nullptr, nullptr, save.Birthday) {
    Restore(save);
    // Restore has already migrated the old look, but passed no override. This second pass is for
    // records that hold both, and needs the appearance state that Restore has set.
    if (!save.AppearanceSave.AppearanceGroups.empty() && !save.OverrideAppearanceState.AppearanceGroups.empty())
        AppearanceState()->MigrateAppearance({Gender, Race}, &save.AppearanceSave, &save.AccessoriesSave,
                                             &save.OverrideAppearanceState);
    AnimalsIds = save.AnimalsIds;
    for (const auto& [activity, visits] : save.ActivityVisits) ActivitiesVisitsHistory[activity] = visits;
    HaveDrivingLicense = save.HaveDrivingLicense;
    WeddingWorldDate = save.WeddingWorldDate;
    AgeLog = ::AgeLog(save.AgeLog);
}

Npc::Npc(const Save::NpcSave& save) : Npc(save.Id, save.BirthDate, nullptr, nullptr, save.Birthday) {
    Restore(save);
    FlirtProgress = save.FlirtProgress;
    ParentFirstId = save.ParentFirstId;
    ParentSecondId = save.ParentSecondId;
    SetPersonalRelationship(save.CurrentPersonalRelationship);
    // Written after SetPersonalRelationship, so the stored value stands whatever the setter does
    // to this field.
    PreviousPersonalRelationship = save.PreviousPersonalRelationship;
    FamilyRelationship = save.FamilyRelationship;
    UnFriendYearsCount = save.UnFriendYearsCount; // after the tie, which begins the count anew
}
