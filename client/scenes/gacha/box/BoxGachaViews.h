#pragma once
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "framework/list/ListManager.h"
#include "shared/masters/BoxGachaMaster.h"
#include "shared/outgame/Gacha.h"

// The two panels of the box gacha, of which one is shown at a time.

namespace Zav {

class BoxGachaPanelViewBase : public Component {
  public:
    static constexpr float FadeTime = 0.2f; ///< seconds

    virtual void Initialize(BoxGachaMaster::Row master) { _boxGachaMaster = std::move(master); }
    /// Fades the panel while input is blocked. A newer fade ends an older one at once.
    Task<> SetActiveAsync(bool isActive, float duration = FadeTime);

    FIELDS(own(_canvasGroup))

  protected:
    BoxGachaMaster::Row _boxGachaMaster;

  private:
    Ptr<CanvasGroup> _canvasGroup;
    Zarodor::AutoCancellationTokenSource _fadeCanceller{*this};
};

/// The state of the box, and everything that can be done with it.
class BoxGachaInformationView : public BoxGachaPanelViewBase {
  public:
    void Initialize(BoxGachaMaster::Row master) override;
    void UpdateView(const BoxGachaStatus& status);

    // Every call adds the click sound once more.
    const Event<>& OnSetJackpot() const;
    const Event<>& OnShowRewardList() const;
    const Event<>& OnShiftNextBox() const;
    /// How many rewards to draw.
    const Stream<int>& OnDraw() const { return _onDraw; }

    MORE_FIELDS(BoxGachaPanelViewBase, _currentStep, _textLeftBoxCount, _jackpotIcon, _emptyIcon, _jackpotGlowEffect,
                _jackpotGetImages, _nextBoxButton, _rewardCheckButton, _selectJackpotButton, _ownStockView,
                _ownStockName, _drawButtons, _drawButtonTexts, _requireStockViews)

  private:
    void UpdateDrawButtons(const BoxGachaStatus& status, int usableStock);

    Ptr<Label> _currentStep, _textLeftBoxCount;
    Ptr<RewardIcon> _jackpotIcon;
    Ptr<GameObject> _emptyIcon; ///< stands in for the icon until a reward is chosen
    Ptr<GameObject> _jackpotGlowEffect;
    std::vector<Ptr<GameObject>> _jackpotGetImages; ///< shown once the featured reward has come out
    Ptr<Button> _nextBoxButton, _rewardCheckButton, _selectJackpotButton;
    Ptr<ExchangeItemRequiredView> _ownStockView;
    Ptr<Label> _ownStockName;
    // By draw button. The one with index i draws up to 10 to the power of i.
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

/// What a draw has brought.
class BoxGachaResultView : public BoxGachaPanelViewBase {
  public:
    void Initialize(BoxGachaMaster::Row master) override;
    void UpdateView(const BoxGachaResponse& response, const BoxGachaStatus& status, int drawCount);
    /// Offers to draw as many again, or as many as are left.
    void UpdateDrawButton(const BoxGachaStatus& status, int drawCount);

    /// Every call adds the click sound once more.
    const Event<>& OnBack() const;
    /// How many rewards to draw.
    Stream<int> OnDrawOnceMore() const;

    MORE_FIELDS(BoxGachaPanelViewBase, _list, _backButton, _drawButton, _drawButtonText, _drawStockView, _ownStockView)

  private:
    Ptr<BoxGachaResultDrawList> _list;
    Ptr<Button> _backButton, _drawButton;
    Ptr<Label> _drawButtonText;
    Ptr<ExchangeItemRequiredView> _drawStockView, _ownStockView;
    int _drawCount = 1;
};

} // namespace Zav
