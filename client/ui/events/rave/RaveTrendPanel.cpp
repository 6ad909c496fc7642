/*
 * Shows a club's current music and member trends with the club's picture and the shift's term, and
 * sends taps on either row to one shared balloon. Awake connects both rows to the balloon; after
 * that, Show and ShowTrends replace the contents, and ShowClosed sets the display for a time
 * without a shift. All three close the balloon, since it explains a button whose trend may be
 * about to change.
 */
#include "client/ui/events/rave/RaveTrendPanel.h"

#include "client/app/textures/TextureExtensions.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::RaveTrendPanel)

namespace Zav {

using Text = DefinedGameTextType;

void RaveTrendPanel::Awake() {
    // The returned handler copies the title and the width, because it outlives this call. A width
    // changed after Awake therefore has no effect.
    const auto explain = [this](Text title, float width) {
        return [=, this](const RaveTrendTap& tap) {
            _trendTextHintView->ShowText(_trendHintParent, tap.HintTarget, Format(title, tap.TrendText), tap.HintText,
                                         width);
        };
    };
    if (_trendMusicView)
        _trendMusicView->OnTapIcon().Subscribe(explain(Text::MusicTrendTitle, _trendMusicHintWidth));
    _trendMemberView->OnTapIcon().Subscribe(explain(Text::MemberTrendTitle, _trendMemberHintWidth));
}

void RaveTrendPanel::Show(const EventRaveShiftMaster::Row& shift, int clubId, const EventRaveShiftClub& trends) {
    if (_trendDisplay)
        BindAsync(EventRaveClubHelper::GetTrendDisplayAsync(clubId), *_trendDisplay, DestroyToken()).Forget();
    if (_shiftOpenTime)
        _shiftOpenTime->SetText(EventRaveClubHelper::GetTermText(shift));
    ShowTrends(trends.CurrentMusicTrends, trends.CurrentMemberTrendIds);
}

void RaveTrendPanel::ShowClosed() {
    _trendTextHintView->HideText();
    if (_trendDisplay)
        _trendDisplay->gameObject().SetActive(false);
    if (_shiftOpenTime)
        _shiftOpenTime->SetText("---");
    if (_trends)
        _trends->SetActive(false);
}

void RaveTrendPanel::ShowTrends(const std::vector<EventRaveMusicTrend>& songs, const std::vector<int>& memberTrendIds) {
    _trendTextHintView->HideText();
    if (_trendMusicView)
        _trendMusicView->ShowTrend(songs);
    _trendMemberView->ShowTrend(memberTrendIds);
}

} // namespace Zav
