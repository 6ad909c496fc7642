/*
 * Shows two score rows, one for the player and one for an opponent, and ranks them against each
 * other. Both score updates end in UpdateScoreOrder, and the rows then glide to their ranks by
 * themselves.
 */
#include "client/live/stage/views/SugorokuVSLiveView.h"

#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/stage/views/MultiLiveConsts.h"

COMPONENT(Zav::SugorokuVSLiveView)

namespace Zav {

void SugorokuVSLiveView::Initialize(const LiveStartSugorokuInfo& sugorokuInfo) {
    gameObject().SetActive(true);
    const auto& colors = MultiLiveConsts::PlayerTextColor;
    const auto enemy = sugorokuInfo.GetEnemyMaster();
    _player->SetUser(Player::Data()->Profile->Nickname, colors[0], true);
    // Without an enemy master the row stays, with an empty name.
    _enemy->SetUser(enemy ? enemy->EnemyUnit()->EnemyName : "", colors[1], true);
    // Equal scores leave the ranks alone, so the player is on top until the opponent gets ahead.
    _player->SetRank(0);
    _enemy->SetRank(1);
}

void SugorokuVSLiveView::UpdatePlayerScore(int score) {
    _player->SetScore(score);
    UpdateScoreOrder();
}

void SugorokuVSLiveView::UpdateEnemyScore(int score) {
    _enemy->SetScore(score);
    UpdateScoreOrder();
}

void SugorokuVSLiveView::UpdateScoreOrder() {
    if (_player->Score() == _enemy->Score())
        return;
    const bool leads = _player->Score() > _enemy->Score();
    _player->SetRank(leads ? 0 : 1);
    _enemy->SetRank(leads ? 1 : 0);
}

} // namespace Zav
