/*
 * Puts the images of a mission group over the regular ones of the mission view, and later puts the
 * regular ones back. The type of a row is the index into both image lists. OverwriteImagesAsync
 * loads the files one after another and notes the color of an image before replacing it;
 * ResetOverwriteImages stops that load and restores sprites and colors.
 */
#include "client/scenes/missions/MissionTopViewUIOverwriter.h"

#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::MissionTopViewUIOverwriter)

namespace Zav {

using Type = MissionUIImageOverwriteType;

MissionTopViewUIOverwriter::Rows MissionTopViewUIOverwriter::GetRows(int groupId) {
    return MissionUIImageOverwriteMaster::Where([groupId](auto& row) { return row->GroupId == groupId; }).ToList();
}

Ptr<Image> MissionTopViewUIOverwriter::Slot(Type type) const {
    return size_t(type) < _overwriteImages.size() ? _overwriteImages[size_t(type)] : nullptr;
}

Ptr<Image> MissionTopViewUIOverwriter::TabRightImage(size_t index) const {
    return index < _tabRightImages.size() ? _tabRightImages[index] : nullptr;
}

Task<> MissionTopViewUIOverwriter::OverwriteImagesAsync(Rows masters) {
    const CancellationToken token = _canceller.Token();
    for (const auto& row : masters) {
        const Type type = row->ResourceType;
        const Ptr<Image> image = Slot(type);
        if (!image)
            continue;
        std::vector<Ptr<Image>> targets{image};
        // The comparison is the index: TabEdgePassive gives 0, TabEdgeActive gives 1.
        if (type == Type::TabEdgePassive || type == Type::TabEdgeActive)
            targets.push_back(TabRightImage(type == Type::TabEdgeActive));
        if (type == Type::TabCenterActive)
            targets.push_back(_tabCenterImage);
        for (const Ptr<Image>& target : targets)
            if (target) {
                // An existing entry is kept, so a second overwrite without a reset between does
                // not record the color of an already replaced image.
                _originalColors.try_emplace(target.Get(), target->Color());
                co_await OverwriteImageAsync(*target, Format(OverwriteResourcePath, row->OverwriteFileName), token);
                token.ThrowIfCanceled();
            }
        if (type == Type::ListBackground) {
            image->gameObject().SetActive(true);
            // The native size is that of the sprite, so this has to follow the load above.
            image->SetNativeSize();
        }
    }
}

void MissionTopViewUIOverwriter::Restore(const Ptr<Image>& image, Type type) const {
    if (!image)
        return;
    image->SetSprite(size_t(type) < _originalImages.size() ? _originalImages[size_t(type)] : nullptr);
    if (const auto color = _originalColors.find(image.Get()); color != _originalColors.end())
        image->SetColor(color->second);
}

void MissionTopViewUIOverwriter::ResetOverwriteImages() {
    // Comes first, so that a load still under way does not cover a restored image.
    _canceller.Cancel();
    for (size_t type = 0; type < _originalImages.size(); ++type)
        Restore(Slot(Type(type)), Type(type));
    if (const auto background = Slot(Type::ListBackground))
        background->gameObject().SetActive(false);
    // A row without a slot is skipped when overwriting, together with its extra tab image, so the
    // same test applies here.
    if (Slot(Type::TabEdgePassive))
        Restore(TabRightImage(0), Type::TabEdgePassive);
    if (Slot(Type::TabEdgeActive))
        Restore(TabRightImage(1), Type::TabEdgeActive);
    if (Slot(Type::TabCenterActive))
        Restore(_tabCenterImage, Type::TabCenterActive);
}

} // namespace Zav
