#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// A list of favourites: whether it contains the song, and a field to edit its name.
class MusicFavoriteCheck : public Component {
  public:
    void Show(bool isFavorite, const std::string& deckName);
    void SetName(const std::string& deckName) { _text->SetText(deckName); }
    bool IsOn() const { return _toggle->IsOn(); }
    const Stream<std::string>& OnEndEdit() const { return _text->OnEndEdit(); }

    FIELDS(_toggle, _text)

  private:
    Ptr<Toggle> _toggle;
    Ptr<ZavInputField> _text;
};

/// Adds a song to the player's lists of favourites, and renames the lists. A new name is saved at once.
class MusicFavoritePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. The callback runs after OK, and again if the change is reverted because the
    /// server has refused it; by then the screen may have been closed.
    Task<> ShowAsync(int musicId, std::function<void()> onOkCallback);

    FIELDS(_checkArea, copied(_checkBase))

  private:
    Ptr<Transform> _checkArea;
    Ptr<MusicFavoriteCheck> _checkBase;
};

} // namespace Zav
