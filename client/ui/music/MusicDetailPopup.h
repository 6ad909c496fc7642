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

/// The details of a song, with the buttons that the caller permits. Their actions are in the folder `shop`.
class MusicDetailPopup : public ZavPopupContentBase {
  public:
    using Action = std::function<void()>;

    static constexpr float ButtonWidth = 300;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. `onBuy` permits buying, and together with `onGift` also sending the song as a
    /// gift. `onBuy` runs when the user `buyTargetId` has received the song, and `onGift` when another user has, or
    /// when a gift was refused. `other`, a label and an action, replaces both buttons; it is only used with `onGift`.
    Task<> ShowAsync(MusicMaster::Row music, Action onBuy = {}, std::optional<int64_t> buyTargetId = {},
                     Action onGift = {}, std::pair<std::string, Action> other = {}, bool isFromExchangeShop = false);
    const Stream<>& OnUpdateFavorite() const;

    // Each adds a button at the bottom. The first one is for any currency, and is enabled while the player can pay.
    Task<std::pair<StockMaster::Row, Stream<>>> CreateButtonAsync(std::string text, int stockId);
    Task<> CreateBuyButtonAsync(bool isFromExchangeShop);
    /// The recipient is `userId`. If that is the player, they choose a friend.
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

    /// The song and the callbacks of the popup. The purchase may outlive the popup, and uses a copy.
    struct Order {
        MusicMaster::Row music;
        int64_t targetId = 0;
        Action onBuy, onGift;

        /// Runs the callback for a song that was sent to this user, or to nobody.
        void Report(std::optional<int64_t> receiverId) const;
    };

    Task<> PurchaseAsync(StockMaster::Row stock, bool isFromExchangeShop);
    static Task<bool> ConfirmPurchaseAsync(MusicMaster::Row music, StockMaster::Row stock);
    static Task<> BuyAsync(Order order, bool isFromExchangeShop);
    /// Returns whether the player returns to home to receive the song.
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
