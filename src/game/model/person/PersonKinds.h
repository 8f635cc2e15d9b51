#pragma once

#include "engine/Reflect.h"

// The kinds of people there are: read by nearly every feature, saved as numbers.

ENUM(AgeStage, Default, Baby, Child, Teenager, Adult, Old)
ENUM(Genders, Male, Female, any)
ENUM(Race, European, Asian, Nigerian)

// What somebody is to the player's character.

ENUM(FamilyRelationshipType, None, Parent, StepParent, Sibling, StepSibling, Kid, StepKid)
ENUM(PersonalRelationshipType, None, Friend, Enemy, SignificantOther, Engaged, Partner, Ex, Lover)
ENUM(SpecialRelationshipTypeTag, Classmate, Colleague, Teacher, Boss, Cellmate, None = 404)
