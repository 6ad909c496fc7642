/*
 * Colours medley icons by position up to the end of the shorter list, and leaves an icon unchanged
 * if its difficulty has no colour.
 */
#include "client/ui/music/DifficultyMedleyLabel.h"

COMPONENT(Zav::DifficultyMedleyLabel)

namespace Zav {

void DifficultyMedleyLabel::SetData(const std::vector<ChartDifficulty>& difficulties) {
    for (size_t i = 0; i < std::min(difficulties.size(), _iconImages.size()); ++i)
        if (const auto difficulty = size_t(difficulties[i]); difficulty < _iconColors.size())
            _iconImages[i]->SetColor(_iconColors[difficulty]);
}

} // namespace Zav
