#pragma once
#include "client/live/results/LiveResultPresenterBase.h"
#include "client/ui/characters/CharacterModule.h"

namespace Shared {
struct ChartMaster;
}

namespace engine {
class RawImage;
}

namespace Zav {

class BackgroundModule;
class LiveResultMedleyView;
class LiveResultScoreButtonsView;
class LiveResultScoreView;
class ScoreToggleButton;

/// The second screen after a live: score and judgements beside the deck's leader, then the new achievements.
class LiveResultScorePresenter : public LiveResultPresenterBase,
                                 public CharacterModule::ProhibitButtonAttribute,
                                 public CharacterModule::HideMessageWindowAttribute {
  public:
    static constexpr int AchievePopupDelayMillisecond = 1000;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

    /// Shows the achievements of each chart, then their rewards. `isSkip` omits charts without a new achievement.
    Task<> ShowAchievePopupAsync(bool isSkip);
    /// After a medley from a club, offers to leave a comment there.
    Task<> ShowDJBoothScoreLogPopupAsync();
    void ShowShareResultPopup(const ChartMaster& chartMaster);

    DECLARE_FIELDS

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void ListenToButtons();
    Task<> ShowCharacterAsync();
    bool ShowsHighScore() const;
    Task<> CountUpAsync();
    Task<> ShowSongStripAsync();
    Task<> ShowStampCardsAsync();
    Task<> GoOnAsync();

    Ptr<BackgroundModule> _background;
    Ptr<CharacterModule> _characterModule;
    Ptr<RawImage> _characterImage;
    Ptr<LiveResultScoreView> _scoreView;
    Ptr<LiveResultMedleyView> _medleyView;
    Ptr<LiveResultScoreButtonsView> _buttonsView;
    Ptr<ScoreToggleButton> _scoreViewType; ///< belongs to the score view
    std::vector<Ptr<Image>> _grays;        ///< cover the songs that a grade run did not reach
    Ptr<Button> _skipAnimationButton;

    CancellationSource _animationCts; ///< never renewed: one tap skips all animations
    CharacterDisplayMode _displayMode = CharacterDisplayMode::Live2D;
};

} // namespace Zav
