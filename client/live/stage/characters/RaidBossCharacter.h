#pragma once
#include "client/app/RingBuffer.h"
#include "client/live/stage/characters/RaidBossAttackEffect.h"
#include "client/ui/modules/AnimationLayerConfig.h"
#include "engine/draw/WorldRenderer.h"
#include "shared/live/Enums.h"

namespace Shared {
struct RaidBossMaster;
struct SugorokuEnemyMaster;
} // namespace Shared

namespace Zav {

struct LiveStartGrowthInfo;

/// An opponent on the stage. Shots fly at it when notes are hit, and it flinches when they arrive.
class RaidBossCharacter : public Component {
  public:
    // These complete when it has come in. A missing picture does not keep the song from being played.

    /// Chooses an illustration of the boss without any of these cards.
    Task<> ShowAsync(const RaidBossMaster& master, std::span<const int> deckCardIds, bool isSkipAnimation);
    Task<> ShowAsync(const SugorokuEnemyMaster& master, bool isSkipAnimation);
    Task<> ShowAsync(const LiveStartGrowthInfo& info);

    /// Fires a shot at it. Allocates no memory.
    void Attack();
    void PlayDamage();
    /// The boss of a raid has a picture for each rank.
    void OnScoreRankChanged(ScoreRank rank);
    /// It leaves for good.
    void Hide();

    FIELDS(_renderer, _animation, _showClip, _idleClip, _hideClip, _damageClip, _changeSpriteClip, _layerConfig,
           copied(_attackEffectBase))

  private:
    Task<> EnterAsync(std::vector<std::string> picturePaths, float height, bool isSkipAnimation);
    void Play(const std::shared_ptr<Clip>& clip);

    Ptr<SpriteRenderer> _renderer;
    Ptr<Animation> _animation;
    std::shared_ptr<Clip> _showClip, _idleClip, _hideClip, _damageClip, _changeSpriteClip;
    std::shared_ptr<AnimationLayerConfig> _layerConfig;
    Ptr<RaidBossAttackEffect> _attackEffectBase;

    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by score rank; only one without ranks
    std::optional<RingBuffer<RaidBossAttackEffect>> _attackEffects;
    bool _isFinished = false;
};

} // namespace Zav
