#pragma once

#include "engine/Reflect.h"

/// From where the player asked for another life.
ENUM(NewLifeClickContext, StartScreen, DeathScreen)

/// Begins a new life. As an event in the world and as a message on the bus.
struct NewLifeClick {
    NewLifeClickContext Context = NewLifeClickContext::StartScreen;
};
/// The next character is being made. Nobody dies while this is there.
struct NewLifeScreenOpened {};
/// The player goes on with a life, or begins one, from the start popup.
struct StartPlaying {};

/// The player's character is gone for good; the dating app forgets it too.
struct DatingSim_PlayerDieEvent {};
