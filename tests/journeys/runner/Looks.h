#pragma once
#include "client/Namespace.h"
#include "engine/app/Walkthrough.h"
#include "engine/ui/inspect/ScreenAudit.h"

#include <set>

namespace Zav {

/// Audits the screens of a journey and photographs them.
class Looks : public Retained {
  public:
    /// Which looks are photographed. What each showed is written in any case.
    enum class Photos { All, Problems };

    /// Without a folder nothing is written. `taken` counts the looks before a restart.
    Looks(std::filesystem::path folder, int taken, Photos photos);

    /// The `look` step. Problems are logged as errors, so the journey fails, but continues to its other pictures.
    Task<> TakeAsync(std::shared_ptr<Walkthrough> walkthrough, Walkthrough::Step step);

    /// Audits what the previous steps have led to, as it is in this frame and the next; what moves is left out. Nobody
    /// needs to wait for it. Only problems that no audit has found before are reported and photographed.
    Task<> AuditAsync(std::string where);

    /// Puts the folder's pictures side by side, nine to a sheet, in "FOLDER.N.png".
    static void WriteContactSheets(const std::filesystem::path& folder);

  private:
    bool AreKnown(const std::vector<std::string>& problems) const;
    void Report(const std::vector<std::string>& problems, const std::string& where);
    /// Writes a picture, and beside it what is shown and the problems.
    void Photograph(const std::string& name, const std::vector<std::string>& problems, bool isUnfinished);

    std::filesystem::path _folder;
    int _taken;
    Photos _photos;
    ScreenAudit _audit;
    std::set<std::string> _known; ///< the reported and the tolerated problems
};

} // namespace Zav
