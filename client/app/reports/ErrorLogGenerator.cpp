#include "client/app/reports/ErrorLogGenerator.h"

#include "client/app/reports/ErrorLogSaveData.h"
#include "engine/core/Background.h"
#include "engine/core/Log.h"

using namespace Zav;

TYPE_NAME(ErrorLogSaveData)

namespace Zav {
namespace {

void Keep(ErrorLogSaveData::Entry entry) {
    static bool isSaving = false; // an error while saving must not cause another save
    if (std::exchange(isSaving, true))
        return;
    try {
        auto log = ErrorLogSaveData::Load();
        log.Entries.push_back(std::move(entry));
        if (log.Entries.size() > log.MaxEntries)
            log.Entries.erase(log.Entries.begin(), log.Entries.end() - ptrdiff_t(log.MaxEntries));
        log.Save();
    } catch (const Error&) {
        ErrorLogSaveData::Delete(); // a damaged record would block all later entries
    }
    isSaving = false;
}

} // namespace

void ErrorLogGenerator::StartErrorLogging() {
    Log::SetListener([](LogLevel level, std::string_view message) { // may be called on any thread
        if (level == LogLevel::Error)
            Background::Deliver(
                [entry = ErrorLogSaveData::Entry{DateTime::UtcNow(), std::string(message)}] { Keep(entry); });
    });
}

} // namespace Zav
