#pragma once
#include "client/ui/decks/DeckCardSelectBase.h"

namespace Zav {

class RaveTrendPanel;

/// The choice of the card for one slot of a club's deck.
class RaveDeckCardSelectPresenter : public DeckCardSelectBase {
  public:
    static Task<> LoadAsync(int eventId, int clubId, int index);

    using DeckCardSelectBase::InitializeAsync;
    Task<> InitializeAsync(int eventId, int clubId, int index, std::string title);
    Task<> OpenAsync() override;

    MORE_FIELDS(DeckCardSelectBase, _trendPanel)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override;
    Task<bool> PutAsync(int cardId) override;

  private:
    Ptr<RaveTrendPanel> _trendPanel;

    int _eventId = 0, _clubId = 0;
    size_t _index = 0; ///< the slot
};

} // namespace Zav
