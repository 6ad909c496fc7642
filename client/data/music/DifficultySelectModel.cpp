/*
 * Holds one song's charts by difficulty and moves a selection among them. The constructor settles
 * the starting difficulty and ChangeChartDifficulty moves it later; both rely on IsUnlocked, which
 * treats a missing chart like a locked one.
 */
#include "client/data/music/DifficultySelectModel.h"

#include "client/data/player/Player.h"

namespace Zav {

DifficultySelectModel::DifficultySelectModel(int musicId, ChartDifficulty defaultDifficulty)
    : _models(Player::GetAllDifficultyChartModels(musicId)), _currentDifficulty(defaultDifficulty) {
    if (_models.empty())
        throw Error(Format("the song {0} has no charts", musicId));
    if (IsUnlocked(defaultDifficulty))
        return;
    // Pairs compare the lock first and the distance second, so a locked chart wins only if all are
    // locked. On equal distance the lower difficulty wins, as the map is in ascending order.
    const auto unsuitability = [this](const auto& entry) {
        return std::pair(!IsUnlocked(entry.first), std::abs(int(entry.first) - int(ChartDifficulty::Hard)));
    };
    _currentDifficulty = std::ranges::min_element(_models, {}, unsuitability)->first;
}

bool DifficultySelectModel::IsUnlocked(ChartDifficulty difficulty) const {
    const auto found = _models.find(difficulty);
    return found != _models.end() && found->second->IsUnlocked();
}

bool DifficultySelectModel::ChangeChartDifficulty(ChartDifficulty difficulty) {
    // Steps from the requested difficulty back towards the current one, which ends the walk at the
    // latest. With 2 current, 5 requested and 4 and 5 locked, it tries 5, 4, 3.
    const int step = difficulty < _currentDifficulty ? 1 : -1;
    ChartDifficulty next = difficulty;
    while (next != _currentDifficulty && !IsUnlocked(next))
        next = ChartDifficulty(int(next) + step);
    _currentDifficulty = next;
    return next == difficulty;
}

} // namespace Zav
