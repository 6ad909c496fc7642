// Battles against an opponent of our choice, without the lounge.
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/support/RaveSample.h"

namespace Zav {
namespace {

Task<> BattleAsync(int clubId, size_t opponent, bool hasFlyer) {
    co_await EventTopPresenter::LoadAsync(EventMaster::Get(7));
    co_await ShowRaveBattleAsync(co_await PlayRaveBattleAsync(clubId, opponent, hasFlyer));
}

} // namespace

PREVIEW(RaveBattle) { co_await BattleAsync(8, 0, true); }
PREVIEW(LostRaveBattle) { co_await BattleAsync(7, 3, false); }

} // namespace Zav
