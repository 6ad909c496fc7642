#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserProfile.h"

namespace Zav {

class FriendSelectPopup;
class LoopText;
class MusicDetailFavoriteButton;
class MusicJacketAndTrendView;
class MusicPurchaseBonusButton;

/// The details of a song, with the buttons that its caller allows. What follows a tap on these is in `shop/`.
class MusicDetailPopup : public ZavPopupContentBase {
  public:
    using Action = std::function<void()>;

    static constexpr float ButtonWidth = 300;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. `onBuy` allows buying, and with `onGift` also sending the song as a gift.
    /// `onBuy` runs when the user `buyTargetId` has got the song, and `onGift` when somebody else has, or when a gift
    /// was refused. `other`, a label and an action, replaces both buttons; it is only shown with `onGift`.
    Task<> ShowAsync(MusicMaster::Row music, Action onBuy = {}, std::optional<int64_t> buyTargetId = {},
                     Action onGift = {}, std::pair<std::string, Action> other = {}, bool isFromExchangeShop = false);
    const Stream<>& OnUpdateFavorite() const;

    // Each adds a button at the bottom. The general one has a price in a stock, and works while the player can pay it.
    Task<std::pair<StockMaster::Row, Stream<>>> CreateButtonAsync(std::string text, int stockId);
    Task<> CreateBuyButtonAsync(bool isFromExchangeShop);
    /// The receiver is `userId`, or a friend of the player's choice when that is the player.
    Task<> CreatePresentButtonAsync(int64_t userId);

    MORE_FIELDS(ZavPopupContentBase, _jacket, _musicName, _unitName, _authors, _favoriteButton, _purchaseBonusButton,
                _levels, _difficulties)

  private:
    void Fill(const MusicMaster& music);
    Task<> AddShopButtonsAsync(bool isFromExchangeShop);

    Ptr<MusicJacketAndTrendView> _jacket;
    Ptr<LoopText> _musicName, _unitName;
    Ptr<Label> _authors;
    Ptr<MusicDetailFavoriteButton> _favoriteButton;
    Ptr<MusicPurchaseBonusButton> _purchaseBonusButton;
    // By difficulty; slots may be empty.
    std::vector<Ptr<Label>> _levels;
    std::vector<Ptr<GameObject>> _difficulties;

    /// What the popup acts for. Its flows go on after it has closed, and keep a copy.
    struct Order {
        MusicMaster::Row music;
        int64_t targetId = 0;
        Action onBuy, onGift;

        /// Runs the caller's action for a song that went to this user, or to nobody.
        void Report(std::optional<int64_t> receiverId) const;
    };

    Task<> PurchaseAsync(StockMaster::Row stock, bool isFromExchangeShop);
    static Task<bool> ConfirmPurchaseAsync(MusicMaster::Row music, StockMaster::Row stock);
    static Task<> BuyAsync(Order order, bool isFromExchangeShop);
    /// Returns whether the player goes home to receive the song.
    static Task<bool> ShowPresentWaitsAsync(MusicMaster::Row music);

    Task<> ChooseReceiverAsync();
    static Task<> SelectReceiverAsync(Ptr<MusicDetailPopup> popup, Ptr<FriendSelectPopup> friends, Order order,
                                      int64_t receiverId);
    static Task<> ConfirmPresentAsync(Ptr<MusicDetailPopup> popup, Order order, int64_t receiverId);
    static Task<> PresentAsync(Order order, UserProfile receiver, int stampId);
    static Task<> SendAsync(Order order, UserProfile receiver, int stampId);

    Order _order;
};

} // namespace Zav
