#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

class StockIcon;

/// An achievement: its goal, its reward, and whether it is completed.
class AchieveListCell : public Component {
  public:
    /// A newly completed achievement is shown without its check mark until `PlayClearAnimation`.
    void Show(ChartAchieveMaster::Row master, AchieveState state, const std::string& description);
    void PlayClearAnimation();
    const ChartAchieveMaster::Row& Model() const { return _model; }
    const Event<>& OnPush() const { return _button->OnClick(); }

    void Awake() override;

    DECLARE_FIELDS

  private:
    Ptr<Label> _text, _comboText;
    Ptr<GameObject> _clear, _combo, _bg, _clearCover;
    Ptr<Button> _button;
    Ptr<StockIcon> _stockIcon;
    Ptr<Image> _scoreRank;
    std::vector<std::shared_ptr<Sprite>> _scoreRankSprites;
    ChartAchieveMaster::Row _model;
};

/// The achievements of one type, with the player's current value.
class AchieveListRow : public Component {
  public:
    void SetData(const std::string& title, const std::string& value);
    Transform& Context() const { return *_context; }

    FIELDS(_title, _value, _context)

  private:
    Ptr<Label> _title, _value;
    Ptr<Transform> _context;
};

/// Lists the achievements of a chart, and animates the check marks of newly completed ones.
class AchieveListPopUp : public ZavPopupContentBase {
  public:
    static constexpr int ClearAnimationDelayMillisecond = 100;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the last check mark has appeared, or the player has closed the popup. `clearInfo` may be null.
    Task<> ShowAsync(ChartMaster::Row master, std::vector<AchieveInfo> achieves, std::shared_ptr<ClearInfo> clearInfo);

    MORE_FIELDS(ZavPopupContentBase, copied(_rowBase), copied(_cellBase))

  private:
    /// Element n contains the n-th newly completed cell of each section.
    using AnimationSteps = std::vector<std::vector<Ptr<AchieveListCell>>>;

    AnimationSteps AddSections(const ChartMaster::Row& chart, std::vector<AchieveInfo> achieves,
                               const ClearInfo& record);

    Ptr<AchieveListRow> _rowBase;
    Ptr<AchieveListCell> _cellBase;
};

} // namespace Zav
