/*
 * Derives the fill of an experience gauge from total experience, for one state or for a point
 * between two.
 */
#include "client/data/player/ExpGaugeModel.h"

#include "engine/core/Rounding.h"

namespace Zav {

ExpGaugeModel::ExpGaugeModel(const Shared::Level& level, const LevelToExp& levelToExp) : Level(level) {
    const auto next = levelToExp(level.Value + 1);
    if (!next) {
        IsMaxLevel = true;
        return;
    }
    const int start = levelToExp(level.Value).value_or(0);
    // Two levels that begin at the same experience would otherwise divide by zero.
    Progress = *next == start ? 0 : float(level.Exp - start) / float(*next - start);
    Progress = std::clamp(Progress, 0.f, ProgressMax);
    ExpToNextLevel = *next - level.Exp;
}

int ExpDiffModel::LerpExpToNextLevel(float t) const {
    const double part = std::clamp(t, 0.f, 1.f);
    const int exp = Before.Level.Exp + Truncate(part * GetExp());
    // Takes the first border strictly above the experience. With borders 0, 100 and 250, going
    // from 50 to 150 at t 0.5 gives 100, so 250 counts and 150 is missing.
    for (int level = Before.Level.Value; level <= After.Level.Value + 1; ++level)
        if (auto border = _levelToExp(level); border && *border > exp)
            return *border - exp;
    return 0;
}

} // namespace Zav
