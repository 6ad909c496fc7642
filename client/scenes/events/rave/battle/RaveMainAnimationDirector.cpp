/*
 * Animates the votes of a turn and its outcome. For a vote, the theme appears, the lights of the
 * audience come on while both gauges move, the gauges settle on the real shares, and the stage
 * reacts. Each RaveAudience holds at most one planned colour, which its Update applies when the
 * time has come. SetupColor has to run before the first vote, as the lights take the colours
 * stored there.
 */
#include "client/scenes/events/rave/battle/RaveMainAnimationDirector.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/events/rave/battle/RaveBackgroundModule.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/events/RavePlay.h"

COMPONENT(Zav::RaveAudience)
COMPONENT(Zav::RaveMainAnimationDirector)

namespace Zav {

// ---- the audience

void RaveAudience::LightOn(Color color, float randomDelayTime) {
    // Only plans the change. The random share of `randomDelayTime` keeps the lights from all
    // coming on in the same frame.
    _next = {Time::Now() + double(Random::Shared().Float() * randomDelayTime), color};
}

void RaveAudience::LightOff() {
    // Drops a planned colour as well, or it would light up after the audience has gone dark.
    _next.reset();
    SetLights({0, 0, 0, 0});
}

void RaveAudience::Update() {
    // The exchange empties the plan while reading it, so a colour is applied once and not in every
    // frame.
    if (_next && Time::Now() >= _next->first)
        SetLights(std::exchange(_next, {})->second);
}

void RaveAudience::SetLights(Color color) {
    for (const auto& light : lights)
        light->SetColor(color);
}

// ---- votes

void RaveMainAnimationDirector::SetupColor(Color playerColor, Color enemyColor) {
    _playerColor = playerColor;
    _enemyColor = enemyColor;
    for (const auto& image : _playerColorImages)
        Zarodor::Extensions::SetRGB(*image, playerColor);
    for (const auto& image : _enemyColorImages)
        Zarodor::Extensions::SetRGB(*image, enemyColor);
}

Task<> RaveMainAnimationDirector::PlayVotingAnimation(VotingTheme votingTheme,
                                                      Ptr<RaveBackgroundModule> raveBackgroundModule, int playerScore,
                                                      int enemyScore) {
    SoundPlayer::SE().Play(OutgameSE::RaveCountUpScratch);
    PlayVotingThemeAnimation(votingTheme);
    // Has to come before the gauges move, so that the effect of the last vote does not give away a
    // winner.
    raveBackgroundModule->ResetWinEffect();
    co_await VotingAsync(playerScore, enemyScore);
    // A tie goes to the player, as in 200 against 200.
    const bool isWon = playerScore >= enemyScore;
    SoundPlayer::SE().Play(isWon ? OutgameSE::RaveWin : OutgameSE::RaveLose);
    co_await (isWon ? raveBackgroundModule->WinAsync() : raveBackgroundModule->LoseAsync());
}

void RaveMainAnimationDirector::PlayVotingThemeAnimation(VotingTheme votingTheme) {
    // The sprites have to follow the order of VotingTheme; `at` throws for a theme without one.
    _votingTheme->SetSprite(_votingThemeSprites.at(size_t(votingTheme)));
    _votingTheme->SetNativeSize();
    _votingThemeAnimation->Play(_votingThemeAnimation->GetState(_votingThemeShowAnimation));
}

// The player's part of the vote, from 0 to 1. 300 against 100 gives 0.75, and the doubles keep the
// sum of two large scores from overflowing.
float RaveMainAnimationDirector::GetShare(int playerScore, int enemyScore) {
    const auto player = double(playerScore), enemy = double(enemyScore);
    // Without any points on either side the vote is split evenly, which also avoids a division by
    // zero.
    if (playerScore >= 0 && enemyScore >= 0)
        return player + enemy == 0 ? 0.5f : float(player / (player + enemy));
    // With two negative scores the one nearer to zero gets more: -100 against -300 is 1 - 100/400,
    // or 0.75.
    if (playerScore < 0 && enemyScore < 0)
        return float(1 - player / (player + enemy));
    // With mixed signs a proportion makes no sense, so the side that is not negative takes
    // everything.
    return playerScore >= 0 ? 1 : 0;
}

Task<> RaveMainAnimationDirector::VotingAsync(int playerScore, int enemyScore) {
    constexpr float Seconds = 1;
    _gaugeFixEffect->SetActive(false);
    for (const auto& audience : _raveAudiences)
        audience->LightOff();
    const float share = GetShare(playerScore, enemyScore);
    // Nobody votes for the player if nobody can beat the opponent.
    const int last =
        enemyScore == EventRavePlayTurn::Unmeasurable ? -1 : Truncate(std::floor(share * float(_raveAudiences.size())));
    // `last` itself still belongs to the player. With ten groups, a share of 0.25 gives 2, so
    // groups 0 to 2 take the player's colour; with -1 none does.
    for (int i = 0; i < std::ssize(_raveAudiences); ++i)
        _raveAudiences[size_t(i)]->LightOn(i <= last ? _playerColor : _enemyColor, Seconds);
    // Both gauges follow the same curve here, so the outcome stays open until the loop ends.
    for (float time = 0; time < Seconds; time += Time::Delta()) {
        const float value = _votingGaugeAnimationCurve.At(time);
        _playerVotingGauge->SetValueSilently(value);
        _enemyVotingGauge->SetValueSilently(value);
        co_await NextFrame();
    }
    _gaugeFixEffect->SetActive(true);
    _playerVotingGauge->SetValueSilently(share);
    _enemyVotingGauge->SetValueSilently(1 - share);
}

// A status of 0 counts as success, in line with the final poses on the stage. The delay ends early
// if this component is destroyed.
Task<> RaveMainAnimationDirector::PlayResultAnimation(int resultStatus) {
    constexpr double Seconds = 1;
    _winEffect->SetActive(resultStatus >= 0);
    _loseEffect->SetActive(resultStatus < 0);
    SoundPlayer::SE().Play(resultStatus < 0 ? OutgameSE::MissionFailed : OutgameSE::MissionSuccess);
    co_await Delay(Seconds, DestroyToken());
}

} // namespace Zav
