#pragma once
#include "client/Namespace.h"
#include "engine/app/Walkthrough.h"
#include "engine/ui/inspect/ScreenAudit.h"

#include <set>

namespace Zav {

/// The `look` step: audits the screen and photographs it.
class Looks : public Retained {
  public:
    /// Without a folder nothing is written. `taken` counts the looks before a restart.
    Looks(std::filesystem::path folder, int taken);

    /// Problems are logged as errors, so the journey fails, but continues to its other pictures.
    Task<> TakeAsync(std::shared_ptr<Walkthrough> walkthrough, Walkthrough::Step step);

    /// Audits what the previous steps have led to, without a picture. Reports each problem once, and does nothing
    /// during a song.
    Task<> AuditAsync(std::shared_ptr<Walkthrough> walkthrough, std::string where);

    /// Puts the folder's pictures side by side, nine to a sheet, in "FOLDER.N.png".
    static void WriteContactSheets(const std::filesystem::path& folder);

  private:
    /// Reports what is new since the last audit. Returns all problems.
    std::vector<std::string> Audit(const std::string& where, bool isTolerated);

    std::filesystem::path _folder;
    int _taken;
    ScreenAudit _audit;
    std::set<std::string> _known; ///< the reported and the tolerated problems
};

} // namespace Zav
