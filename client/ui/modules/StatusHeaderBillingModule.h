#pragma once
#include "client/ui/modules/StatusHeaderModule.h"

#include <set>

namespace Zav {

class MileageNextRankGauge;
class StockItemOneLineView;

/// The header of the gacha screens: mileage, and the currencies of the displayed gacha.
class StatusHeaderBillingModule : public StatusHeaderModuleBase {
  public:
    Task<> RequestMileagePointUpdateAsync();
    /// Animates the last fetched points, starting lower by `usePoint`.
    void PlayGaugeAnimation(int usePoint);

    /// Shows diamonds if they are among these stocks, otherwise the stocks. The setting is kept when the screen
    /// changes.
    void RenderRequiredStockItems(const std::set<int>& stockItemIds);
    void ResetAmountView() { ShowDiamonds(true); }

    /// Shows the button until the next screen, and removes its listeners.
    void ActivateHideButton();
    const Event<>& OnHideButtonClick() const { return _hideButton->OnClick(); }

    void UpdateDiamondText() override;
    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;
    std::function<void()> SaveState() override;

    MORE_FIELDS(StatusHeaderModuleBase, _mileage, _mileageButton, _hideButton, _mileageCampaignText, _diamondFree,
                _diamondPaid, _diamondAmountView, _stockItemsAmountView, _stockItemView)

  private:
    void ShowDiamonds(bool isShown);

    Ptr<MileageNextRankGauge> _mileage;
    Ptr<Button> _mileageButton, _hideButton;
    Ptr<Label> _mileageCampaignText; ///< shown with its parent
    Ptr<Label> _diamondFree, _diamondPaid;
    Ptr<GameObject> _diamondAmountView, _stockItemsAmountView;
    Ptr<StockItemOneLineView> _stockItemView;
    int _point = 0;
};

} // namespace Zav
