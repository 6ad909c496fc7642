#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

class MusicShopListView;
class MusicShopModel;

/// The screen for buying songs, for wishing for them and for giving them to others. It is opened for a user: in their
/// own shop players buy songs, and in another user's shop they choose gifts.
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
    /// Call after giving a song, and after buying one for oneself in another user's shop.
    Task<> ReloadAsync();

    Ptr<MusicShopListView> _list;

    int64_t _userId = 0;
    std::shared_ptr<MusicShopModel> _model;
    Zarodor::AutoCancellationTokenSource _previewCanceller{*this};
    int _previewDecision = -1; ///< the player's `Decisions` when the last preview had begun
};

} // namespace Zav
