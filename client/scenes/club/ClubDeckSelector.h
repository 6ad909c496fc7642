#pragma once
#include "client/Namespace.h"
#include "engine/core/Stream.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class LoopText;

/// Selects which of the player's layouts the club shows.
class ClubDeckSelector : public Component {
  public:
    /// Call once.
    void Initialize();
    /// Fires when a layout is shown, including the first one.
    const Stream<>& OnChange() const { return _onChange; }

    FIELDS(_deckNameText, _layoutButton, _prevArrow, _nextArrow)

  private:
    /// The index of the layout that the club shows.
    int FindVisualDeck() const;
    Task<> ShowAsync(int index);
    Task<> ShowDeckListAsync();

    Ptr<LoopText> _deckNameText;
    Ptr<Button> _layoutButton, _prevArrow, _nextArrow;

    std::vector<int> _deckIds;
    ReactiveProperty<int> _index;
    Subject<> _onChange;
    Zarodor::AutoCancellationTokenSource _deckNameCanceller{*this};
};

} // namespace Zav
