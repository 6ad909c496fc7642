#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "client/ui/stocks/StockListView.h"

namespace Zav {

/// The screen with the player's items, with a tab for each category.
class StockListPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

    MORE_FIELDS(StandardSceneBase, _view, _tab)

  private:
    Ptr<StockListView> _view;
    Ptr<Tab> _tab;
    int _category = 0; ///< of the open tab
};

class StockListDebugStarter : public ZavDebugStarter<StockListPresenter> {};

} // namespace Zav
