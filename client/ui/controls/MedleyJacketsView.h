#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class ChartModel;
struct LiveRunSong;

/// The jackets of the songs of a medley, set list or grade, in a row. Surplus jackets are hidden.
class MedleyJacketsView : public Component {
  public:
    void SetData(const std::vector<int>& musicIds);
    /// With `useOverwrite`, temporary jackets of songs are used.
    void SetData(const std::vector<std::shared_ptr<ChartModel>>& charts, bool useOverwrite = false);
    void SetData(const std::vector<LiveRunSong>& songs);

    FIELDS(many(4, _jackets))

  private:
    void Show(const std::vector<std::string>& paths);

    std::vector<Ptr<RawImage>> _jackets;
};

} // namespace Zav
