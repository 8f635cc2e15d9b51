#pragma once

/// Saves at once whatever is being played, and says whether it is stored. Whoever is about to leave it for another
/// scene or another year asks here and, after a no, stays: a notice tells the player why.
bool SaveNow();

namespace Messages {

/// `SaveNow` asks what drives the world. Nobody has gone away.
struct SaveNow {};

} // namespace Messages
