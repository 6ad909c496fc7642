#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/animation/Animation.h"
#include "engine/core/Tween.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/HonorMaster.h"
#include "shared/outgame/StampCard.h"

namespace Zav {

class StockIcon;

/// A slot of a stamp card.
class StampCardCell : public Component {
  public:
    int Sequence = 0;

    /// The slot is stamped if `gotStampSequence` has reached it.
    void Initialize(int itemSequence, int gotStampSequence);
    /// Shows the first of the slot's rewards.
    void ShowReward(const StampCardItemMaster& item);
    /// Cancellation jumps to the end.
    Task<> PlayStampAnimationAsync(CancellationToken cancellationToken);

    DECLARE_FIELDS

  private:
    Ptr<GameObject> _stamp;
    Ptr<Animation> _getStampAnim;
    Ptr<Label> _number;
    Ptr<StockIcon> _reward;
};

/// Shows the player's stamp cards, one after another. Cards without a row are skipped.
class StampCardPopup : public FullScreenPopupContentBase {
  public:
    using Progress = std::vector<StampCardProgressData>;

    /// Requests the cards from the server. If there are none, informs the player and throws `OperationCanceled`.
    Task<> ShowAsync(bool withCloseButton = true, std::optional<float> lineShrinkLength = {}) override;
    Task<> ShowAsync(Progress response, bool withLiveButton = true);
    /// Lets the player add the latest stamp to each card. Completes when the popup is closed.
    Task<> ShowWithGetAnimationAsync(Progress response);

    FIELDS(_cardImage, _textMessage, _stampArea, copied(_cellBase), _nextButton, _closeButton, _stampGetButton,
           _completeAnim, _buttonCanvasGroup, _skipAnimButton, _fullscreenNextOrCloseButton, _liveButton)

  private:
    struct Entry {
        StampCardMaster::Row master;
        int sequence, leftCount;
    };

    void SetCards(const Progress& response);
    const Entry& Current() const { return _cards.at(_index); }
    bool HasNextCard() const { return _index + 1 < _cards.size(); }
    bool IsFull() const;

    void CommonInitialize(bool hiddenCloseButton);
    Task<> OpenLiveModesAsync();
    Task<> RenderAsync(bool forAnimation);
    void SetTextFade(DefinedGameTextType message);
    void ClearText();

    Task<> BrowseAsync(bool withLiveButton, bool withCloseButton, std::optional<float> lineShrinkLength);
    Task<> ShowCardAsync();

    Task<> SetDataAsync();
    Task<> ShowNextStampAsync();
    Task<> PlayAnimationAsync();
    Task<> PressStampAsync();
    Task<> PlaySkippableAsync(int framesBeforeSkip, std::function<Task<>(CancellationToken)> play);

    Ptr<RawImage> _cardImage;
    Ptr<Label> _textMessage;
    Ptr<Transform> _stampArea;
    Ptr<StampCardCell> _cellBase;
    Ptr<Button> _nextButton, _closeButton, _stampGetButton, _skipAnimButton, _fullscreenNextOrCloseButton, _liveButton;
    Ptr<Animation> _completeAnim;
    Ptr<CanvasGroup> _buttonCanvasGroup;

    Zarodor::AutoCancellationTokenSource _loadCanceller{*this}, _animationCanceller{*this};
    Tween _messageFadeSequence;
    std::vector<Ptr<StampCardCell>> _cellList; ///< for the current card
    std::vector<Entry> _cards;
    size_t _index = 0;
};

} // namespace Zav
