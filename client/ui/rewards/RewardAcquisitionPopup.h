#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/rewards/RewardSources.h"

namespace Zav {

/// Lists where a reward can currently be obtained, with a button for each kind of source.
class RewardAcquisitionPopup : public ZavPopupContentBase {
  public:
    /// Called before the screen is left; returns false to stay.
    using Confirmer = std::function<Task<bool>()>;

    static RewardSources GetAcquisitionAreas(const Reward& reward);

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(Reward reward, Confirmer loadSceneConfirmer = nullptr);

    MORE_FIELDS(ZavPopupContentBase, _title, _currentlyAvailable, _notAvailable, _acquisitionInfo)

  private:
    Task<> AddJumpAsync(GameText text, Confirmer confirmer, std::function<Task<>()> load);

    Ptr<Label> _title, _acquisitionInfo;
    Ptr<GameObject> _currentlyAvailable, _notAvailable;
};

} // namespace Zav
