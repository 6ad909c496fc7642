/*
 * Fills a list cell from one recording, passing the song to the nested music cell and setting the
 * score and trend ranks itself.
 */
#include "client/scenes/events/rave/music/RaveMusicSelectViews.h"

#include "client/app/extensions/TextElementExtensions.h"

COMPONENT(Zav::RaveMusicSelectCell)
COMPONENT(Zav::RaveMusicSelectCarouselCell)
COMPONENT(Zav::RaveMusicSelectCarousel)
COMPONENT(Zav::RaveMusicSelectGridCell)
COMPONENT(Zav::RaveMusicSelectGridView)

namespace Zav {

void RaveMusicSelectCell::UpdateData(const RecordingPtr& model, const MusicSelectContext& context) {
    _model = model;
    _cell->UpdateData(*model->Master, context);
    SetInt(*_score, model->RecordingLive.Score);
    for (int i = 0; i < std::ssize(_trendRanks); ++i) {
        // Groups count from 1 and the vector from 0, so index 0 stands for group 1; a rank outside
        // the recording's groups is hidden.
        const bool isInTrend = std::ranges::count(model->RecordingLive.TrendGroupIds, i + 1) > 0;
        _trendRanks[size_t(i)]->gameObject().SetActive(isInTrend);
        _trendRanks[size_t(i)]->SetRank(i + 1);
    }
}

} // namespace Zav
