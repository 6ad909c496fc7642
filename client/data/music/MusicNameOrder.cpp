/*
 * Ranks songs by lower-cased reading and publishes the result together with the table it came
 * from. Both entry points compare that table with the current one and sort again only if they
 * differ; the asynchronous one prepares the order so that NameIndex needs only a lookup.
 */
#include "client/data/music/MusicNameOrder.h"

#include "engine/core/Background.h"
#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {
namespace {

using MusicTable = std::shared_ptr<const MusicMaster::Table>;

struct Order {
    std::weak_ptr<const MusicMaster::Table> table; ///< the table that the order belongs to
    OrderedMap<int, int> indexes;
};

Order published;

// The weak pointer does not keep an old table alive. Once that table is gone, lock() gives null,
// which differs from a loaded table.
bool IsUpToDate(const MusicTable& table) { return published.table.lock() == table; }

Order Sort(const MusicTable& table) {
    std::vector<std::pair<std::string, int>> songs;
    for (auto& [id, music] : *table)
        songs.emplace_back(ToLower(music->ReadName.empty() ? music->Name : music->ReadName), id);
    // Songs with equal names keep their table order.
    std::ranges::stable_sort(songs, {}, &std::pair<std::string, int>::first);
    Order order{table, {}};
    // The right side is evaluated before the new entry is inserted, so the first song gets 0.
    for (auto& [name, id] : songs)
        order.indexes[id] = int(order.indexes.size());
    return order;
}

} // namespace

Task<> MusicNameOrder::SortAndAssignStaticAsync() {
    // The worker keeps this table, because the tables may be cleared while it sorts.
    MusicTable table = co_await Background::Run("the table of songs", [] { return MusicMaster::GetDictionary(); });
    if (!IsUpToDate(table))
        published = co_await Background::Run("the order of songs", [table] { return Sort(table); });
}

int MusicNameOrder::NameIndex(int musicId) {
    if (auto table = MusicMaster::GetDictionary(); !IsUpToDate(table))
        published = Sort(table);
    return Zarodor::Extensions::GetOrDefault(published.indexes, musicId);
}

} // namespace Zav
