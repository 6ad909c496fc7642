#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "client/live/results/exp/LiveResultExpGroupView.h"
#include "engine/ui/RawImage.h"
#include "shared/live/LiveResult.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

class CardIcon;
class RankIcon;
class StockIcon;

/// A card icon of a deck member, shown beside the member's unit.
class LiveResultUnitCardIcon : public Component {
  public:
    Task<> SetDataAsync(const CharacterMaster& character, bool isSupport);

    FIELDS(own(_frame), _supportColor, _charaIcon)

  private:
    Ptr<Image> _frame;
    Color _supportColor;
    Ptr<RawImage> _charaIcon;
};

/// A unit's gauge, with its name and space for card icons.
class LiveResultUnitRow : public Component {
  public:
    Ptr<Label> UnitName;
    Ptr<Transform> Faces;
    Ptr<LiveResultExpGaugeView> ExpGauge;

    FIELDS(UnitName, Faces, ExpGauge)
};

/// Creates the rows for deck members and units, and shows the boosts.
class LiveResultExpView : public Component {
  public:
    using Gauges = std::vector<Ptr<LiveResultExpGaugeView>>;

    /// Call once. The gauges exist when the function returns; the task completes when the images are loaded.
    Task<> SetDataAsync(const LiveResultData& data, const std::vector<int>& unitIds);
    const Gauges& CardGauges() const { return _cardGauges; }
    const Gauges& UnitGauges() const { return _unitGauges; }

    DECLARE_FIELDS

  private:
    Ptr<LiveResultRewardEventBoostView> _boostView;
    Ptr<LiveResultRewardVoltageBoostView> _voltageBoostView;
    Ptr<GameObject> _ticketBoostObject;
    Ptr<RectTransform> _memberBase; ///< contains a card icon and a gauge
    Ptr<LiveResultUnitRow> _unitRowBase;
    Ptr<LiveResultUnitCardIcon> _unitFaceBase;

    Gauges _cardGauges, _unitGauges;
};

/// A dropped item. It is face down, in the colour of the rank that earned it, until it is flipped.
class LiveResultItemCell : public Component {
  public:
    static constexpr float AnimationDuration = 0.1f;

    /// Copies this cell for an item.
    LiveResultItemCell& Clone(ScoreRank scoreRank, const LiveReward& reward) const;
    void Render(ScoreRank scoreRank);
    Task<> AnimateAsync(CancellationToken token);

    DECLARE_FIELDS

  private:
    Ptr<Image> _background;
    std::vector<Color> _backgroundColors; ///< by score rank
    Ptr<GameObject> _specialFrame;        ///< for items that single-player lives do not drop
    Ptr<StockIcon> _icon;
    std::vector<Ptr<RankIcon>> _rankIcons; ///< by play type; entries may be null

    LiveReward _reward;
};

/// The items dropped by a live.
class LiveResultItemView : public LiveResultExpSlideInPanelBase {
  public:
    static constexpr int RowCount = 8, IntervalMilliSeconds = 50;

    /// Call it once.
    void SetData(const LiveResultData& data);
    /// Slides in and flips the items one after another.
    Task<> AnimateAsync(CancellationToken token);

    MORE_FIELDS(LiveResultExpSlideInPanelBase, copied(_cellBase), _emptyMessage)

  private:
    Ptr<LiveResultItemCell> _cellBase;
    Ptr<GameObject> _emptyMessage;
    std::vector<Ptr<LiveResultItemCell>> _cells;
};

} // namespace Zav
