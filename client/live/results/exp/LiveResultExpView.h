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

/// The face of a deck member, beside the member's unit.
class LiveResultUnitCardIcon : public Component {
  public:
    Task<> SetDataAsync(const CharacterMaster& character, bool isSupport);

    FIELDS(own(_frame), _supportColor, _charaIcon)

  private:
    Ptr<Image> _frame;
    Color _supportColor;
    Ptr<RawImage> _charaIcon;
};

/// A unit's gauge, with its name and a place for faces.
class LiveResultUnitRow : public Component {
  public:
    Ptr<Label> UnitName;
    Ptr<Transform> Faces;
    Ptr<LiveResultExpGaugeView> ExpGauge;

    FIELDS(UnitName, Faces, ExpGauge)
};

/// Builds the rows of the deck's members and of the units, and shows the boosts.
class LiveResultExpView : public Component {
  public:
    using Gauges = std::vector<Ptr<LiveResultExpGaugeView>>;

    /// Call it once. The gauges exist when it returns; the task ends when the pictures are loaded.
    Task<> SetDataAsync(const LiveResultData& data, const std::vector<int>& unitIds);
    const Gauges& CardGauges() const { return _cardGauges; }
    const Gauges& UnitGauges() const { return _unitGauges; }

    DECLARE_FIELDS

  private:
    Ptr<LiveResultRewardEventBoostView> _boostView;
    Ptr<LiveResultRewardVoltageBoostView> _voltageBoostView;
    Ptr<GameObject> _ticketBoostObject;
    Ptr<RectTransform> _memberBase; ///< holds a card icon and a gauge
    Ptr<LiveResultUnitRow> _unitRowBase;
    Ptr<LiveResultUnitCardIcon> _unitFaceBase;

    Gauges _cardGauges, _unitGauges;
};

/// A dropped item. It lies face down, in the colour of the rank that earned it, until it is flipped.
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
    Ptr<GameObject> _specialFrame;        ///< marks what a solo live does not drop
    Ptr<StockIcon> _icon;
    std::vector<Ptr<RankIcon>> _rankIcons; ///< by play type; entries may be empty

    LiveReward _reward;
};

/// The items that a live dropped.
class LiveResultItemView : public LiveResultExpSlideInPanelBase {
  public:
    static constexpr int RowCount = 8, IntervalMilliSeconds = 50;

    /// Call it once.
    void SetData(const LiveResultData& data);
    /// Slides in, and flips the items one after another.
    Task<> AnimateAsync(CancellationToken token);

    MORE_FIELDS(LiveResultExpSlideInPanelBase, copied(_cellBase), _emptyMessage)

  private:
    Ptr<LiveResultItemCell> _cellBase;
    Ptr<GameObject> _emptyMessage;
    std::vector<Ptr<LiveResultItemCell>> _cells;
};

} // namespace Zav
