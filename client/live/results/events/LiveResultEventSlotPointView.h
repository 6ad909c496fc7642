#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "engine/core/Task.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

struct LiveResultData;

/// Counts the medals of a live: those for playing, then the bonus of the main cards, then the multiplier.
class LiveResultEventSlotPointView : public LiveResultAnimationPanelBase {
  public:
    using LiveResultAnimationPanelBase::Initialize;
    void Initialize(const EventMaster& master, int getStockMedal, const LiveResultData& result);
    /// Cancelling jumps to the sums.
    Task<> AnimateAsync(bool showBonus, float duration, CancellationToken skip);

    MORE_FIELDS(LiveResultAnimationPanelBase, _totalStockPointText, _getStockPointText, _bonusStockPointText,
                _bonusView, _boostMultipliers)

  private:
    void FindSeriesGain(const LiveResultData& result);
    /// Adds to both sums, and counts them up.
    Task<> AddAsync(int medals, float duration, CancellationToken skip);
    void ApplyAutoLoopMedalDisplayCorrection();

    Ptr<Label> _totalStockPointText, _getStockPointText, _bonusStockPointText;
    Ptr<GameObject> _bonusView;
    std::vector<Ptr<Transform>> _boostMultipliers; ///< grow for a moment when the medals are multiplied

    int _getStockMedal = 0, _requiredStock = 0; ///< as they are shown: what the live has earned, what the player has
    int _cardBonus = 0;                         ///< percent
    int _boostMultiplier = 1;
    int _slotStockId = 0;
    int _autoLoopTrueMedalGain = 0; ///< of a whole series of lives
};

} // namespace Zav
