#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "shared/live/Enums.h"

namespace Zav {

/// Shows the difficulties of a medley as a row of coloured icons.
class DifficultyMedleyLabel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/DifficultyMedleyLabel";

    /// Surplus icons are not changed.
    void SetData(const std::vector<ChartDifficulty>& difficulties);

    FIELDS(many(4, _iconImages), _iconColors)

  private:
    std::vector<Ptr<Image>> _iconImages; ///< by song
    std::vector<Color> _iconColors;      ///< by difficulty
};

} // namespace Zav
