#pragma once
#include "client/Namespace.h"
#include "shared/player/Level.h"

#include <functional>
#include <optional>

namespace Zav {

/// The experience at which a level begins; empty above the highest level. For example `UserExpMaster::LevelToExp`.
using LevelToExp = std::function<std::optional<int>(int level)>;

/// The fill state of an experience gauge.
struct ExpGaugeModel {
    static constexpr float ProgressMax = 0.999f; ///< a gauge is only full at the highest level

    ExpGaugeModel(const Shared::Level& level, const LevelToExp& levelToExp);

    Shared::Level Level;
    bool IsMaxLevel = false;
    float Progress = 1;
    int ExpToNextLevel = 0;

    float LevelAndProgress() const { return float(Level.Value) + (IsMaxLevel ? 0 : Progress); }
};

/// An experience gauge that fills from one state to another, across any number of levels.
class ExpDiffModel {
  public:
    ExpDiffModel(const Level& before, LevelToExp levelToExp) : ExpDiffModel(before, before, std::move(levelToExp)) {}
    ExpDiffModel(const Level& before, const Level& after, LevelToExp levelToExp)
        : Before(before, levelToExp), After(after, levelToExp), _levelToExp(std::move(levelToExp)) {}

    ExpGaugeModel Before, After;

    void UpdateLevel(const Level& after) { After = {after, _levelToExp}; }

    int GetExp() const { return After.Level.Exp - Before.Level.Exp; }
    bool IsLevelUp() const { return Before.Level.Value < After.Level.Value; }
    std::pair<int, int> Levels() const { return {Before.Level.Value, After.Level.Value}; }

    /// Interpolates a value between the two states.
    template <class F> float Lerp(F getter, float t) const {
        const float before = float(std::invoke(getter, Before));
        return before + std::clamp(t, 0.f, 1.f) * (float(std::invoke(getter, After)) - before);
    }
    /// The experience missing for the next level at the interpolated state.
    int LerpExpToNextLevel(float t) const;

  private:
    LevelToExp _levelToExp;
};

} // namespace Zav
