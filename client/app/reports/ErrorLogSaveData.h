#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The last errors of the program, which the player may add to a letter to the support.
struct ErrorLogSaveData : Zarodor::SaveData::SaveData<ErrorLogSaveData> {
    static constexpr size_t MaxEntries = 10;

    struct Entry {
        engine::DateTime Time; ///< UTC
        std::string Message;
        FIELDS(Time, Message)
    };
    std::vector<Entry> Entries; ///< the oldest first

    FIELDS(Entries)
};

} // namespace Zav
