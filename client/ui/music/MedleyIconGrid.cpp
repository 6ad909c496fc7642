/*
 * Fills a grid of cells from a list of songs by position, loading each jacket in the background.
 * Songs beyond the number of cells are ignored.
 */
#include "client/ui/music/MedleyIconGrid.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::MedleyIconGrid)

namespace Zav {
namespace {

/// Yields null without a song.
Task<std::shared_ptr<Texture>> LoadJacketAsync(MusicMaster::Row music, bool useOverwrite) {
    if (!music)
        co_return nullptr;
    co_return co_await TextureCache::Instance().GetOrLoadAsync(
        music->GetTexturePath(DateTimeHelper::Now(), false, useOverwrite));
}

} // namespace

void MedleyIconGrid::SetData(const std::vector<MusicMaster::Row>& musics, bool isShowNoOwnedInfo, bool useOverwrite) {
    // Hides the parent of each image, which is the whole cell, and the loop below shows the used
    // ones again. With two songs and four cells, the last two stay hidden.
    if (!_isDisplayAllCharts)
        for (const auto& image : _cellImage)
            image->transform().Parent()->gameObject().SetActive(false);
    for (size_t i = 0; i < std::min(musics.size(), _cellImage.size()); ++i) {
        const auto& music = musics[i];
        _cellImage[i]->transform().Parent()->gameObject().SetActive(true);
        _cellImage[i]->gameObject().SetActive(true);
        BindAsync(LoadJacketAsync(music, useOverwrite), *_cellImage[i]).Forget();
        // The null test has to precede the calls that dereference the song. An empty position
        // shows the other marker instead.
        _noOwndedImage[i]->SetActive(isShowNoOwnedInfo && music && IsValidTerm(*music) &&
                                     !Player::IsOwnedMusic(*music));
        _noSetMusicImage[i]->SetActive(!music);
    }
}

} // namespace Zav
