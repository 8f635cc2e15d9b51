/*
 * Holds the tables and ranges that fights are tuned by, as plain structs nested in one settings
 * object. The relationship change is found by going down from an age range to a result and from
 * there to a relation, whose range supplies the amount. Attacks and targets are separate lists,
 * lent out by const reference.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/core/Range.h"
#include "game/core/SettingsProvider.h"
#include "game/social/communication/ReactionPools.h"

class Npc;

/// How it ended for the character.
ENUM(FightResult, Knock, Win, Pat, Lose, Knocked)
ENUM(RelationshipForFight, Friend, Sibling, Classmate, Ex, Enemy)
ENUM(AttackType, Fistpunch, Headbutt, Palm, Scratching, Grab, Unscrew, Knee, ByFoot, Elbow, JumpingFoot, Fingering,
     EdgeOfThePalm = 12, Bite, JiuJitsu1, JiuJitsu2, JiuJitsu3, Judo1, Judo2, Judo3, Karate1, Karate2, Karate3,
     MuayThai1, MuayThai2, MuayThai3, KungFu1, KungFu2, KungFu3, Taekwondo1, Taekwondo2, Taekwondo3, MMA1, MMA2, MMA3)
ENUM(TargetAttack, Hand, Eye, Nose, Lips, Ears, Temple, Shin, Foot, Finger, Shoulder = 10, Stomach, Liver, Eggs, Vagina,
     Nipples, Breast, Hip, Kidneys, Mouth, Cheek, CarotidArtery, Larynx, Knee, Hair, Body, Ass, Head)

struct PhysicalSkill {
    FIELDS(PhysicalSkill, AttackChance, AttackDamage)
    Range AttackChance, AttackDamage; ///< the upper ends are never drawn
};
/// One attack, for fighters of all four levels.
struct Damage {
    // The numbers of AttackType have a gap: Fingering is 10 and EdgeOfThePalm 12, so 11 names no
    // attack. TargetAttack likewise skips 9.
    FIELDS(Damage, AttackType, MartialArtsRequirments, PhysicalSkill)
    ::AttackType AttackType = ::AttackType::Fistpunch;
    float MartialArtsRequirments = 0; ///< lessons that it takes
    std::vector<::PhysicalSkill> PhysicalSkill;
};
// Both multipliers start at 1, which leaves whatever they are multiplied with as it was.
struct TargetMultiplier {
    FIELDS(TargetMultiplier, TargetAttack, Chance, Damage)
    ::TargetAttack TargetAttack = ::TargetAttack::Hand;
    float Chance = 1, Damage = 1;
};

// The innermost row. The amount drawn is handed to Inc as it is, so a row that should worsen the
// relationship needs a negative range.
struct RelationshipResult {
    FIELDS(RelationshipResult, RelationshipForFight, RelationshipRange)
    ::RelationshipForFight RelationshipForFight = ::RelationshipForFight::Enemy;
    FloatRange RelationshipRange;
};
// Of several rows for the same relation only the first is found.
struct FightResults {
    FIELDS(FightResults, FightResult, RelationshipTypes)
    ::FightResult FightResult = ::FightResult::Pat;
    std::vector<RelationshipResult> RelationshipTypes;
};
/// People of these ages fight each other.
struct FightAge {
    // Compared with the age of the NPC, not of the character. Where ranges overlap, the first row
    // that contains the age is taken, and its results are the only ones searched.
    FIELDS(FightAge, AgeRange, FightResults)
    FloatRange AgeRange;
    std::vector<::FightResults> FightResults;
};

struct FightCommunicationSettings : Settings::Base {
    FIELDS(FightCommunicationSettings, _ageDifference, _reactionsPool, _overdoseReactionsPool, _damage, _targetAttack,
           _activityIcon, _fightAges, _overdoseHealthPenalty, _overdoseMoneyPenalty, _prisonFightDangerousInc)
    std::int32_t _ageDifference = 5; ///< years between a minor and who they may fight
    ReactionPool _reactionsPool{"hurt"}, _overdoseReactionsPool{"hurt"};
    std::vector<Damage> _damage;
    std::vector<TargetMultiplier> _targetAttack;
    ui::Sprite _activityIcon{"🥊"};
    // Has no built-in rows. While it is empty, a fight leaves Relationship as it is and an error
    // is sent.
    std::vector<FightAge> _fightAges;
    FloatRange _overdoseHealthPenalty{10, 20};
    Range _overdoseMoneyPenalty{1000, 5000};
    Range _prisonFightDangerousInc{1, 3};

    const std::vector<Damage>& Weapon() const { return _damage; }
    const std::vector<TargetMultiplier>& Target() const { return _targetAttack; }
    /// Nobody stays what they were to each other.
    void ChangeRelationshipBeforeFight(Npc& npc, FightResult fightResult, const Person& character) const;
};
