// Battles against an opponent of our choice, without the lounge.
#include "client/data/player/Player.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/support/RaveSample.h"

namespace Zav {
namespace {

Task<> BattleAsync(int clubId, size_t opponent, bool hasFlyer) {
    co_await EventTopPresenter::LoadAsync(EventMaster::Get(7));
    const auto battle = co_await PlayRaveBattleAsync(clubId, opponent, hasFlyer);
    co_await Player::InitializeAsync({}); // the battle has passed the game's copy of the account by
    co_await ShowRaveBattleAsync(battle);
}

} // namespace

PREVIEW(RaveBattle) { co_await BattleAsync(8, 0, true); }
PREVIEW(LostRaveBattle) { co_await BattleAsync(7, 3, false); }

} // namespace Zav
