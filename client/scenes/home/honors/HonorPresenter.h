#pragma once
#include "client/ui/screens/DisableTransitionSceneBase.h"

namespace Zav {

class HonorSettingPanelPresenter;

ENUM(HonorPage, HomeAndProfile, MultiAndRanking)

/// The screen for editing the player's two sets of honors, one on each page. Changes are stored when the player presses
/// OK.
class HonorPresenter : public DisableTransitionSceneBase {
  public:
    static constexpr float ScrollTimeSecond = 0.2f;

    Task<> InitializeAsync() override;
    /// Initializes the screen with this page.
    Task<> InitializeWithPageAsync(HonorPage initialPage);

    static bool SavedShowMultiSetting();

    MORE_FIELDS(DisableTransitionSceneBase, _okButton, _nextButton, _lastButton, _profilePresenter, _multiPresenter,
                _showMultiHonorToggle)

  protected:
    bool IsChanged() const override;

  private:
    void TurnTo(HonorPage page, float seconds);
    /// 0 shows the first page, 1 the second.
    void SetPagePosition(float position);
    void ClearSelections();
    void UpdateOkButton();
    Task<> SaveAsync();

    Ptr<Button> _okButton, _nextButton, _lastButton;
    Ptr<HonorSettingPanelPresenter> _profilePresenter, _multiPresenter;
    Ptr<Toggle> _showMultiHonorToggle;
    Tween _turn;
};

} // namespace Zav
