#pragma once
#include "client/ui/characters/CharacterSceneBase.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The profile of a character, which is one picture.
class CharacterProfilePresenter : public CharacterSceneBase {
  public:
    /// For a caller whose screen must not be left by the menu. Until the next screen.
    void DisableHeaders();

    MORE_FIELDS(CharacterSceneBase, _background)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    Task<> InitializeInternalAsync() override;

  private:
    Ptr<RawImage> _background;
};

} // namespace Zav
