/*
 * Sorts the errors in the log into expected ones, which are counted, and others, of which the last
 * is kept for RequireNoOther to throw. The state belongs to the whole process and is guarded by
 * one mutex. Listening begins with the first Add.
 */
#include "tests/journeys/runner/ExpectedErrors.h"

#include "client/Namespace.h"
#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <mutex>
#include <set>

namespace Zav {
namespace {

std::mutex mutex; // any thread may log
std::set<std::string> texts;
int count;
std::string unexpected;

void Listen(LogLevel level, std::string_view message) {
    if (level != LogLevel::Error)
        return;
    const std::lock_guard lock(mutex);
    // A message that contains several of the texts still counts once.
    if (std::ranges::any_of(texts, [&](const std::string& text) { return Contains(message, text); }))
        ++count;
    else
        unexpected = message;
}

} // namespace

void ExpectedErrors::Add(std::string text) {
    const std::lock_guard lock(mutex);
    texts.insert(std::move(text));
    Log::SetListener(Listen);
}

void ExpectedErrors::AddLostFiles() {
    for (const char* lostFile :
         {"MultiAssetLoader:", "could not be loaded", "there is no document", "there is no picture",
          "is left off the map", "is damaged: cannot read", "対象のファイルが見つかりません", "指定された"})
        Add(lostFile);
}

// The sum for all expected texts, not for a single one.
int ExpectedErrors::Count() {
    const std::lock_guard lock(mutex);
    return count;
}

void ExpectedErrors::RequireNoOther() {
    const std::lock_guard lock(mutex);
    if (!unexpected.empty())
        throw Error("an error was logged: " + unexpected);
}

} // namespace Zav
