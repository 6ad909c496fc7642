#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/account/PerLogin.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/outgame/Gacha.h"

namespace Shared {
struct GachaMaster;
}

namespace Zav {

/// Asks for confirmation of the chosen item.
class GachaSelectBonusConfirmPopup : public ZavPopupContentBase {
  public:
    /// Returns true for OK.
    Task<bool> ShowAsync(Reward reward);

    MORE_FIELDS(ZavPopupContentBase, _icon, _name)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<RewardIcon> _icon;
    Ptr<Label> _name;
};

class GachaSelectBonusItemView : public SelectableListItemViewBase<Reward> {
  public:
    void UpdateData(const Reward& data) override;

    FIELDS(_button, _icon, _name, _ownedCover, _buttonName)

  private:
    Ptr<RewardIcon> _icon;
    Ptr<Label> _name;
    Ptr<GameObject> _ownedCover;
    Ptr<Label> _buttonName;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

class GachaSelectBonusListView : public SelectableVerticalGridListManager<GachaSelectBonusItemView, Reward> {};

/// Lets the player choose the rewards earned by a number of draws, until none is left.
class GachaSelectBonusListPopup : public ZavPopupContentBase {
  public:
    /// The draws towards the next bonus, and the number of bonuses received.
    using Status = std::pair<GachaSelectBonusStatus, int>;

    /// Whether the player can choose a reward now.
    static bool IsDue(const GachaMaster& master, const std::optional<GachaSelectBonusStatus>& status);

    /// Completes when the popup is closed, or at once when there is nothing to choose. If the server refuses a choice,
    /// the popup can be closed, and the bonus can be chosen later.
    Task<Status> ShowAsync(int count, GachaSelectBonusStatus currentValue, RowOf<GachaMaster> master);

    /// Saves the scroll position, because the player may return from the details of a card.
    void SaveScrollForCardDetail();

    void OnDestroy() override;

    MORE_FIELDS(ZavPopupContentBase, _list)

  private:
    struct Run;
    using ZavPopupContentBase::ShowAsync;

    void ShowTitle(const Run& run);
    /// Returns false when there is nothing that the player can receive.
    bool ShowItems(Run& run);
    Task<> ChooseAsync(std::shared_ptr<Run> run, Reward item);
    Task<> AllowClosingAsync();

    Ptr<GachaSelectBonusListView> _list;
    bool _savedFromCardDetail = false;
    bool _canClose = false;
    Disposable _cardDetailSubscription;

    static inline PerLogin<float> _savedScrollPosition;
};

} // namespace Zav
