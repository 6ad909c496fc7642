#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/account/PerLogin.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

class RemasterGachaPickupSelectCardListView;

/// Lists the cards that can be chosen as featured cards of a remaster gacha.
class RemasterGachaSelectBonusMemberViewPresenter : public StandardSceneBase,
                                                    public ZavPopupContentBase::ProhibitMoveSceneFromPopup {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(GachaMaster::Row gachaMaster);

    MORE_FIELDS(StandardSceneBase, _listView, _backgroundMode)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_gachatop"); }
    BackgroundModule::Mode BackgroundMode() const override { return _backgroundMode; }

  private:
    Ptr<RemasterGachaPickupSelectCardListView> _listView;
    BackgroundModule::Mode _backgroundMode = BackgroundModule::Mode::Basic;

    static inline PerLogin<float> _savedScrollPosition; ///< restored when the player returns from the details of a card
};

} // namespace Zav
