#pragma once

#include "engine/Reflect.h"

/// What one can do with a dog. The numbers stand in saves.
ENUM(DogCommunicationType, MateDogs, FindPartnerForDog, FindRandomPartnerForDog, DogExposition, TravelWithDog,
     SellPuppy, TrainTheDog, PlayWithDog, SendDogToShelter, LearnCommands, RecordTikTokWithDog, TakeToVet)
