#pragma once
#include "client/Namespace.h"
#include "engine/app/Walkthrough.h"

namespace Zav {

class ServerProcess;

/// Adds the steps that know the game, such as `open` and `finish`. `server` is null if it was started by someone else.
void DefineGameSteps(Walkthrough& walkthrough, ServerProcess* server);

/// Throws if the text is not a number.
double ParseSeconds(const std::string& text);
/// Carries out the step `clock`. The game's clock moves, too, as if the player had waited.
void MoveClock(ServerProcess* server, const std::string& argument);
/// Whether `finish live` can end a song now.
bool IsSongPlaying();

/// Fails when the game's copy of the account (`Player::Data`) differs from the server's for longer than an answer
/// takes: the player would see something wrong until the next login.
Task<> RequireSameAccountAsync(ServerProcess* server);
/// The game's copy, for a preview that pretends something about the account. It is not compared from then on.
UserResponse& PretendAccount();

} // namespace Zav
