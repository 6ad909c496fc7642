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
    // Code that waited for the end of an animation may start the next one. It also shows its first frame now.
    for (int round = 0; round < 2; ++round) {
        for (size_t i = kept; i < players.size(); ++i) { // events may start players, too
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
}

void AnimationPlayer::Shutdown() { players.clear(); }

} // namespace engine
