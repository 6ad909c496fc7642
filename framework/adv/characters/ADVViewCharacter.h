#pragma once
#include "engine/ui/Image.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

#include <string>
#include <vector>

namespace Zarodor::ADV {

struct ADVCharacterParam {
    std::string characterName;
    int bodyId = 1;
    std::string faceName;
};

/// A flat character: a body picture with a face picture on it.
class ADVViewCharacter : public ADVViewObjectBase {
  public:
    Task<> FadeAsync(FadeType fadeType, float duration) override;
    /// A looping shake returns at once and lasts until the next shake.
    Task<> ShakeAsync(float power, float duration, bool loop) override;
    /// What the paths of the pictures begin with.
    virtual std::string ImagePrefix() const;
    /// Loads the pictures. An unknown character keeps the old ones; an unknown face name throws.
    virtual Task<> InitializeAsync(ADVCharacterParam characterParam);

    /// Lights the character and brings it to the front if it is the speaker or nobody is; dims it otherwise.
    void SetSpeackerBrightness(const std::string& characterName);

    int BodyId() const { return _bodyId; }
    const std::string& FaceName() const { return _faceName; }
    bool IsThereBody() const { return _bodyImage->Sprite() != nullptr; }
    bool IsThereFace() const { return _faceImage->Sprite() != nullptr; }

    MORE_FIELDS(ADVViewObjectBase, _bodyImage, _faceImage, optional(_partsList))

  private:
    void TintParts(Color color, float duration);

    Ptr<Image> _bodyImage, _faceImage;
    std::vector<Ptr<Image>> _partsList; ///< the images that are lit and dimmed
    std::string _characterName, _faceName;
    int _bodyId = 0;
    std::vector<Tween> _tints;
};

} // namespace Zarodor::ADV
