#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/core/Tween.h"
#include "engine/ui/controls/Button.h"
#include "shared/live/Enums.h"

namespace engine {
class Animation;
class Image;
class Label;
class Sprite;
} // namespace engine

namespace Shared {
struct Card;
}

namespace Zav {

class ChartInfoView;
class RankIcon;
struct LiveResultData;
struct LiveStartGrowthInfo;

/// The win or loss against the opponent of a growth event, played between two result screens.
class IEventGrowthBattleResult {
  public:
    virtual ~IEventGrowthBattleResult() = default;

    virtual Task<> LoadTextureAsync(int battleId, std::vector<std::shared_ptr<Card>> mainCards) = 0;
    virtual Task<> PlayAnimationAndWaitAsync(bool isCleared) = 0;
    virtual Task<> FadeOutAndWaitAsync() = 0;
};

/// The shared parts of all result screens: the song, the score rank, the Next button and the exits.
class LiveResultCommonModule : public FadeModuleBase {
  public:
    using Data = std::shared_ptr<LiveResultData>;
    using Sprites = std::vector<std::shared_ptr<Sprite>>;

    /// The recommendations play previews, so going home must restart the usual music.
    bool IsPlayDefaultBGM = false;

    void Awake() override;
    void OnDestroy() override;

    /// Updates the module for another screen. The buttons are hidden until `ShowNextAsync`.
    void SetData(const LiveResultData& data);
    void ToggleChartInfoView(bool isActive);

    void ShowScoreRank(const LiveResultData& data, ScoreViewType scoreViewType = ScoreViewType::Score,
                       bool isMulti = false, bool isGradeTotal = false);
    /// After a multiplayer live, shows the room's rank beside the player's own; otherwise the usual rank.
    void ShowMiniScoreRank(const LiveResultData& data);
    void HideScoreRank();
    Task<> PlayFullComboAnimationAsync(CancellationToken token);

    /// Fades in the row with the Next button and the exits.
    Tween ShowNextAsync();
    void HideNext();
    /// Removes the listeners of the Next button, and returns its click event.
    const Event<>& OnTapNext();
    /// Ends the results: Next opens the recommendations or returns, or is replaced by the exit buttons.
    void ShowBackButtons(Data data);
    /// Awaits the load of the next result screen. If that fails, the exit buttons are shown instead.
    Task<> ContinueAsync(std::function<Task<>()> load, Data data);

    // Each completes when its popup is closed, or at once when there is nothing to show.
    Task<> ShowMedleyAchievePopupAsync(Data data);
    Task<> ShowDJSimulatorAchievePopupAsync(Data data);
    Task<> ShowAchievePopupAsync(std::vector<std::string> achieves);

    /// Plays a story with the deck's characters, if there is one. The story then returns to home, and this task is
    /// cancelled.
    Task<> PlayLiveResultAdvAsync(Data data);
    /// Returns to the screen that started the live, or else home.
    Task<> BackSceneAsync(Data data);

    /// The animation after a battle, which is created on first use.
    IEventGrowthBattleResult& GrowthAnimation(const LiveStartGrowthInfo& battle);
    Button& NextButton() const { return *_nextButton; }
    const Sprites& MultiScoreRankSprites() const { return _multiScoreRankSprites; }
    const Sprites& TechnicalScoreRankSprites() const { return _technicalScoreRankSprites; }

    DECLARE_FIELDS

  private:
    using Exit = Task<> (LiveResultCommonModule::*)(Data);

    void ShowExitButtons(const Data& data);
    void Offer(Button& button, Exit exit, const Data& data);
    /// Next tries again beside the exits, for a grade run, which would be lost by leaving.
    void OfferRetry(std::function<Task<>()> load, const Data& data);
    void SetBackButtonListener(const Data& data);
    void SetHomeButtonListener(const Data& data);

    /// Runs one exit at a time.
    Task<> LeaveAsync(std::function<Task<>()> exit);
    Task<> GoHomeAsync(Data data);
    /// After the tutorial's first live: plays a story, and lets the player choose the play mode.
    Task<> ShowTutorialModeAsync();
    Task<> GoToEventAsync(Data data);
    Task<> PlayAgainAsync(Data data);
    Task<> GoToLiveModeAsync(Data data);

    Ptr<ChartInfoView> _info;
    Ptr<Animation> _fullComboAnimation;
    Ptr<Image> _fullComboIcon;
    std::shared_ptr<Sprite> _assistFullComboSprite;

    Ptr<RankIcon> _scoreRankIcon, _soloScoreRankIconMini, _multiScoreRankIconMini; ///< shown with their parents
    Ptr<GameObject> _scoreRankParticle;
    Sprites _multiScoreRankSprites, _technicalScoreRankSprites;

    Ptr<CanvasGroup> _nextButtonGroup;
    Ptr<Button> _nextButton, _backButton, _defaultHomeButton, _tutorialHomeButton, _sugorokuMapButton, _againButton,
        _eventButton, _liveModeButton;
    Ptr<GameObject> _homeNewBadge;
    Ptr<Label> _backButtonText;
    Ptr<Image> _backButtonImage;
    Color _primaryButtonColor, _primaryTextColor;

    Ptr<Component> _growthAnimation;
    Tween _groupFade;
    bool _isLeaving = false, _hasReadModeAdv = false;
};

} // namespace Zav
