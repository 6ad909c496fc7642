#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "client/ui/stocks/UseItemSelectView.h"

namespace Zav {

/// Base of the screens on which the player spends items to improve something.
///
/// A derived class calls `Initialize` once in its own `InitializeAsync`, when everything that `CreateModel` and
/// `UpdateView` need is set.
class UpgradePresenterBase : public StandardSceneBase {
  public:
    /// Leaves this screen and all upgrade screens that led to it.
    void ExitUpgradeScenes();

    MORE_FIELDS(StandardSceneBase, _upgradeItemSelectView, _resetButton, _recommendButton, _confirmButton)

  protected:
    std::string BackgroundTexturePath() const override { return "ondemand/background/bg_training.jpg"; }

    /// Whether the screen offers this item.
    virtual bool CanUseItem(const StockMaster& stockMaster) const = 0;
    /// The choice among the player's items, given with their amounts.
    virtual std::shared_ptr<UseItemSelectModel> CreateModel(const OrderedMap<int, int>& items) = 0;
    /// Shows what the chosen items lead to: at once, and after every change.
    virtual void UpdateView(int currentValue) = 0;
    /// The back button. It leaves, unless a derived class has something else to end first.
    virtual void GoBack() { ExitUpgradeScenes(); }
    /// Runs when the player confirms. Further presses are ignored until it ends.
    virtual Task<> ExecuteAsync() = 0;

    void Initialize();
    /// Call it as soon as the server has accepted the chosen items: this screen then never sends them again.
    void MarkAsSpent();

    Ptr<UseItemSelectView> _upgradeItemSelectView;
    Ptr<Button> _resetButton, _recommendButton, _confirmButton;
    std::shared_ptr<UseItemSelectModel> _selectModel;

  private:
    OrderedMap<int, int> GetUsableItems() const;
    Task<> ConfirmAsync();
    static Task<> ExitAsync();

    bool _isExecuting = false, _isSpent = false;
};

} // namespace Zav
