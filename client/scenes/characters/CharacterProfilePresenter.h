#pragma once
#include "client/ui/characters/CharacterSceneBase.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// The profile of a character, shown as a single image.
class CharacterProfilePresenter : public CharacterSceneBase {
  public:
    /// Disables the menus until the next screen, for callers whose screen must not be left.
    void DisableHeaders();

    MORE_FIELDS(CharacterSceneBase, _background)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Unit); }
    Task<> InitializeInternalAsync() override;

  private:
    Ptr<RawImage> _background;
};

} // namespace Zav
