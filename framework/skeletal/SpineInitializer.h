#pragma once
#include "engine/model/Figure.h"
#include "framework/assetmanagement/loaders/IAssetLoader.h"
#include "framework/skeletal/UpdatableAtlasAsset.h"

namespace Zarodor::Spine {

/// Loads a model and shows it on a component. Made by `std::make_shared` and used once.
///
/// A model consists of a skeleton (NAME.json or NAME.skel.bytes), an atlas (NAME.atlas) and the atlas's texture. Extra
/// motions come from lists: LIST.motions.txt holds comma-separated names, and Animations/MOTION.motion.txt holds one or
/// more motions as the members of a JSON object, without its braces.
class SpineInitializer : public Retained {
  public:
    static constexpr std::string_view JsonFileExt = ".skel.bytes", RawJsonFileExt = ".json", AtlasFileExt = ".atlas",
                                      AnimationFileExt = ".motion.txt", AnimationListFileExt = ".motions.txt";

    SpineInitializer(std::shared_ptr<AssetManagement::IAssetLoader> assetLoader, Ptr<Figure> component,
                     std::string defaultSkinName, float scale);

    /// Done when the component shows the model.
    Task<> InitializeAsync(std::string spineName, std::vector<std::string> motionListFileNames);

    /// Parsed motions are cached by name for all models, until this call.
    static void ClearAnimationCache();
    /// Each model's files stay cached until this call.
    static void ClearModelDataCache();

  protected:
    /// The first lines of an atlas.
    struct AtlasTextureInfo {
        AtlasTextureInfo() = default;
        explicit AtlasTextureInfo(const TextAsset& atlas);

        std::string FileName;
        int Width = 0; ///< 0 when the atlas ends before it
    };

    /// The loaded files of one model.
    class SpineModelData : public Retained {
      public:
        Task<> InitializeAsync(std::shared_ptr<AssetManagement::IAssetLoader> assetLoader, std::string name);

        const std::string& Name() const { return _name; }
        const std::shared_ptr<TextAsset>& AtlasTextAsset() const { return _atlasTextAsset; }
        const SpineInitializer::AtlasTextureInfo& AtlasTextureInfo() const { return _atlasTextureInfo; }
        const std::shared_ptr<engine::Texture>& Texture() const { return _texture; }

        /// Names the texture after the material, which is how an atlas finds the material for its page.
        std::shared_ptr<UpdatableAtlasAsset> CreateAtlasAsset(std::shared_ptr<TextAsset> atlasFile,
                                                              std::shared_ptr<engine::Texture> texture) {
            return CreateAtlasAsset(std::move(atlasFile), std::move(texture), _atlasTextureInfo.FileName);
        }
        std::shared_ptr<UpdatableAtlasAsset> CreateAtlasAsset(std::shared_ptr<TextAsset> atlasFile,
                                                              std::shared_ptr<engine::Texture> texture,
                                                              const std::string& materialName);
        std::shared_ptr<SkeletonAsset> CreateDataAsset(std::shared_ptr<AtlasAsset> atlasAsset, float scale) const;

      private:
        Task<> LoadJsonAsync(std::shared_ptr<AssetManagement::IAssetLoader> assetLoader, std::string name);
        Task<> LoadTextureAsync(std::shared_ptr<AssetManagement::IAssetLoader> assetLoader, std::string name);

        std::string _name;
        std::shared_ptr<TextAsset> _jsonText;
        std::shared_ptr<TextAsset> _atlasTextAsset;
        SpineInitializer::AtlasTextureInfo _atlasTextureInfo;
        std::shared_ptr<engine::Texture> _texture;
    };

    /// The component that shows the model, with a skeleton that may be modified for it.
    class SkeletonCommonAnimation {
      public:
        SkeletonCommonAnimation(Ptr<Figure> component, std::string skinName);

        void Initialize(std::shared_ptr<SkeletonAsset> dataAsset);
        /// Separate from the component's own skeleton.
        const std::shared_ptr<engine::Skeleton>& Skeleton() const { return _skeleton; }

      private:
        Ptr<Figure> _component;
        std::shared_ptr<engine::Skeleton> _skeleton;
    };

    Task<> LoadBaseModelAsync(std::string spineName) {
        return _baseModelData->InitializeAsync(_assetLoader, std::move(spineName));
    }
    Task<> LoadAnimationsFromFileNameAsync(std::shared_ptr<SkeletonAsset> dataAsset,
                                           std::vector<std::string> motionListFileNames);

    std::shared_ptr<SpineModelData> _baseModelData = std::make_shared<SpineModelData>();
    std::shared_ptr<AssetManagement::IAssetLoader> _assetLoader;
    float _scale;
    SkeletonCommonAnimation _skeletonCommonAnimation;

  private:
    Task<> LoadAnimationsFromAnimationNameAsync(std::shared_ptr<SkeletonAsset> dataAsset,
                                                std::vector<std::string> animationNames);
};

} // namespace Zarodor::Spine
