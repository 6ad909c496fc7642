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

/// A 2D character: an image of the body with an image of the face on top.
class ADVViewCharacter : public ADVViewObjectBase {
  public:
    Task<> FadeAsync(FadeType fadeType, float duration) override;
    /// A looping shake returns at once and lasts until the next shake.
    Task<> ShakeAsync(float power, float duration, bool loop) override;
    /// The prefix of the image paths.
    virtual std::string ImagePrefix() const;
    /// Loads the images. An unknown character keeps the previous ones; an unknown face name throws.
    virtual Task<> InitializeAsync(ADVCharacterParam characterParam);

    /// Highlights the character and brings it to the front if it is the speaker or nobody is; dims it otherwise.
    void SetSpeackerBrightness(const std::string& characterName);

    int BodyId() const { return _bodyId; }
    const std::string& FaceName() const { return _faceName; }
    bool IsThereBody() const { return _bodyImage->Sprite() != nullptr; }
    bool IsThereFace() const { return _faceImage->Sprite() != nullptr; }

    MORE_FIELDS(ADVViewObjectBase, _bodyImage, _faceImage, optional(_partsList))

  private:
    void TintParts(Color color, float duration);

    Ptr<Image> _bodyImage, _faceImage;
    std::vector<Ptr<Image>> _partsList; ///< the images that are highlighted and dimmed
    std::string _characterName, _faceName;
    int _bodyId = 0;
    std::vector<Tween> _tints;
};

} // namespace Zarodor::ADV
