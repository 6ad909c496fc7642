#pragma once
#include "engine/ui/Image.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

namespace Zarodor::ADV {

/// A character's face inside a message window.
class ADVViewCharacterIcon : public ADVViewObjectBase {
  public:
    Task<> InitializeAsync(int characterId);

    MORE_FIELDS(ADVViewObjectBase, _image)

  private:
    Ptr<Image> _image;
};

} // namespace Zarodor::ADV
