/*
 * Keeps one record per login: Instance loads it through Load when needed, and DeleteCache drops it
 * so that the next access loads again.
 */
#include "client/data/music/MovieModeSaveData.h"

#include "client/data/account/PerLogin.h"

TYPE_NAME(Zav::MovieModeSaveData)

namespace Zav {
namespace {
PerLogin<MovieModeSaveData> instance{&MovieModeSaveData::Load};
}

MovieModeSaveData& MovieModeSaveData::Instance() { return *instance; }
void MovieModeSaveData::DeleteCache() { instance.Reset(); }

} // namespace Zav
