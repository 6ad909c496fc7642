#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "client/ui/stocks/UseItemSelectView.h"

namespace Zav {

/// Base of the screens on which the player spends items to improve something.
///
/// A derived class must call `Initialize` once in its own `InitializeAsync`, when everything required by `CreateModel`
/// and `UpdateView` is set.
class UpgradePresenterBase : public StandardSceneBase {
  public:
    /// Leaves this screen, and all upgrade screens before it.
    void ExitUpgradeScenes();

    MORE_FIELDS(StandardSceneBase, _upgradeItemSelectView, _resetButton, _recommendButton, _confirmButton)

  protected:
    std::string BackgroundTexturePath() const override { return "ondemand/background/bg_training.jpg"; }

    /// Whether the item can be used on this screen.
    virtual bool CanUseItem(const StockMaster& stockMaster) const = 0;
    /// Creates the selection from the player's items and their amounts.
    virtual std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) = 0;
    /// Shows the result of the selected items: at once, and after every change.
    virtual void UpdateView(int currentValue) = 0;
    /// Called by the back button. Leaves the screen, unless a derived class must end something else first.
    virtual void GoBack() { ExitUpgradeScenes(); }
    /// Runs when the player confirms. Further presses are ignored until it ends.
    virtual Task<> ExecuteAsync() = 0;

    void Initialize();
    /// Call as soon as the server has accepted the selected items, so that the screen never sends them again.
    void MarkAsSpent();

    Ptr<UseItemSelectView> _upgradeItemSelectView;
    Ptr<Button> _resetButton, _recommendButton, _confirmButton;
    std::shared_ptr<UseItemSelectModel> _selectModel;

  private:
    OrderedMap<int, int> GetUsableItems() const;
    void ShowItems();
    /// Offers what was collected in the menu, and keeps what the player has chosen.
    void FollowStocks();
    Task<> ConfirmAsync();
    static Task<> ExitAsync();

    OrderedMap<int, int> _shownStocks;
    bool _isExecuting = false, _isSpent = false;
};

} // namespace Zav
