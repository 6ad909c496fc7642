#pragma once
#include "client/scenes/musicselect/MusicFolderModel.h"
#include "client/scenes/musicselect/SongListViews.h"

// The views for lists of charts.
namespace Zav {

/// Whether two models represent the same chart. Placeholders have no chart id and are compared by song.
inline bool IsSameEntry(const ChartPtr& a, const ChartPtr& b) {
    return a && b && a->Master->Id == b->Master->Id && a->Master->MusicPrimaryKey == b->Master->MusicPrimaryKey;
}

using IMusicSelectView = ISongListView<ChartPtr>;

class MusicSelectCarouselCell : public SongCarouselCell<MusicSelectCell> {};
class MusicSelectCarousel : public SongCarousel<MusicSelectCell> {};
class MusicSelectGridCell : public SongGridCell<MusicSelectCell> {};
class MusicSelectGridView : public SongGridView<MusicSelectGridCell> {};

} // namespace Zav
