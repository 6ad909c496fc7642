#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Zav {

/// Animates the images of a unit in and out.
class UnitStorySelectUnitInfoAnimation : public Component {
  public:
    /// Images without a texture are hidden.
    void PlayIn(const std::vector<std::shared_ptr<Texture>>& textures);
    Task<> PlayOutAsync();

    FIELDS(_images, own(_animation), _inAnimation, _outAnimation)

  private:
    std::vector<Ptr<RawImage>> _images;
    Ptr<Animation> _animation;
    std::shared_ptr<Clip> _inAnimation, _outAnimation;
};

/// Shows a unit's name and summary, with the members for season 1 and a group image for later seasons.
class UnitStorySelectUnitInfoView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/story/parts/UnitInfo";
    using TextureLoads = std::vector<Task<std::shared_ptr<Texture>>>;

    struct UnitCharacter {
        std::vector<int> CharacterIds; ///< in display order

        FIELDS(CharacterIds)
    };

    /// A cancelled update does not change the panel.
    Task<> UpdateViewAsync(int season, int unitId, CancellationToken token);
    TextureLoads LoadCharacterTexturesAsync(int unitId) const;
    static TextureLoads LoadUnitTexturesAsync(int unitId);
    const std::vector<UnitCharacter>& UnitCharacterIds() const { return _unitCharacterIds; }

    FIELDS(_unitCharacterIds, _unitName, _unitSummary, _unitSummaryBackground, _unitSummaryBackgroundColors,
           _dividedAnimation, _unifiedAnimation)

  private:
    std::vector<UnitCharacter> _unitCharacterIds; ///< by unit id
    Ptr<Label> _unitName, _unitSummary;
    Ptr<Image> _unitSummaryBackground;
    std::vector<Color> _unitSummaryBackgroundColors; ///< by unit id
    Ptr<UnitStorySelectUnitInfoAnimation> _dividedAnimation, _unifiedAnimation;
    bool _isInitialized = false;
};

} // namespace Zav
