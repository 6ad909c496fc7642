#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/StockIcon.h"

namespace Zav {

class SlotAutoSaveData;

/// The results of automatic play so far.
class SlotAutoView : public Component {
  public:
    /// Makes the view visible, for a run that begins.
    void Show(const SlotAutoSaveData& data);
    void Render(const SlotAutoSaveData& data);

    FIELDS(optional(_stockAmountText), optional(_useAmountText), optional(_playCountText), optional(_maxCountText),
           _effectCountTexts, _chanceCountText)

  private:
    Ptr<Label> _stockAmountText, _useAmountText, _playCountText, _maxCountText;
    std::vector<Ptr<Label>> _effectCountTexts; ///< by result from 1: jackpots, wins, losses
    Ptr<Label> _chanceCountText;
};

/// All that a run of automatic play has won.
class SlotAutoResultPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(SlotAutoSaveData saveData);

    MORE_FIELDS(ZavPopupContentBase, _content, _view, _playCountText, _prevStockAmount, _stockIconBase)

  private:
    Ptr<RectTransform> _content;
    Ptr<SlotAutoView> _view;
    Ptr<Label> _playCountText, _prevStockAmount;
    Ptr<StockIcon> _stockIconBase; ///< is copied for each item
};

/// Shows the result of the stored run if it belongs to this round of the event, and forgets the run. Completes when the
/// popup has closed.
Task<> ShowResultAndResetAsync(int currentEventId);

} // namespace Zav
