#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"

namespace Shared {
struct GradeMusicListMaster;
}

namespace Zav {

class ChartModel;

/// The jackets of the songs of a medley, set list or grade, in a row. Surplus jackets are hidden.
class MedleyJacketsView : public Component {
  public:
    void SetData(const std::vector<int>& musicIds);
    /// With `useOverwrite`, temporary jackets of songs are used.
    void SetData(const std::vector<std::shared_ptr<ChartModel>>& charts, bool useOverwrite = false);

    /// Secret songs are revealed up to the index `unlockedCount`.
    void SetData(const GradeMusicListMaster& gradeMaster, int unlockedCount);

    FIELDS(many(4, _jackets))

  private:
    void Show(const std::vector<std::string>& paths);

    std::vector<Ptr<RawImage>> _jackets;
};

} // namespace Zav
