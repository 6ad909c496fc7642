#pragma once
#include "client/app/sound/SoundPlayer.h"
#include "client/live/results/LiveResultCommonModule.h"
#include "client/ui/characters/SDCharacter.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/GrowthMasters.h"

namespace Zav {

/// What the animations after a battle have in common. Each is used once.
class EventGrowthBattleResultBase : public Component, public IEventGrowthBattleResult {
  public:
    Task<> PlayAnimationAndWaitAsync(bool isCleared) override;
    Task<> FadeOutAndWaitAsync() override;

    void Awake() override { gameObject().SetActive(false); }

    FIELDS(own(_canvas), many(3, _enemyImage), own(_animation), _skipButton, _tapToNext)

  protected:
    struct Outcome {
        std::vector<std::string> Clips; ///< in their order; a skipped animation shows the last one
        OutgameSE Sound;
    };
    virtual Outcome GetOutcome(bool isCleared) const = 0;

    /// Loads the opponent as it looks before the battle, beaten, and as the winner.
    Task<> LoadEnemyAsync(GrowthBattleEnemyMaster::Row enemy);

  private:
    Task<> PlayClipsAsync(Outcome outcome);

    Ptr<CanvasGroup> _canvas;
    std::vector<Ptr<RawImage>> _enemyImage; ///< by `EnemyClearStatus`
    Ptr<Animation> _animation;
    Ptr<Button> _skipButton;
    Ptr<GameObject> _tapToNext;
    CancellationSource _skip;
};

/// Receives the events of the animation's clips.
class GrowthLiveResultAnimationEvent : public Component {
  public:
    void SetSDCharacters(std::vector<Ptr<SDCharacter>> playerCharacters) {
        _playerCharacters = std::move(playerCharacters);
    }
    void PlaySE(OutgameSE se);
    void ChangePlayerSDPose(Card::SDPose pose);

    FIELDS(optional(_playerCharacters))

  private:
    std::vector<Ptr<SDCharacter>> _playerCharacters;
};

/// The members face an ordinary opponent.
class EventGrowthNormalBattleResult : public EventGrowthBattleResultBase {
  public:
    Task<> LoadTextureAsync(int battleId, std::vector<std::shared_ptr<Card>> mainCards) override;

    MORE_FIELDS(EventGrowthBattleResultBase, many(2, _backgrounds), many(4, _playerCharacters), own(_animationEvent))

  protected:
    Outcome GetOutcome(bool isCleared) const override;

  private:
    std::vector<Ptr<RawImage>> _backgrounds;
    std::vector<Ptr<SDCharacter>> _playerCharacters; ///< by member
    Ptr<GrowthLiveResultAnimationEvent> _animationEvent;
};

/// An opponent with a picture and a name of its own.
class EventGrowthBattleResult : public EventGrowthBattleResultBase {
  public:
    Task<> LoadTextureAsync(int battleId, std::vector<std::shared_ptr<Card>> mainCards) override;

    MORE_FIELDS(EventGrowthBattleResultBase, _nameImage)

  protected:
    Outcome GetOutcome(bool isCleared) const override;

  private:
    Ptr<RawImage> _nameImage;
};

} // namespace Zav
