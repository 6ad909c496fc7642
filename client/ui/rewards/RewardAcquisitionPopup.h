#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/rewards/RewardSources.h"

namespace Zav {

/// Tells where a reward can be obtained now, with a button that leads to each kind of place.
class RewardAcquisitionPopup : public ZavPopupContentBase {
  public:
    /// Asked before the screen is left; false stays.
    using Confirmer = std::function<Task<bool>()>;

    static RewardSources GetAcquisitionAreas(const Reward& reward);

    using ZavPopupContentBase::ShowAsync;
    /// Ends when the popup is open.
    Task<> ShowAsync(Reward reward, Confirmer loadSceneConfirmer = nullptr);

    MORE_FIELDS(ZavPopupContentBase, _title, _currentlyAvailable, _notAvailable, _acquisitionInfo)

  private:
    Task<> AddJumpAsync(GameText text, Confirmer confirmer, std::function<Task<>()> load);

    Ptr<Label> _title, _acquisitionInfo;
    Ptr<GameObject> _currentlyAvailable, _notAvailable;
};

} // namespace Zav
