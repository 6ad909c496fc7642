#pragma once
#include "framework/skeletal/SpineInitializer.h"

namespace Zarodor::Spine {

/// Puts a figure together from a base model and parts of other models, such as hair and clothes. A part is a model
/// whose skins hold what shall take the place of the pictures with the same names. The picture of each model must have
/// its name.
class AttachableSpineInitializer final : public SpineInitializer {
  public:
    using SpineInitializer::SpineInitializer;

    /// Gives the skeleton that wears the parts; the component shows the model in its own skin.
    Task<std::shared_ptr<Skeleton>> InitializeWithPartsAsync(std::string spineName, std::string defaultSkinName,
                                                             std::vector<std::string> motionListFileNames,
                                                             std::vector<std::string> partsNames);

  private:
    class PartsData : public SpineModelData {
      public:
        void ApplyParts(Skin& customSkin, std::shared_ptr<AtlasAsset> atlasAsset, float scale) const;

      private:
        static void AttachPartsToSlot(Skin& customSkin, const Skin& parts);
    };

    Task<> LoadPartsDataAsync(std::vector<std::string> partsNames);
    Task<> ApplyToModelWithPartsAsync(std::string defaultSkinName, std::vector<std::string> motionListFileNames);
    /// All pictures in one texture, and all atlases in one, in which the last picture of a name stands for all of them.
    std::shared_ptr<AtlasAsset> CreateMixAtlasAsset() const;
    void ApplyPartsToCustomSkin(const std::shared_ptr<AtlasAsset>& atlasAsset, const std::string& defaultSkinName);

    std::vector<std::shared_ptr<PartsData>> _partsDataList; ///< those of earlier calls too
};

} // namespace Zarodor::Spine
