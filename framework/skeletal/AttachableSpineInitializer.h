#pragma once
#include "framework/skeletal/SpineInitializer.h"

namespace Zarodor::Spine {

/// Assembles a figure from a base model and parts of other models, such as hair and clothes. A part is a model whose
/// skins replace the images of the same names. Each model's texture must be named after it.
class AttachableSpineInitializer final : public SpineInitializer {
  public:
    using SpineInitializer::SpineInitializer;

    /// Returns the skeleton that wears the parts; the component shows the model in its own skin.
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
    /// Merges all textures and atlases; of several images with one name the last wins.
    std::shared_ptr<AtlasAsset> CreateMixAtlasAsset() const;
    void ApplyPartsToCustomSkin(const std::shared_ptr<AtlasAsset>& atlasAsset, const std::string& defaultSkinName);

    std::vector<std::shared_ptr<PartsData>> _partsDataList; ///< those of earlier calls too
};

} // namespace Zarodor::Spine
