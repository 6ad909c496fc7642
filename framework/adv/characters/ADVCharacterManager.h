#pragma once
#include "framework/adv/characters/ADVViewCharacter.h"

#include <string>
#include <vector>

namespace Zarodor::ADV {

/// Creates 2D characters and highlights the speaker.
class ADVCharacterManager : public Component {
  public:
    using Characters = std::vector<Ptr<ADVViewCharacter>>;

    Ptr<ADVViewCharacter> Create() { return Copy(*_characterImage, &transform()); }
    /// -1 for a name that the character table lacks.
    static int GetCharacterId(const std::string& characterName);
    Task<> SetCharacterParameterAsync(Ptr<ADVViewCharacter> view, ADVCharacterParam param) {
        return view->InitializeAsync(std::move(param));
    }

    void SetSpeakerBrightness(const Characters& characters, const std::string& speakerName);
    /// Highlights all characters.
    void ResetSpeakerBrightness(const Characters& characters) { SetSpeakerBrightness(characters, ""); }

    FIELDS(copied(_characterImage))

  private:
    Ptr<ADVViewCharacter> _characterImage;
};

} // namespace Zarodor::ADV
