#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Counts down a slot event's bonus time, and then the time in which it can be extended. Hidden at all other times.
class EventSlotBonusTimeView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/slot/BonusTime";

    /// Shows the stored bonus time.
    void Initialize(EventMaster::Row eventMaster);
    void StartTimer(DateTime endDate);
    /// A bonus time has ended while it was shown.
    const Stream<>& OnEndBonusTime() const { return _onEndBonusTime; }

    FIELDS(_extendButton, _frameImage, _endTimer, _label, _frameSprites, _timeColors)

  private:
    Task<> CountDownAsync(DateTime endDate, bool isInBonus, CancellationToken token);

    Ptr<Button> _extendButton;
    Ptr<Image> _frameImage;
    Ptr<Label> _endTimer, _label;
    // Each has an entry for the extension, and one for the bonus time:
    std::vector<std::shared_ptr<Sprite>> _frameSprites;
    std::vector<Color> _timeColors;

    EventMaster::Row _event;
    Zarodor::AutoCancellationTokenSource _timerCanceller{*this};
    Subject<> _onEndBonusTime;
};

} // namespace Zav
