#pragma once
#include "client/scenes/sugoroku/board/SugorokuMapPin.h"
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"
#include "engine/animation/TimelineDirector.h"

namespace Zav {

/// Names a bonus that was drawn.
class SugorokuBonusAnimation : public Component {
  public:
    /// Completes when the animation has ended.
    Task<> PlayBonusAnimation(int lotBonusId);

    FIELDS(_bonusAnimation, _bonusText)

  private:
    Ptr<Animation> _bonusAnimation;
    Ptr<Label> _bonusText;
};

/// Shows over the board what happens on a block.
class SugorokuBlockActionView : public Component {
  public:
    Task<> PlayBonusAnimationAsync(std::vector<int> lotsBonusId);
    Task<> PlayParameterUpAnimationAsync(SugorokuBlockType blockType, int upValue, bool isGrowthBonus) {
        return _mapPin->ParameterUpAnimationAsync(blockType, upValue, isGrowthBonus);
    }
    /// Shows in a cloud what a question turned into, then runs the action.
    Task<> PlayParticleAsync(SugorokuBlockType questionChangeBlockType, std::function<Task<>()> action);
    /// Opens a box, then lists what was in it.
    Task<> PlayTreasureAnimationAsync(SugorokuTreasureBoxType treasureType, std::vector<int> rewardIds);
    Task<> PlayGoalAnimationAsync();

    FIELDS(_bonusAnimation, _treasureEffectAnimations, _mapPin, _decoyNodeBlock, _questionEffect, _goalAnimation,
           _mapNodeContainer)

  private:
    static constexpr int QuestionActionDelay = 3000; ///< milliseconds

    Ptr<SugorokuBonusAnimation> _bonusAnimation;
    std::vector<Ptr<Animation>> _treasureEffectAnimations; ///< by `SugorokuTreasureBoxType`, from 1
    Ptr<SugorokuMapPin> _mapPin;
    Ptr<SugorokuNodeBlock> _decoyNodeBlock;
    Ptr<Animation> _questionEffect; ///< the cloud; it contains the block
    Ptr<TimelineDirector> _goalAnimation;
    Ptr<RectTransform> _mapNodeContainer; ///< the cloud is as large as the board
};

} // namespace Zav
