#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardIconAndParametersView;
class CardListView;
class RaveTrendPanel;

/// The choice of the card for one slot of a club's deck.
class RaveDeckCardSelectPresenter : public StandardSceneBase {
  public:
    static Task<> LoadAsync(int eventId, int clubId, int index);

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int eventId, int clubId, int index, std::string title);
    Task<> OpenAsync() override;

    MORE_FIELDS(StandardSceneBase, _beforeCardView, _afterCardView, _listView, _decideButton, _trendPanel)

  protected:
    BackgroundModule::Mode BackgroundMode() const override { return BackgroundModule::Mode::Texture; }
    std::string BackgroundTexturePath() const override { return _backgroundTexture; }

  private:
    void ShowList(std::vector<int> deckCardIds, int index);
    Task<> DecideAsync(int eventId, int clubId, int index);

    Ptr<CardIconAndParametersView> _beforeCardView, _afterCardView;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton;
    Ptr<RaveTrendPanel> _trendPanel;

    std::string _backgroundTexture;
    std::shared_ptr<Card> _before, _after; ///< null for an empty slot, and until a card is chosen
    bool _isDeciding = false;
};

} // namespace Zav
