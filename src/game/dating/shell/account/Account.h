#pragma once

#include "game/dating/api/Records.h"

namespace DatingSim {

/// On the player: what the server said at the login.
struct UserInfoComponent {
    UserInfo Value;
};
/// The same for one frame, beside `InitializedComponent`.
struct InitializedWithUserInfoComponent {
    UserInfo Info;
};
/// On the player, when the account was made in this world.
struct RegisteredComponent {
    UserData Data;
};

/// This is the app's own world, or that of a life which may open it. For a child no server is asked for anything, and
/// the one inside the game does not start.
bool MayAskServers(ecs::World& world);

/// Empties all that the player knew under an account that is gone.
void ForgetAccount(ecs::Entity player);

} // namespace DatingSim
