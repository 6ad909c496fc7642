#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"

namespace Zav {

class LiveNormalCutinManager;
class SugorokuVSLiveCutinManager;
class TowerCutinManager;
struct LiveStartInfo;

/// Selects the cut-in manager for the live's mode.
class CutinManagerSwitcher : public Component {
  public:
    /// Keeps one manager and destroys the objects of the others.
    void Prepare(std::shared_ptr<const LiveStartInfo> startInfo);
    Task<> InitializeAsync(LiveCutinManagerBase::Cards cards, std::vector<int> live2dIds, std::vector<int> enemyCards);

    /// Null before `Prepare`.
    Ptr<LiveCutinManagerBase> Current() const { return _current; }

    FIELDS(_normal, _tower, _sugoroku)

  private:
    Ptr<LiveNormalCutinManager> _normal;
    Ptr<TowerCutinManager> _tower;
    Ptr<SugorokuVSLiveCutinManager> _sugoroku;

    Ptr<LiveCutinManagerBase> _current;
    std::shared_ptr<const LiveStartInfo> _startInfo;
};

} // namespace Zav
