#pragma once
#include "client/scenes/events/growth/map/EventGrowthMapStatusArrowAnimator.h"
#include "engine/ui/controls/Button.h"
#include "shared/events/GrowthMap.h"

namespace Zav {

class EventGrowthMemberIcon;
class EventGrowthMemberParametersView;

/// The face of a member and what the member is worth.
class EventGrowthMapMemberCellView : public Component {
  public:
    int CardId() const { return _cardId; }
    /// Completes when the picture is loaded.
    Task<> SetDataAsync(const GrowthMember& member);
    Task<> PlayEffectAsync(int before, int after, bool isBuff, CancellationToken token = {});

    FIELDS(_icon, _totalValue, _arrowAnimator)

  private:
    Ptr<EventGrowthMemberIcon> _icon;
    Ptr<Label> _totalValue;
    Ptr<EventGrowthMapStatusArrowAnimator> _arrowAnimator;
    int _cardId = 0;
};

/// The parameters and the skill of a member.
class EventGrowthMapMemberDetailWindowCellView : public Component {
  public:
    void SetData(const GrowthMember& member);

    FIELDS(_paramView, _skillLvText)

  private:
    Ptr<EventGrowthMemberParametersView> _paramView;
    Ptr<Label> _skillLvText;
};

/// Slides in with the details of all members. The back key closes it.
class EventGrowthMapMemberDetailWindow : public Component {
  public:
    /// Call once.
    void Initialize();
    void SetData(const std::vector<GrowthMember>& members);
    Task<> ShowAsync(float duration);
    Task<> HideAsync(float duration);

    FIELDS(own(_canvas), _cells)

  private:
    Task<> MoveAsync(float x, float alpha, float duration);

    Ptr<CanvasGroup> _canvas;
    std::vector<Ptr<EventGrowthMapMemberDetailWindowCellView>> _cells;
    Tween _seq;
};

/// The members of a run.
class EventGrowthMapMemberView : public Component {
  public:
    /// Completes when all faces are loaded.
    Task<> InitializeAsync(const std::vector<GrowthMember>& members);
    void UpdateData(const std::vector<GrowthMember>& members);
    Task<> PlayStatusChangeAnimationAsync(const std::vector<GrowthStatusChange>& changes, bool isBuff) {
        return PlayStatusChangesAsync(_cells, changes, isBuff);
    }

    void ShowDetailWindow(float duration);
    void HideDetailWindow(float duration);

    FIELDS(_buttonShowDetail, _buttonHideDetail, _detailWindow, _cells)

  private:
    Task<> FillAsync(const std::vector<GrowthMember>& members);

    Ptr<Button> _buttonShowDetail;
    Ptr<Button> _buttonHideDetail; ///< is in the window
    Ptr<EventGrowthMapMemberDetailWindow> _detailWindow;
    std::vector<Ptr<EventGrowthMapMemberCellView>> _cells; ///< by the members' order
};

} // namespace Zav
