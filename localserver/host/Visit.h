#pragma once
#include "localserver/game/Clock.h"

#include <filesystem>
#include <string>

namespace LocalServer {

// Another day is played on a copy of the account, because its own clock must not go back: what it has earned would be
// settled too early, or begin anew.

/// Changes the program's home from the account's to that of the visits to a day, which is below it. That begins as a
/// copy of all that the account's game and server had stored at one moment. Both may run meanwhile. A visit without an
/// account begins anew, because there may be one to copy now.
void OpenVisit(const std::string& day);

/// The time of a visit, which stands still while nobody plays. A server whose home is no visit has none.
class VisitTime {
  public:
    explicit VisitTime(const std::filesystem::path& serverHome);

    explicit operator bool() const { return !_file.empty(); }
    /// Goes on where the last visit ended, if that is later.
    void Restore(Clock& clock) const;
    void Save(const Clock& clock) const;

  private:
    std::filesystem::path _file;
};

} // namespace LocalServer
