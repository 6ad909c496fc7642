#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class ExpDiffModel;
class LoopText;
class PlayerScoreLoopView;
class VoltageGauge;

/// Base of the headers that show the player's possessions, and update them on a timer.
class StatusHeaderModuleBase : public FadeModuleBase, public Zarodor::Scene::IRestorableModule {
  public:
    static constexpr int UpdateIntervalMilliseconds = 300;

    virtual void UpdateInterval() { UpdateDiamondText(); }
    virtual void UpdateDiamondText();

    Task<> InitializeAsync() override;

    FIELDS(_diamondText)

  private:
    Ptr<Label> _diamondText;
};

/// The normal header: voltage, coins and diamonds at the right. The player's name and level are shown at the top left
/// on screens without a title or a back button there.
class StatusHeaderModule : public StatusHeaderModuleBase, public INavigationUIModule {
  public:
    /// Days without a like after which the high-score line shows a hint to tap it.
    static constexpr double TapAnimationPlayPeriod = 7;

    /// Lets the player restore voltage, and returns the chosen method.
    static Task<StaminaRecoveryChoices> ShowVoltageRecoveryPopupAsync(bool showRehearsalButton = false);
    /// These fire when voltage was restored by that method.
    const Stream<>& OnRecoverVoltageByDiamond() const { return _onRecoverVoltageByDiamond; }

    /// Animates from the displayed level to the player's current one. Cancellation jumps to the end.
    Task<ExpDiffModel> UpdateExpGaugeAsync(CancellationToken cancellationToken = {});
    void UpdateCoinText();

    // These apply until the next screen.
    void DisableButtons() { SetInteractable(false); }
    void SetInteractable(bool value) { _voltagePurchaseButton->SetInteractable(value); }
    void ShowShopNoticeBadge();
    void HideShopNoticeBadge();
    /// Shows other players' high scores in turn, which can be liked. After a failure the line is hidden.
    Task<> ShowPlayerScoreAsync();

    void RenderNavigationUI(const Card* card) override { _navigationUiData.SetSpriteAsync(card).Forget(); }
    void UpdateInterval() override;
    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;
    Task<> CloseAsync() override;
    std::function<void()> SaveState() override;
    void LateUpdate() override;

    MORE_FIELDS(StatusHeaderModuleBase, _plate, _avatar, _nameText, _rankText, _expText, _expGauge, _expDiffText,
                _stocks, _voltageText, _voltageMaxText, _voltageTimeText, _voltageGauge, _voltagePurchaseButton,
                _coinText, _shopNoticeObj, _shopNoticeText, _navigationUiData, _scoreLoopView)

  private:
    void SetGauge(const ExpDiffModel& model, float t);
    void UpdatePlate();
    Task<> CyclePlayerScoresAsync(CancellationToken token);
    Task<> SendLikeAsync(int64_t userId, std::function<void()> showAsLiked);
    void HidePlayerScore();

    Ptr<CanvasGroup> _plate;
    Ptr<Graphic> _avatar;
    Ptr<Label> _nameText, _rankText, _expText, _expDiffText;
    Ptr<Image> _expGauge;
    Ptr<GameObject> _stocks; ///< contains voltage, coins and diamonds
    Ptr<Label> _voltageText, _voltageMaxText, _voltageTimeText, _coinText;
    Ptr<VoltageGauge> _voltageGauge;
    Ptr<Button> _voltagePurchaseButton;
    Ptr<GameObject> _shopNoticeObj;
    Ptr<LoopText> _shopNoticeText;
    NavigationUIConfigData _navigationUiData;
    Ptr<PlayerScoreLoopView> _scoreLoopView;

    Level _currentUserLevel;
    Tween _expAnimation;
    std::pair<int, CardIllustType> _shownAvatar{};
    bool _isPlateOutdated = true; ///< it is updated once it is visible, so that the player sees what was gained
    int64_t _currentUserIdx = 0;  ///< the player whose high score is shown
    Subject<> _onRecoverVoltageByDiamond;
    Zarodor::AutoCancellationTokenSource _showCancelTokenSource{*this}, _shopNoticeLoopTextCanceller{*this};
};

} // namespace Zav
