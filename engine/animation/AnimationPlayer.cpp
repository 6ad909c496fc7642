#include "engine/animation/AnimationPlayer.h"

#include "engine/core/Scheduler.h"

namespace engine {
namespace {

std::vector<Ptr<AnimationPlayer>> players;

} // namespace

void AnimationPlayer::RequestSteps() {
    if (_isListed || !IsActiveAndEnabled())
        return;
    _isListed = true;
    players.emplace_back(this);
}

void AnimationPlayer::UpdateAll() {
    constexpr size_t UsualPlayers = 512;
    players.reserve(UsualPlayers);
    size_t kept = 0;
    for (size_t i = 0; i < players.size(); ++i) { // a player that an event starts also shows its first frame now
        Ptr<AnimationPlayer> player = players[i];
        if (!player)
            continue;
        bool goesOn = false;
        try {
            goesOn = player->IsActiveAndEnabled() && player->Step();
        } catch (...) {
            Scheduler::ReportUnobserved(std::current_exception());
        }
        if (!player)
            continue;
        if (goesOn)
            players[kept++] = player;
        else
            player->_isListed = false;
    }
    players.resize(kept);
    Scheduler::RunDue();
}

void AnimationPlayer::Shutdown() { players.clear(); }

} // namespace engine
