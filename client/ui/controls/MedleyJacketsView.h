#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"

namespace Shared {
struct GradeMusicListMaster;
}

namespace Zav {

class ChartModel;

/// The jackets of the songs of a medley, set list or grade, in a row.
class MedleyJacketsView : public Component {
  public:
    // Surplus jackets are not changed.
    void SetData(const std::vector<int>& musicIds);
    /// With `useOverwrite`, temporary jackets of songs are used.
    void SetData(const std::vector<std::shared_ptr<ChartModel>>& charts, bool useOverwrite = false);

    /// Secret songs are revealed up to the index `unlockedCount`.
    void SetData(const GradeMusicListMaster& gradeMaster, int unlockedCount);

    FIELDS(many(4, _jackets))

  private:
    void Show(size_t index, std::string path);

    std::vector<Ptr<RawImage>> _jackets;
};

} // namespace Zav
