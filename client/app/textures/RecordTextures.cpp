/*
 * Loads club thumbnails from the persistent data folder, names the flier file there, and replaces
 * a resource image when an event row has one for its type.
 */
#include "client/app/textures/RecordTextures.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace Zav {
namespace {

// Takes the path by value, since the coroutine can outlive the caller's temporary. Only an Error
// becomes null; other exceptions reach the awaiting code.
Task<std::shared_ptr<Texture>> TryLoadAsync(std::filesystem::path file) {
    try {
        co_return co_await Texture::Decode(ReadFile(file), file.filename().string());
    } catch (const Error&) {
        co_return nullptr;
    }
}

} // namespace

Task<std::shared_ptr<Texture>> LoadThumbnailAsync(const ClubDeck& deck) {
    return TryLoadAsync(Folders::PersistentData() / deck.ThumbnailFilePath());
}

std::filesystem::path FlierShareFilePath() { return Folders::PersistentData() / "flier.png"; }

Task<> OverwriteResourceImageAsync(std::span<const EventRaidResourceOverwriteMaster::Row> rows, Image& image,
                                   RaidResourceType type) {
    // The first row of this type wins; without one the image is left as it is.
    auto row = std::ranges::find(rows, type, &EventRaidResourceOverwriteMaster::ResourceType);
    return row == rows.end() ? Done()
                             : BindAsync(TextureCache::Instance().GetOrLoadAsync((*row)->GetTexturePath()), image);
}

} // namespace Zav
