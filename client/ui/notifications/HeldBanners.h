#pragma once
#include "client/ui/lists/HorizontalSlidingView.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Waits for as long as banners must not be shown: while a popup is open, which may require the player's input, and on
/// screens that delay them (`MissionCompletedModule::DelaysMissionBanners`). Returns whether it had to wait; the
/// caller's queue may have changed meanwhile.
Task<bool> WaitWhileBannersAreHeldBackAsync(CancellationToken token);

/// The time in which a banner is read, which a tap on it ends early. Returns false when a popup has cut it off.
Task<bool> StayUntilReadAsync(Ptr<Button> button, CancellationToken token);

/// A banner that makes way for popups.
template <class T> class HeldBannerCell : public HorizontalSlidingCell<T> {
  public:
    /// Whether the last one stayed until it was read. If not, it is to be shown again.
    bool WasRead() const { return _wasRead; }

    MORE_FIELDS(HorizontalSlidingCellBase, _button)

  protected:
    Task<> WaitStandbyAnimationAsync(CancellationToken token) override {
        _wasRead = co_await StayUntilReadAsync(_button, token);
    }

  private:
    Ptr<Button> _button;
    bool _wasRead = false;
};

} // namespace Zav
