#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "client/live/results/events/LiveResultEventPointBaseView.h"
#include "engine/ui/RawImage.h"
#include "shared/events/EventPoints.h"
#include "shared/live/AutoLoopLive.h"

namespace Shared {
struct EventSpecificBonusMaster;
}

namespace Zav {

/// Shows how a live earned its event points: line by line, while the player's total rises with each.
class LiveResultEventPointView : public LiveResultAnimationPanelBase {
  public:
    using SeriesPoints = OrderedMap<int, AutoLoopLiveEventPointsData>; ///< of the earlier lives, by event

    void Initialize() override;
    /// Without `showBonus`, as after a quest, the cards do not add anything. `slotBonusTimes` tells for each live, of
    /// which the result's is the last, whether it began in the bonus time of a slot event. A cancelled token jumps to
    /// the end.
    Task<> AnimateAsync(EventResponse response, LiveResult result, bool showBonus, float duration,
                        std::vector<bool> slotBonusTimes, std::optional<SeriesPoints> seriesPoints,
                        CancellationToken token);

    MORE_FIELDS(LiveResultAnimationPanelBase, _getPointView, _bonusPointView, _totalPointView, _detailViews,
                _detailBonusView, _parameterBonusView, _parameterBonusLabels, _cardBonusView, _rankSprites, _cardIcons,
                _attributeIcons, _attributeSprites, _boostMultipliers)

  private:
    static constexpr int ComboBonusViewOffset = 1;

    void ShowCards(const EventSpecificBonusMaster& bonus, const std::vector<std::shared_ptr<Card>>& cards);
    Task<> AnimateLinesAsync(std::vector<EventPointDetail> lines, float timeCoefficient, float duration,
                             CancellationToken token);
    Task<> AnimateCardBonusAsync(int percent, float duration, CancellationToken token);
    Task<> AnimateParameterBonusAsync(int labelIndex, int percent, int points, float duration, CancellationToken token);
    Task<> AnimateBonusTimeAsync(int rate, int points, float duration, CancellationToken token);

    Task<> AnimateGetPointAsync(int addPoint, float duration, CancellationToken token);
    Task<> AnimateGetBonusPointAsync(int addPoint, float duration, CancellationToken token);

    Ptr<LiveResultEventPointBaseView> _getPointView, _bonusPointView, _totalPointView;
    std::vector<Ptr<LiveResultEventPointDetailView>> _detailViews;
    Ptr<LiveResultEventPointDetailView> _detailBonusView; ///< for a slot event's bonus time
    Ptr<LiveResultEventPointBaseView> _parameterBonusView;
    std::vector<Ptr<GameObject>> _parameterBonusLabels; ///< by parameter
    Ptr<LiveResultEventPointBaseView> _cardBonusView;
    std::vector<std::shared_ptr<Sprite>> _rankSprites; ///< by rank
    std::vector<Ptr<RawImage>> _cardIcons;
    std::vector<Ptr<Image>> _attributeIcons;
    std::vector<std::shared_ptr<Sprite>> _attributeSprites; ///< by attribute
    std::vector<Ptr<Transform>> _boostMultipliers;

    int _currentGetPoint = 0, _currentTotalPoint = 0;
};

} // namespace Zav
