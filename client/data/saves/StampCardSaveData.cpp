/*
 * Stores the game day of the last skip and compares it with the current one, so the skip lapses by
 * itself.
 */
#include "client/data/saves/StampCardSaveData.h"

#include "client/data/saves/GameDay.h"

TYPE_NAME(Zav::StampCardSaveData)

namespace Zav {

bool StampCardSaveData::IsSkipStampCard() const { return _skipDate == GetGameDay(); }

void StampCardSaveData::SaveSkipDate() {
    _skipDate = GetGameDay();
    Save();
}

} // namespace Zav
