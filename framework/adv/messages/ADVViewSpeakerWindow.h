#pragma once
#include "engine/core/GameObject.h"
#include "engine/ui/Label.h"
#include "framework/Namespace.h"

#include <string>

namespace Zarodor::ADV {

/// The name plate of a message window.
class ADVViewSpeakerWindow : public Component {
  public:
    /// An empty name hides the plate.
    virtual void UpdateSpeaker(const std::string& speakerName, int /*characterId*/) {
        _nameText->SetText(speakerName);
        gameObject().SetActive(!speakerName.empty());
    }
    virtual void Clear() { _nameText->SetText(""); }

    FIELDS(_nameText)

  protected:
    Ptr<Label> _nameText;
};

} // namespace Zarodor::ADV
