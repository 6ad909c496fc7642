#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/scenes/events/EventPanels.h"
#include "engine/ui/controls/Button.h"
#include "shared/events/EventBingo.h"

namespace Zav {

class LoopText;

/// The bingo event's part of the event top: songs that draw balls, the card, and which type of card follows it.
class EventBingoModule : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventBingoData> data, EventPanelContext context);
    Task<> ShowAsync() override;

    FIELDS(_bingoCardButton, _completeRewardText, _canvasRewardText, _buttonBalloonPanel, _textCurrentCardNum,
           _freeLiveButton, _battleLiveButton, _specialBingoIcon, _autoNextCardInfoButton, _autoNextCardTypeParent,
           _autoNextCardToggles)

  private:
    void BindLives();
    void BindNextCardType();
    Task<> OpenCardAsync();
    void RenderView(const BingoModel& model);
    void ShowCompleteReward(const BingoModel& model);
    /// Announces the reward for a full card, until the player has read it or taps it.
    Task<> PlayNoticeTextAnimationAsync();
    Task<> ReadNoticeAsync(CancellationToken token);
    /// Returns whether the next card can be a special one.
    bool ShowSpecialCard();
    /// Without a special card a regular one follows, whatever is stored.
    void ShowNextCardType();
    Task<> RequestAutoNextCardTypeAsync(BingoCardType cardType);

    Ptr<Button> _bingoCardButton; ///< is moved into the bar of the event top
    Ptr<LoopText> _completeRewardText;
    Ptr<CanvasGroup> _canvasRewardText;
    Ptr<Button> _buttonBalloonPanel;
    Ptr<Label> _textCurrentCardNum;
    Ptr<Button> _freeLiveButton, _battleLiveButton;
    Ptr<Image> _specialBingoIcon;
    Ptr<Button> _autoNextCardInfoButton;
    Ptr<GameObject> _autoNextCardTypeParent;
    Toggles _autoNextCardToggles; ///< by type

    EventMaster::Row _event;
    std::shared_ptr<EventBingoData> _data;
    bool _existSpecialBingo = false, _isOpeningCard = false;
};

} // namespace Zav
