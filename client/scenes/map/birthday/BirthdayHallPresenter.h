#pragma once
#include "client/ui/characters/CharacterSceneBase.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/outgame/Birthday.h"

namespace Zav {

class MapBirthdayHallObjectHolder;

/// The hall in which players congratulate a character with flower stands.
class BirthdayHallPresenter : public CharacterSceneBase {
  public:
    /// Null if the asset bundles contain no hall for the character.
    Task<Ptr<MapBirthdayHallObjectHolder>> LoadBackgroundAndGetHolderAsync();

    FIELDS(_mapTrans)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::None; }
    Task<> InitializeInternalAsync() override;

  private:
    void BindButtons(const BirthdayHallInfo& info);
    Task<> ShowPublicFlowerAsync();
    Task<> ShowPrivateFlowerAsync(std::shared_ptr<PrivateBirthdayFlowerProfile> flower);
    Task<std::shared_ptr<Texture>> CaptureHallAsync();
    Task<> ShowTowerAsync();

    Ptr<RectTransform> _mapTrans;
    MapBirthdayHallMaster::Row _master;
    Ptr<MapBirthdayHallObjectHolder> _objectHolder;
};

} // namespace Zav
