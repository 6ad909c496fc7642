#pragma once
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "framework/list/ListManager.h"
#include "shared/masters/BoxGachaMaster.h"
#include "shared/outgame/Gacha.h"

// The two panels of the box gacha. Only one is visible at a time.

namespace Zav {

class BoxGachaPanelViewBase : public Component {
  public:
    static constexpr float FadeTime = 0.2f; ///< seconds

    virtual void Initialize(BoxGachaMaster::Row master) { _boxGachaMaster = std::move(master); }
    /// Fades the panel in or out while input is blocked. A new fade completes the previous one at once.
    Task<> SetActiveAsync(bool isActive, float duration = FadeTime);

    FIELDS(own(_canvasGroup))

  protected:
    BoxGachaMaster::Row _boxGachaMaster;

  private:
    Ptr<CanvasGroup> _canvasGroup;
    Zarodor::AutoCancellationTokenSource _fadeCanceller{*this};
};

/// Shows the contents of the box, with buttons to draw, to reset it and to choose the featured reward.
class BoxGachaInformationView : public BoxGachaPanelViewBase {
  public:
    void Initialize(BoxGachaMaster::Row master) override;
    void UpdateView(const BoxGachaStatus& status);

    const Event<>& OnSetJackpot() const;
    const Event<>& OnShowRewardList() const;
    const Event<>& OnShiftNextBox() const;
    /// Publishes the number of rewards to draw.
    const Stream<int>& OnDraw() const { return _onDraw; }

    void Awake() override;

    MORE_FIELDS(BoxGachaPanelViewBase, _currentStep, _textLeftBoxCount, _jackpotIcon, _emptyIcon, _jackpotGlowEffect,
                _jackpotGetImages, _nextBoxButton, _rewardCheckButton, _selectJackpotButton, _ownStockView,
                _ownStockName, _drawButtons, _drawButtonTexts, _requireStockViews)

  private:
    void UpdateDrawButtons(const BoxGachaStatus& status, int usableStock);

    Ptr<Label> _currentStep, _textLeftBoxCount;
    Ptr<RewardIcon> _jackpotIcon;
    Ptr<GameObject> _emptyIcon; ///< shown in place of the icon until a reward is chosen
    Ptr<GameObject> _jackpotGlowEffect;
    std::vector<Ptr<GameObject>> _jackpotGetImages; ///< shown after the featured reward was drawn
    Ptr<Button> _nextBoxButton, _rewardCheckButton, _selectJackpotButton;
    Ptr<ExchangeItemRequiredView> _ownStockView;
    Ptr<Label> _ownStockName;
    // By draw button. The button with index i draws up to 10^i rewards.
    std::vector<Ptr<Button>> _drawButtons;
    std::vector<Ptr<Label>> _drawButtonTexts;
    std::vector<Ptr<ExchangeItemRequiredView>> _requireStockViews;
    std::vector<int> _drawCounts;

    Subject<int> _onDraw;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

struct BoxGachaResultDrawListModel {
    BoxGachaTableMaster::Row TableMaster;
    Shared::Reward Reward;
    bool IsJackpot = false;
};

class BoxGachaResultDrawListCellView : public Zarodor::List::ListItemViewBase<BoxGachaResultDrawListModel> {
  public:
    void UpdateData(const BoxGachaResultDrawListModel& data) override;

    FIELDS(_rewardIcon, _jackpotEffect)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<GameObject> _jackpotEffect;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

class BoxGachaResultDrawList
    : public Zarodor::List::VerticalGridListManager<BoxGachaResultDrawListCellView, BoxGachaResultDrawListModel> {};

/// Shows the results of a draw.
class BoxGachaResultView : public BoxGachaPanelViewBase {
  public:
    void Initialize(BoxGachaMaster::Row master) override;
    void UpdateView(const BoxGachaResponse& response, const BoxGachaStatus& status, int drawCount);
    /// Sets the button to draw the same number again, or as many as are left.
    void UpdateDrawButton(const BoxGachaStatus& status, int drawCount);

    const Event<>& OnBack() const;
    /// Publishes the number of rewards to draw.
    Stream<int> OnDrawOnceMore() const;

    void Awake() override;

    MORE_FIELDS(BoxGachaPanelViewBase, _list, _backButton, _drawButton, _drawButtonText, _drawStockView, _ownStockView)

  private:
    Ptr<BoxGachaResultDrawList> _list;
    Ptr<Button> _backButton, _drawButton;
    Ptr<Label> _drawButtonText;
    Ptr<ExchangeItemRequiredView> _drawStockView, _ownStockView;
    int _drawCount = 1;
};

} // namespace Zav
