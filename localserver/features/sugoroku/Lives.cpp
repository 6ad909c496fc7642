// The lives of the board game, and who plays against the player.
#include "localserver/features/sugoroku/Run.h"

namespace LocalServer {

std::vector<SugorokuLive> DrawLives(Player&, const SugorokuRun&, int, SugorokuBlockType) { return {}; }
bool RenewSongs(Player&, SugorokuRun&, int) { return false; }

} // namespace LocalServer
