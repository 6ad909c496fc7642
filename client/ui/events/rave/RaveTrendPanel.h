#pragma once
#include "client/ui/events/rave/RaveTrendViews.h"
#include "engine/ui/Label.h"

namespace Zav {

/// What a club wants to see and hear during a shift. A tap on a trend opens a balloon that explains it.
class RaveTrendPanel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/rave/TrendPanel";

    void Show(const EventRaveShiftMaster::Row& shift, int clubId, const EventRaveShiftClub& trends);
    /// No shift is running.
    void ShowClosed();
    void ShowTrends(const std::vector<EventRaveMusicTrend>& songs, const std::vector<int>& memberTrendIds);

    void Awake() override;

    FIELDS(optional(_trendDisplay), optional(_shiftOpenTime), optional(_trends), optional(_trendMusicView),
           _trendMemberView, _trendHintParent, _trendTextHintView, _trendMusicHintWidth, _trendMemberHintWidth)

  private:
    Ptr<RawImage> _trendDisplay; ///< the club
    Ptr<Label> _shiftOpenTime;
    Ptr<GameObject> _trends; ///< contains both views
    Ptr<RaveTrendMusicView> _trendMusicView;
    Ptr<RaveTrendMemberView> _trendMemberView;
    Ptr<RectTransform> _trendHintParent; ///< the balloon stays inside
    Ptr<RaveTrendTextHint> _trendTextHintView;
    float _trendMusicHintWidth = 480, _trendMemberHintWidth = 480;
};

} // namespace Zav
