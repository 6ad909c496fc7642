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

/// Asks whether this is the item to be received.
class GachaSelectBonusConfirmPopup : public ZavPopupContentBase {
  public:
    /// True for OK.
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

/// Lets the player choose what so many draws have earned, until nothing more is due.
class GachaSelectBonusListPopup : public ZavPopupContentBase {
  public:
    /// The draws towards the next bonus, and how many bonuses were taken.
    using Status = std::pair<GachaSelectBonusStatus, int>;

    /// Whether a choice is waiting for the player.
    static bool IsDue(const GachaMaster& master, const std::optional<GachaSelectBonusStatus>& status);

    /// Ends when the popup is closed. It does not open without anything to choose. After a refusal of the server it can
    /// be closed, and the bonus stays due.
    Task<Status> ShowAsync(int count, GachaSelectBonusStatus currentValue, RowOf<GachaMaster> master);

    /// Keeps the scroll position for the return from the screen of a card.
    void SaveScrollForCardDetail();

    void OnDestroy() override;

    MORE_FIELDS(ZavPopupContentBase, _list)

  private:
    struct Run;
    using ZavPopupContentBase::ShowAsync;

    void ShowTitle(const Run& run);
    /// False when there is nothing that the player could take.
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
