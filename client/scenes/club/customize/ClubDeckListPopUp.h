#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Club.h"

namespace Zav {

class ZavInputField;

/// A layout of the player's club, with its buttons.
class ClubDeckView : public Component {
  public:
    void SetData(ClubDeck deck);

    const Stream<std::string>& OnEditName() const;
    const Event<>& OnShowEffect() const;
    const Event<>& OnSetVisualDeck() const;
    const Event<>& OnReset() const;

    void Awake() override;

    FIELDS(_thumbnail, _defaultThumbnail, _name, _showEffectButton, _setVisualDeckButton, _setVisualDeckButtonText,
           _resetButton)

  private:
    Task<> ShowThumbnailAsync(ClubDeck deck, CancellationToken token);

    Ptr<RawImage> _thumbnail;
    Ptr<GameObject> _defaultThumbnail; ///< shown if there is no thumbnail
    Ptr<ZavInputField> _name;
    Ptr<Button> _showEffectButton, _setVisualDeckButton, _resetButton;
    Ptr<Label> _setVisualDeckButtonText;
    Zarodor::AutoCancellationTokenSource _thumbnailCanceller{*this};
};

/// Lists the layouts of the player's club.
class ClubDeckListPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    /// Fires when another layout is selected for the club, or the selected one changes.
    const Stream<>& OnSetVisualDeck() const { return _onSetVisualDeck; }

    MORE_FIELDS(ZavPopupContentBase, _viewBase)

  private:
    void Listen(const ClubDeckView& view, int deckId);
    /// Updates the view of a changed layout.
    void Refresh(int deckId);
    Task<> RenameAsync(int deckId, std::string name);
    Task<> SetVisualDeckAsync(int deckId);
    Task<> ResetAsync(int deckId);

    Ptr<ClubDeckView> _viewBase;
    std::map<int, Ptr<ClubDeckView>> _views; ///< by layout id
    Subject<> _onSetVisualDeck;
};

} // namespace Zav
