/*
 * Builds one figure from a base model and its parts in two stages. Loading fetches the models side
 * by side; applying then packs their textures into one, merges their atlases to match, and creates
 * the skeleton from the base model. Last, a custom skin starts as a copy of the default skin and
 * has attachments exchanged for those of the parts. The order of the parts list matters
 * throughout, since a later part overrides an earlier one.
 */
#include "framework/skeletal/AttachableSpineInitializer.h"

#include "engine/core/Log.h"
#include "engine/draw/TexturePacker.h"
#include "framework/skeletal/SpineExtensions.h"

namespace Zarodor::Spine {

Task<std::shared_ptr<Skeleton>>
AttachableSpineInitializer::InitializeWithPartsAsync(std::string spineName, std::string defaultSkinName,
                                                     std::vector<std::string> motionListFileNames,
                                                     std::vector<std::string> partsNames) {
    co_await WhenAll(LoadBaseModelAsync(std::move(spineName)), LoadPartsDataAsync(std::move(partsNames)));
    co_await ApplyToModelWithPartsAsync(std::move(defaultSkinName), std::move(motionListFileNames));
    co_return _skeletonCommonAnimation.Skeleton();
}

Task<> AttachableSpineInitializer::LoadPartsDataAsync(std::vector<std::string> partsNames) {
    std::vector<std::shared_ptr<PartsData>> parts;
    std::vector<Task<>> loads;
    for (const std::string& name : partsNames) {
        parts.push_back(std::make_shared<PartsData>());
        loads.push_back(parts.back()->InitializeAsync(_assetLoader, name));
    }
    // The finished parts join the member list only after this wait, so a load that throws adds
    // none of them.
    co_await WhenAll(std::move(loads));
    std::ranges::move(parts, std::back_inserter(_partsDataList));
}

Task<> AttachableSpineInitializer::ApplyToModelWithPartsAsync(std::string defaultSkinName,
                                                              std::vector<std::string> motionListFileNames) {
    std::shared_ptr<AtlasAsset> atlasAsset;
    try {
        atlasAsset = CreateMixAtlasAsset();
    } catch (const Error& error) {
        Log::Error(error.what());
        throw;
    }
    auto dataAsset = _baseModelData->CreateDataAsset(atlasAsset, _scale);
    // The animations go into the data asset before the skeleton is initialised from it, and the
    // skin comes last because it needs that skeleton.
    co_await LoadAnimationsFromFileNameAsync(dataAsset, std::move(motionListFileNames));
    _skeletonCommonAnimation.Initialize(dataAsset);
    ApplyPartsToCustomSkin(atlasAsset, defaultSkinName);
}

std::shared_ptr<AtlasAsset> AttachableSpineInitializer::CreateMixAtlasAsset() const {
    constexpr int Padding = 0, LargestSide = 2048;
    // The base model is at index 0 and the parts follow; `sources` and `rects` keep this order, so
    // one index serves all three.
    std::vector<std::shared_ptr<SpineModelData>> models{_baseModelData};
    models.insert(models.end(), _partsDataList.begin(), _partsDataList.end());
    std::vector<std::shared_ptr<Texture>> sources;
    for (const auto& model : models)
        sources.push_back(model->Texture());
    // The 1 by 1 bitmap is just a start: the texture's size is read only after packing.
    auto packed = std::make_shared<Texture>(Bitmap(1, 1), "packed", Texture::Mipmaps::No);
    const std::vector<Rect> rects = PackTextures(sources, *packed, Padding, LargestSide);

    auto result = _baseModelData->CreateAtlasAsset(_baseModelData->AtlasTextAsset(), packed);
    std::vector<AtlasRegion> merged;
    for (size_t i = 0; i < models.size(); ++i) {
        // `CreateAtlasAsset` renames the shared texture, so the atlas must be parsed before the next model.
        Atlas atlas = models[i]->CreateAtlasAsset(models[i]->AtlasTextAsset(), packed, models[i]->Name())->Parse();
        const std::pair pageSize(atlas.pages.front()->width, atlas.pages.front()->height);
        for (AtlasRegion& region : atlas.regions) {
            SpineExtensions::ShiftData(region, rects[i], packed->Size().x, packed->Size().y, pageSize);
            merged.push_back(region);
            // The base model, at index 0, replaces nothing. If it and a part both have "hair",
            // both entries stay in the list, but the base's entry takes the part's data.
            if (i > 0)
                for (AtlasRegion& other : merged)
                    if (other.name == region.name)
                        SpineExtensions::ReplaceData(other, region);
        }
    }
    if (merged.empty())
        throw Error(_baseModelData->AtlasTextAsset()->Path() + " has no pictures");
    // Braced initialisers are evaluated from left to right, so the page is read before `merged` is
    // moved from. The check above ensures that there is a first region.
    Atlas mixed{{merged.front().page}, std::move(merged)};
    mixed.FlipV();
    result->SetAtlas(std::move(mixed));
    return result;
}

void AttachableSpineInitializer::ApplyPartsToCustomSkin(const std::shared_ptr<AtlasAsset>& atlasAsset,
                                                        const std::string& defaultSkinName) {
    const auto& skeleton = _skeletonCommonAnimation.Skeleton();
    auto customSkin = std::make_shared<Skin>("CustomSkin");
    // The default skin must be copied first, because parts can only replace entries that are
    // already there.
    customSkin->Add(*skeleton->Data()->GetSkin(defaultSkinName));
    for (const auto& parts : _partsDataList)
        parts->ApplyParts(*customSkin, atlasAsset, _scale);
    skeleton->SetSkin(std::move(customSkin));
    // The slots are reset after the skin is set, so that they take their attachments from the new
    // skin.
    skeleton->ResetSlots();
}

void AttachableSpineInitializer::PartsData::ApplyParts(Skin& customSkin, std::shared_ptr<AtlasAsset> atlasAsset,
                                                       float scale) const {
    const auto partAsset = CreateDataAsset(std::move(atlasAsset), scale);
    const auto& skins = partAsset->Data()->Skins();
    if (skins.empty())
        throw Error(partAsset->File()->Path() + " has no skins to take parts from");
    for (const auto& skin : skins)
        AttachPartsToSlot(customSkin, *skin);
}

void AttachableSpineInitializer::PartsData::AttachPartsToSlot(Skin& customSkin, const Skin& parts) {
    // A part is matched by its entry name against the names of the attachments in the skin, and
    // the first match wins. The new attachment goes under the slot and name of the entry found;
    // the part's own slot is ignored.
    for (const Skin::Entry& part : parts.Entries()) {
        const auto& entries = customSkin.Entries();
        const auto replaced =
            std::ranges::find(entries, part.name, [](const Skin::Entry& entry) { return entry.attachment->name; });
        if (replaced == entries.end())
            throw Error("the figure shows no picture \"" + part.name + "\" that a part could replace");
        customSkin.Set(replaced->slot, replaced->name, part.attachment);
    }
}

} // namespace Zarodor::Spine
