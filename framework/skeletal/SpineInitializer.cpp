/*
 * Loads a model's files, builds an atlas and a skeleton asset from them, adds extra motions and
 * hands the result to the figure. InitializeAsync sets the order: the files come first, because
 * the assets are built from them, and the motions join the skeleton data before the figure shows
 * it. Parsed motions and loaded files also go into two caches per application, which keep them
 * beyond the initializer until they are cleared. A missing model file throws, while a missing
 * motion file is logged and skipped.
 */
#include "framework/skeletal/SpineInitializer.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/model/SkeletonReader.h"

#include <charconv>
#include <filesystem>
#include <unordered_map>

namespace Zarodor::Spine {
namespace {

using Loader = std::shared_ptr<AssetManagement::IAssetLoader>;

/// The figure's shader, unless a scene sets another.
constexpr std::string_view StandardShader = "Sprite";

// Keyed by the name a motion has inside its file, not by the file's name.
PerApplication<std::unordered_map<std::string, std::shared_ptr<const Motion>>> animationCache;
/// The files of all loaded models.
PerApplication<std::vector<std::shared_ptr<const Retained>>> modelDataCache;

/// Null when there is no such file.
Task<std::shared_ptr<TextAsset>> LoadTextAsync(Loader loader, std::string name) {
    auto text = co_await loader->LoadAsync<std::string>(name);
    if (!text)
        co_return nullptr;
    auto asset = std::make_shared<TextAsset>(*text);
    // Lets later errors name the file, as those of AtlasTextureInfo do.
    asset->SetPath(name);
    co_return asset;
}

/// Returns an empty text for a missing motion, so that the figure can still play the others.
Task<std::string> LoadMotionTextAsync(Loader loader, std::string name) {
    auto text = co_await LoadTextAsync(loader, name);
    if (!text)
        Log::Error(name + " is missing");
    co_return text ? text->Text() : "";
}

} // namespace

SpineInitializer::SpineInitializer(Loader assetLoader, Ptr<Figure> component, std::string defaultSkinName, float scale)
    : _assetLoader(std::move(assetLoader)), _scale(scale),
      _skeletonCommonAnimation(component, std::move(defaultSkinName)) {}

Task<> SpineInitializer::InitializeAsync(std::string spineName, std::vector<std::string> motionListFileNames) {
    co_await LoadBaseModelAsync(spineName);
    auto atlasAsset = _baseModelData->CreateAtlasAsset(_baseModelData->AtlasTextAsset(), _baseModelData->Texture());
    auto dataAsset = _baseModelData->CreateDataAsset(atlasAsset, _scale);
    co_await LoadAnimationsFromFileNameAsync(dataAsset, std::move(motionListFileNames));
    try {
        _skeletonCommonAnimation.Initialize(dataAsset);
    } catch (const DestroyedError&) { // the player has left the screen
        throw;
    } catch (...) {
        Log::Error("cannot build the skeletal model " + spineName);
        throw;
    }
}

Task<> SpineInitializer::LoadAnimationsFromFileNameAsync(std::shared_ptr<SkeletonAsset> dataAsset,
                                                         std::vector<std::string> motionListFileNames) {
    std::vector<std::string> names;
    for (const std::string& list : motionListFileNames) {
        // Lists load one after another, so the names keep their order: "a,b" and then "c" give a,
        // b, c.
        const std::string text = co_await LoadMotionTextAsync(_assetLoader, list + std::string(AnimationListFileExt));
        std::ranges::move(Split(text, ","), std::back_inserter(names));
    }
    if (!names.empty())
        co_await LoadAnimationsFromAnimationNameAsync(std::move(dataAsset), std::move(names));
}

Task<> SpineInitializer::LoadAnimationsFromAnimationNameAsync(std::shared_ptr<SkeletonAsset> dataAsset,
                                                              std::vector<std::string> animationNames) {
    std::shared_ptr<SkeletonData> skeletonData;
    try {
        // An Error here ends only the loading of motions; InitializeAsync still goes on to
        // Initialize.
        skeletonData = dataAsset->Data();
    } catch (const Error& error) {
        Log::Error(error.what());
        Log::Error("Load animations failed: null SkeletonData");
        co_return;
    }

    std::vector<std::pair<std::string, std::string>> files; // by their names
    for (const std::string& name : animationNames) {
        if (auto found = animationCache->find(name); found != animationCache->end()) {
            skeletonData->AddMotion(found->second);
            continue;
        }
        const std::string file = std::string("Animations/").append(name).append(AnimationFileExt);
        files.emplace_back(file, co_await LoadMotionTextAsync(_assetLoader, file));
    }
    for (const auto& [file, text] : files) {
        // The braces complete the JSON object. A missing file has an empty text, which becomes
        // "{}" and adds no motion.
        const std::string members = "{" + text + "}";
        JsonReader reader(members);
        // Declared outside the try block, so that the error can tell which motion was being read.
        std::string name;
        try {
            for (reader.BeginObject(); reader.NextMember(name);) {
                // Each motion is cached as soon as it is parsed, so those before a faulty one stay
                // cached.
                skeletonData->AddMotion(ReadMotion(reader, name));
                (*animationCache)[name] = skeletonData->FindMotion(name)->motion;
            }
        } catch (const Error& error) {
            throw Error("Error reading animation: " + name + " (" + file + " " + error.what() + ")");
        }
    }
}

void SpineInitializer::ClearAnimationCache() { animationCache->clear(); }
void SpineInitializer::ClearModelDataCache() { modelDataCache->clear(); }

SpineInitializer::AtlasTextureInfo::AtlasTextureInfo(const TextAsset& atlas) {
    const std::vector<std::string> lines = Split(atlas.Text(), "\n");
    if (lines.size() < 2)
        throw Error(atlas.Path() + " names no picture");
    FileName = lines[1];
    if (lines.size() < 3)
        return;
    const size_t colon = lines[2].find(':');
    if (colon == std::string::npos)
        throw Error(atlas.Path() + " at line 3: expected the size of the picture");
    const std::string digits = Trim(lines[2].substr(colon + 1));
    // Parsing stops at the comma, so "size: 1024,512" gives 1024. Text that does not start with a
    // number leaves Width at 0.
    std::from_chars(digits.data(), digits.data() + digits.size(), Width);
}

Task<> SpineInitializer::SpineModelData::InitializeAsync(Loader assetLoader, std::string name) {
    // Needs a shared owner, because of shared_from_this. Added before the loads, so the entry
    // stays even if one of them fails.
    modelDataCache->push_back(shared_from_this());
    _name = name;
    // The two loads can overlap because they write different members.
    co_await WhenAll(LoadJsonAsync(assetLoader, name), LoadTextureAsync(assetLoader, name));
}

Task<> SpineInitializer::SpineModelData::LoadJsonAsync(Loader assetLoader, std::string name) {
    // The .json file is preferred; the .skel.bytes file is tried only when it is absent. Either
    // ends up in _jsonText.
    _jsonText = co_await LoadTextAsync(assetLoader, name + std::string(RawJsonFileExt));
    if (!_jsonText)
        _jsonText = co_await LoadTextAsync(assetLoader, name + std::string(JsonFileExt));
    if (!_jsonText)
        throw Error(name + std::string(RawJsonFileExt) + " is missing");
}

Task<> SpineInitializer::SpineModelData::LoadTextureAsync(Loader assetLoader, std::string name) {
    _atlasTextAsset = co_await LoadTextAsync(assetLoader, name + std::string(AtlasFileExt));
    if (!_atlasTextAsset)
        throw Error(name + std::string(AtlasFileExt) + " is missing");
    // Parsed before the texture is requested, since the atlas is what names its file.
    _atlasTextureInfo = SpineInitializer::AtlasTextureInfo(*_atlasTextAsset);
    _texture = co_await assetLoader->LoadAsync<engine::Texture>(_atlasTextureInfo.FileName);
    if (!_texture)
        throw Error(_atlasTextureInfo.FileName + " is missing, the picture of " + name);
}

std::shared_ptr<UpdatableAtlasAsset> SpineInitializer::SpineModelData::CreateAtlasAsset(
    std::shared_ptr<TextAsset> atlasFile, std::shared_ptr<engine::Texture> texture, const std::string& materialName) {
    // Done before the texture is moved away. The stem drops folder and extension: "ui/hero.png"
    // becomes "hero".
    texture->SetName(std::filesystem::path(materialName).stem());
    auto material = std::make_shared<Material>(StandardShader);
    material->SetMainTexture(std::move(texture));
    return std::make_shared<UpdatableAtlasAsset>(std::move(atlasFile), std::vector{material});
}

std::shared_ptr<SkeletonAsset> SpineInitializer::SpineModelData::CreateDataAsset(std::shared_ptr<AtlasAsset> atlasAsset,
                                                                                 float scale) const {
    return std::make_shared<SkeletonAsset>(std::move(atlasAsset), _jsonText, scale);
}

SpineInitializer::SkeletonCommonAnimation::SkeletonCommonAnimation(Ptr<Figure> component, std::string skinName)
    : _component(component), _skeleton(component->GetSkeleton()) {
    // Set here, so that it is in place before Initialize shows the model.
    _component->SetFirstSkin(std::move(skinName));
}

void SpineInitializer::SkeletonCommonAnimation::Initialize(std::shared_ptr<SkeletonAsset> dataAsset) {
    _component->Show(dataAsset);
    // Replaces the pointer taken in the constructor, which was the component's skeleton at that
    // time.
    _skeleton = std::make_shared<engine::Skeleton>(dataAsset->Data());
}

} // namespace Zarodor::Spine
