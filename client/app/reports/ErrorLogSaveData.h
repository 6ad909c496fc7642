#pragma once
#include "client/Namespace.h"
#include "engine/core/DateTime.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// The most recent errors, which the player may attach to a support mail.
struct ErrorLogSaveData : Zarodor::SaveData::SaveData<ErrorLogSaveData> {
    static constexpr size_t MaxEntries = 10;

    struct Entry {
        engine::DateTime Time; ///< UTC
        std::string Message;
        FIELDS(Time, Message)
    };
    std::vector<Entry> Entries; ///< oldest first

    FIELDS(Entries)
};

} // namespace Zav
