#pragma once
#include "client/scenes/gacha/performance/GachaAnimationScreen.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class GachaAnimationCommonAnimation;
class GachaAnimationCountDownAnimation;
class GachaAnimationNextMemberAnimation;
class GachaFixedEffectRoulettePanel;
class GachaIntroCollaborate;

/// How often the silhouettes of one rarity rise before their cards are revealed, with probabilities.
struct RankUpConfig {
    struct Config {
        int RankUpCount = 0;
        float Probability = 0;
        FIELDS(RankUpCount, Probability)
    };
    std::vector<Config> Configs;

    /// Returns a random count; 0 if the probabilities do not add up to 1 and none is drawn.
    int DecideRankUpCount() const;

    FIELDS(Configs)
};

/// The screen with the animation of a draw: an opening, then each card with its silhouette, its intro and its reveal.
/// It opens the result even after an error.
class GachaAnimationPresenter : public GachaAnimationScreen, public MissionCompletedModule::DelaysMissionBanners {
  public:
    static constexpr float ProbStageSpecial = 0.6f, ProbCountDownSpecial = 0.6f, ProbShutDown = 0.5f;

    NESTED_ENUM(StartType, Normal, Special)
    NESTED_ENUM(CountDownType, Normal, Special, NormalShutdown, SpecialShutdown)

    using GachaAnimationScreen::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<GachaDrawData> gachaDrawData);
    /// Plays the whole animation, then opens the result.
    Task<> FinishOpenAsync() override;

    /// Shows a card's silhouette, and increases its rarity `RankUpCount` times, which resets the count. Returns true if
    /// this has already introduced an anniversary card.
    Task<bool> PlayNextMemberAnimation(std::shared_ptr<GachaAnimationModel> model);
    static bool DrawLots(float probability);

    MORE_FIELDS(GachaAnimationScreen, _rankUpConfigs, _startAnimations, _countDownAnimations, _nextMemberAnimation,
                _fesGachaRoulettePanel, _allSkipButton, _gachaIntroCollaborateObjects, _curtain)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gacha"); }

  private:
    Task<> PerformAsync();
    Task<> SpinFesRouletteAsync();
    /// Plays the start and the countdown. Returns whether the lights went out; the first card then appears at once.
    Task<bool> PlayOpeningAsync();
    Task<> ShowCollaborationAsync();
    Task<> PlayCardAsync(std::shared_ptr<GachaAnimationModel> model, bool isAfterShutdown);
    Task<> PlayIntroAsync(std::shared_ptr<GachaAnimationModel> model, bool skipWhoAreYou);
    void MoveLowestHighCardToFront();

    void ShowSkipButton(bool isShown) { _allSkipButton->gameObject().SetActive(isShown); }

    std::vector<RankUpConfig> _rankUpConfigs;                                ///< by rarity id
    std::vector<Ptr<GachaAnimationCommonAnimation>> _startAnimations;        ///< by `StartType`
    std::vector<Ptr<GachaAnimationCountDownAnimation>> _countDownAnimations; ///< by `CountDownType`
    Ptr<GachaAnimationNextMemberAnimation> _nextMemberAnimation;
    Ptr<GachaFixedEffectRoulettePanel> _fesGachaRoulettePanel;
    Ptr<Button> _allSkipButton;
    std::vector<Ptr<GachaIntroCollaborate>> _gachaIntroCollaborateObjects;
    Ptr<GameObject> _curtain; ///< above the previous screen until the animation begins

    std::shared_ptr<GachaDrawData> _gachaDrawData;
    Models _models;                    ///< in order of appearance
    bool _skipSpecialIntro = false;    ///< the skip button was pressed earlier
    CancellationSource _allSkipSource; ///< replaced when a card interrupts the skipping
};

} // namespace Zav
