#pragma once
#include "client/Namespace.h"
#include "client/ui/lists/HorizontalSlidingView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class LoopText;

enum class RaveMusicFilterStatus { None, On, Off };

/// A notice about what a tap on a trend has done to a song list.
struct RaveMusicFilterDetail {
    RaveMusicFilterStatus FilterStatus = RaveMusicFilterStatus::None; ///< `None` for an explanation
    int TrendGroupId = 0;
    std::string TrendName;
    int HintMusicId = 0; ///< a song that the player has not recorded; 0 for none
    std::string Text;
};

class RaveMusicFilterCompletedCell : public HorizontalSlidingCell<RaveMusicFilterDetail> {
  public:
    void Initialize(const RaveMusicFilterDetail& detail) override;

    MORE_FIELDS(HorizontalSlidingCell, _filterIcons, _trendGroupImages, _trendText, _notRecordingJacketImage,
                _notRecordingMusicName, _notRecordingText, _text)

  protected:
    Task<> WaitStandbyAnimationAsync(CancellationToken cancellationToken) override;

  private:
    void ShowSong(int musicId);

    std::vector<Ptr<GameObject>> _filterIcons;      ///< for the status `On`, then for `Off`
    std::vector<Ptr<GameObject>> _trendGroupImages; ///< those of the groups 1, 2, ...
    Ptr<Label> _trendText, _notRecordingText, _text;
    Ptr<RawImage> _notRecordingJacketImage;
    Ptr<LoopText> _notRecordingMusicName;
    Zarodor::AutoCancellationTokenSource _loadJacketCanceller{*this}, _notRecordingMusicNameLoopTextCanceller{*this};
};

class RaveMusicFilterCompletedView : public HorizontalSlidingView<RaveMusicFilterCompletedCell, RaveMusicFilterDetail> {
};

} // namespace Zav
