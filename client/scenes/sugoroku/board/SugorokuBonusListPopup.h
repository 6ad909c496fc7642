/*
 * Declares a popup that hands a run's bonuses to a grid list, which shows each of them in a cell.
 */
#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"
#include "shared/events/Sugoroku.h"

namespace Zav {

class LoopText;

/// A bonus, and how long it works.
class SugorokuBonusListCell : public Zarodor::List::ListItemViewBase<SugorokuBonus> {
  public:
    void UpdateData(const SugorokuBonus& data) override;

    FIELDS(_bonusTitleText, _bonusContentText)

  private:
    Ptr<LoopText> _bonusTitleText, _bonusContentText;
    // Tied to the cell, as the running texts must not outlive it.
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

class SugorokuBonusListView : public Zarodor::List::VerticalGridListManager<SugorokuBonusListCell, SugorokuBonus> {};

/// Lists the bonuses of a run.
class SugorokuBonusListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    // Takes the map by value, because the coroutine still needs it after the caller has moved on.
    Task<> ShowAsync(OrderedMap<int, SugorokuBonus> bonusesInfo);

    MORE_FIELDS(ZavPopupContentBase, _bonusListView)

  private:
    Ptr<SugorokuBonusListView> _bonusListView;
};

} // namespace Zav
