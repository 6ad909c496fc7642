#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/RawImage.h"
#include "framework/scene/IModule.h"
#include "shared/player/Card.h"

namespace Zav {

class SDCharacter;

/// The stage of a battle: both halves of the club, the dancers of both sides and the songs of the turn. The screens of
/// a battle declare it as their module, so it stays from one turn to the next and ends with the battle.
class RaveBackgroundModule : public Zarodor::Scene::ModuleBase {
  public:
    static constexpr size_t PlayerCharacterLength = 4; ///< the first dancers are the player's

    /// The club's stage, tinted in the colours of the sides.
    Task<> SetBackgroundAsync(int clubId, Color playerColor, Color enemyColor);
    /// Dresses the dancers by card. 0 leaves a place empty, like a missing id.
    Task<> SetCharacterAsync(std::vector<int> clothIds);
    // Null for no song.
    void SetPlayerJackets(std::shared_ptr<Texture> playerJacket) { ShowJacket(*_playerJackets, playerJacket); }
    void SetEnemyJackets(std::shared_ptr<Texture> enemyJacket) { ShowJacket(*_enemyJackets, enemyJacket); }
    /// Forgets the last vote: nobody has won yet.
    void ResetWinEffect();

    /// Opens the curtain, and the dancers come in. Completes when they stand.
    Task<> ShowAsync();
    Task<> HideAsync();
    // The reaction to a vote that the player won or lost. They complete when the dancers have come to rest.
    Task<> WinAsync() { return ReactAsync(true); }
    Task<> LoseAsync() { return ReactAsync(false); }
    /// The poses at the end of the turn, see `RaveScore::ResultStatus`.
    void SetFinalResult(int resultStatus) { Pose(resultStatus >= 0); }

    FIELDS(many(8, _characters), many(8, _characterAnimations), _characterShowClip, _characterHideClip,
           _characterWinClip, _characterLoseClip, _curtain, _curtainOpenClip, _curtainCloseClip, _winEffect,
           _loseEffect, _playerBackground, _enemyBackground, _playerColorSprites, _enemyColorSprites, _playerJackets,
           _enemyJackets)

  private:
    using Clips = std::shared_ptr<Clip>;

    static void ShowJacket(RawImage& image, const std::shared_ptr<Texture>& jacket);
    void Pose(bool isWon);
    Task<> ReactAsync(bool isWon);
    Task<> MoveAllAsync(std::shared_ptr<Clip> clip, std::shared_ptr<Clip> curtain);
    Task<> UntilDancersRestAsync();

    std::vector<Ptr<SDCharacter>> _characters;
    std::vector<Ptr<Animation>> _characterAnimations; ///< one for each dancer
    std::shared_ptr<Clip> _characterShowClip, _characterHideClip, _characterWinClip, _characterLoseClip;
    Ptr<Animation> _curtain;
    std::shared_ptr<Clip> _curtainOpenClip, _curtainCloseClip;
    Ptr<GameObject> _winEffect, _loseEffect; ///< above the side that won the vote
    Ptr<RawImage> _playerBackground, _enemyBackground;
    std::vector<Ptr<Graphic>> _playerColorSprites, _enemyColorSprites;
    Ptr<RawImage> _playerJackets, _enemyJackets;
};

} // namespace Zav
