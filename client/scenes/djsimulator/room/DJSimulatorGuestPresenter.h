#pragma once
#include "client/scenes/djsimulator/room/DJSimulatorMultiPresenterBase.h"
#include "engine/ui/CanvasGroup.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class DJSimulatorAudienceManager;
class DJSimulatorGuestStampSelectView;
class DJSimulatorGuestView;
class DJSimulatorLightStickConfigView;
class DJSimulatorTargetStampView;

/// A guest in a DJ room, who waves a light stick and sends stamps to the DJ.
class DJSimulatorGuestPresenter : public DJSimulatorMultiPresenterBase {
  public:
    /// Asks for a place in the room, awaits `leave`, and opens the room: for the DJ this is another screen. If that
    /// fails, the player reads why and stays.
    static Task<> EnterAsync(std::function<Task<>()> leave = nullptr);

    using DJSimulatorMultiPresenterBase::InitializeAsync;
    Task<> InitializeAsync(MatchingResponse res);

    MORE_FIELDS(DJSimulatorMultiPresenterBase, _topViewCanvas, _lightConfigButton, _stampListButton, _lightConfigView,
                _stampSelectView, _targetStampView, _audienceManager)

  protected:
    void OnReceiveStampChargeData(int stampId, int maxCount) override;
    void OnReceiveStartSpecialAnimation(int cardId) override;
    void OnReceiveFinishSpecialAnimation() override { _isStartCharge = false; }

  private:
    void WireViews();
    /// Shows a view in place of the buttons, or the buttons again.
    Task<> ToggleAsync(Ptr<DJSimulatorGuestView> view, bool isShown);
    template <class From, class To> Task<> SwitchAsync(Ptr<From> from, Ptr<To> to);
    /// Blocks input until the room has answered, and a second longer.
    Task<> SendAsync(std::function<Task<>(Hub&)> call);
    Task<> SendLightStickAsync();
    void SendStamp(int stampId);

    Ptr<CanvasGroup> _topViewCanvas;
    Ptr<Button> _lightConfigButton, _stampListButton;
    Ptr<DJSimulatorLightStickConfigView> _lightConfigView;
    Ptr<DJSimulatorGuestStampSelectView> _stampSelectView;
    Ptr<DJSimulatorTargetStampView> _targetStampView;
    Ptr<DJSimulatorAudienceManager> _audienceManager;

    Zarodor::AutoCancellationTokenSource _loadStampCanceller{*this}, _animationCanceller{*this};
    bool _isStartCharge = false; ///< the room asks for a stamp
    int _seat = 0;
};

} // namespace Zav
