#pragma once
#include "client/app/sound/CharacterVoicePlayer.h"
#include "client/ui/events/bingo/BingoBalls.h"
#include "client/ui/rewards/RewardIcon.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventBingo.h"
#include "shared/masters/BingoCardMaster.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

struct BingoDraw;

class BingoSquare : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/bingo/Square";

    /// 0 for an opened square.
    void Render(int num);
    const Ptr<Animation>& OpenAnimation() const { return _openAnimation; }
    const Ptr<Animation>& ReachAnimation() const { return _reachAnimation; }

    FIELDS(_numberText, _closeImage, own(_openAnimation), _reachAnimation, _resetObjects)

  private:
    Ptr<Label> _numberText;
    Ptr<GameObject> _closeImage;
    Ptr<Animation> _openAnimation, _reachAnimation;
    std::vector<Ptr<GameObject>> _resetObjects; ///< the effects, which every `Render` hides
};

/// A bingo card with the balls of a draw. It plays the draw in stages, each of which a tap ends: the balls open, then
/// new lines, the squares that others lack, and their number.
class BingoCard : public Component {
  public:
    /// The card as it was before the draw, if there is one, whose balls are still closed.
    Task<> RenderAsync(BingoModel model, std::optional<BingoLottery> lottery = {});
    /// Opens the squares that were hit in `model`, too.
    Task<> PlayLotteryAnimationAsync(EventMaster::Row eventMaster, std::shared_ptr<BingoModel> model,
                                     BingoLottery lottery);
    /// Shows the result of a draw at once, wherever its animation has ended.
    void ShowResult(BingoModel& model, const BingoLottery& lottery);
    /// Removes what belongs to a draw.
    void Clear();
    /// Shows every square as opened.
    void ClearCardNumbers();
    void UpdateRemainingBallNum(int num);

    DECLARE_FIELDS

  private:
    static constexpr int BallNumInFrame = 10, RowBallNumInFrame = 5;
    static constexpr float BallFrameMargin = 25;

    void ShowBonusHeader(const BingoCardMaster& master, int cardNumber);
    void ShowCompleteReward(const BingoCardMaster& master, int cardNumber);
    Task<> LayOutBallsAsync(BingoLottery lottery);

    Task<> PrepareCharacterAsync(EventMaster::Row event, CharacterVoiceType voiceType);
    Task<> LoadCharacterAsync(int characterId, CharacterVoiceType voiceType);
    /// Speaks, if that is what the character says to this draw.
    void React(CharacterVoiceType type, bool staysOnStage);
    Task<> LeaveAfterAsync(Playback voice, CancellationToken token);
    void HideCharacter();
    /// Plays a stage, which the next tap ends.
    Task<> PlayStageAsync(std::function<Task<>(CancellationToken)> play);

    Ptr<Label> _bingoCardNumText;
    Ptr<RawImage> _bingoCardImage;
    Ptr<Label> _bonusCardHeaderText;
    Ptr<Image> _bonusCardHeaderImage;
    std::vector<std::shared_ptr<Sprite>> _bonusCardHeaderSprites; ///< for a countdown, for a bonus card
    std::vector<Color> _bonusCardHeaderTextColors;                ///< likewise
    Ptr<Label> _bingoBallRemaining;
    Ptr<RewardIcon> _completeRewardIcon;
    Ptr<Label> _completeRewardCardText, _completeRewardNameText, _completeRewardNumText;
    std::vector<Ptr<BingoSquare>> _squares;
    std::vector<Ptr<Animation>> _bingoEffects; ///< by line
    Ptr<TimelineDirector> _bingoAnimation, _reachAnimation;
    Ptr<Label> _bingoCountText, _reachCountText;
    Ptr<BingoBallContainer> _ballContainer;
    Ptr<RectTransform> _scrollContent, _framesParent;
    Ptr<GameObject> _bingoBallFrameBase;
    Ptr<RawImage> _sdCharacter;
    Ptr<Button> _animationSkipButton;

    std::shared_ptr<CharacterVoicePlayer> _voicePlayer; ///< null when nobody comments on the draw
    std::pair<CharacterVoiceType, int> _voice;
    std::optional<CancellationSource> _animationCancel; ///< of the running stage
    Zarodor::AutoCancellationTokenSource _iconCanceller{*this}, _artCanceller{*this}, _characterCanceller{*this};
};

} // namespace Zav
