#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class LoopText;
class MusicDetailFavoriteButton;
class MusicJacketAndTrendView;
class MusicPurchaseBonusButton;

/// The details of a song, with the buttons that its caller allows.
class MusicDetailPopup : public ZavPopupContentBase {
  public:
    using Action = std::function<void()>;

    static constexpr float ButtonWidth = 300;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. `onBuy` allows buying, and with `onGift` also sending the song to
    /// `buyTargetId`. `other`, a label and an action, replaces both buttons; it is only shown with `onGift`.
    Task<> ShowAsync(MusicMaster::Row music, Action onBuy = {}, std::optional<int64_t> buyTargetId = {},
                     Action onGift = {}, std::pair<std::string, Action> other = {}, bool isFromExchangeShop = false);
    const Stream<>& OnUpdateFavorite() const;

    MORE_FIELDS(ZavPopupContentBase, _jacket, _musicName, _unitName, _authors, _favoriteButton, _purchaseBonusButton,
                _levels, _difficulties)

  private:
    void Fill(const MusicMaster& music);
    Task<> AddShopButtonsAsync(int64_t targetId);

    Ptr<MusicJacketAndTrendView> _jacket;
    Ptr<LoopText> _musicName, _unitName;
    Ptr<Label> _authors;
    Ptr<MusicDetailFavoriteButton> _favoriteButton;
    Ptr<MusicPurchaseBonusButton> _purchaseBonusButton;
    // By difficulty; slots may be empty.
    std::vector<Ptr<Label>> _levels;
    std::vector<Ptr<GameObject>> _difficulties;

    MusicMaster::Row _music;
    Action _onBuy, _onGift;
};

} // namespace Zav
