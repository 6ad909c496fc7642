#pragma once
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"

namespace Zav {

class EpisodeCharacterSelectCell;
extern template class UnitLive2DSelectSceneBase<EpisodeCharacterSelectCell>;

/// The characters of a unit, each with a button to their stories.
class EpisodeCharacterSelectPresenter : public UnitLive2DSelectSceneBase<EpisodeCharacterSelectCell> {
  public:
    using UnitLive2DSelectSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Context> context) override;

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Story); }
    Task<> SetCharacterInformationViewAsync(EpisodeCharacterSelectCell& infoView, CharacterMaster::Row master) override;
};

} // namespace Zav
