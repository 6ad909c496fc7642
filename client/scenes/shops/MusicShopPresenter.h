#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class MusicShopListView;
class MusicShopModel;

/// Where songs are bought, wished for and given. It is opened for a user: the player's own shop sells songs, and that
/// of another user shows what could be given to them.
class MusicShopPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int64_t userId, int openTab = 0);
    Task<> CloseAsync() override;

    MORE_FIELDS(StandardSceneBase, _list)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::ExchangeShop); }

  private:
    Task<> PlayPreviewAsync(MusicMaster::Row music);
    void StopPreview();
    void PlayScreenMusic();
    Task<> ToggleWishAsync(MusicMaster::Row music);
    Task<> ShowDetailAsync(MusicMaster::Row music);
    /// After gifts, and songs that were bought for oneself in another user's shop.
    Task<> ReloadAsync();

    Ptr<MusicShopListView> _list;

    int64_t _userId = 0;
    std::shared_ptr<MusicShopModel> _model;
    Zarodor::AutoCancellationTokenSource _previewCanceller{*this};
};

} // namespace Zav
