#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"

namespace Shared {
struct GradeMusicListMaster;
}

namespace Zav {

class ChartModel;

/// The jackets of the songs of a medley, a set list or a grade, in a row.
class MedleyJacketsView : public Component {
  public:
    // Jackets beyond the songs stay as they are.
    void SetData(const std::vector<int>& musicIds);
    /// With `useOverwrite`, songs wear the jackets that they have for some time.
    void SetData(const std::vector<std::shared_ptr<ChartModel>>& charts, bool useOverwrite = false);

    /// Secret songs are given away up to the index `unlockedCount`.
    void SetData(const GradeMusicListMaster& gradeMaster, int unlockedCount);

    FIELDS(many(4, _jackets))

  private:
    void Show(size_t index, std::string path);

    std::vector<Ptr<RawImage>> _jackets;
};

} // namespace Zav
