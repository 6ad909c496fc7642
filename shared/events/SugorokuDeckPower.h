#pragma once
#include "shared/events/Sugoroku.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/player/UserResponse.h"

namespace Shared {

using SugorokuHandicaps = std::vector<VersusHandicap>;

/// The first handicap of that type; null for none.
const VersusHandicap* FindHandicap(const SugorokuHandicaps& handicaps, SugorokuHandicapType type);
/// Whether the live has a handicap of that type, and it is in force.
bool IsSelected(const SugorokuHandicaps& handicaps, SugorokuHandicapType type);

/// The power of a deck of the board game: the main cards in full and a quarter of the support. Null cards are empty
/// slots. `clubItems` receives those that help the most, by spot. Handicaps can forbid what would add to the power.
DeckParameterDetail GetSugorokuDeckPower(const UserResponse& player, const std::vector<std::shared_ptr<Card>>& cards,
                                         OrderedMap<int, int>& clubItems, const SugorokuHandicaps& handicaps = {});

/// The power that counts against an opponent with this total.
int GetSugorokuVersusPower(int deckPower, int enemyTotal, const SugorokuHandicaps& handicaps);

/// Whether a deck may play: no main slot is empty, and it has what the handicaps demand.
bool CanSugorokuDeckPlay(const std::vector<std::shared_ptr<Card>>& cards, int power,
                         const SugorokuHandicaps& handicaps);

} // namespace Shared
