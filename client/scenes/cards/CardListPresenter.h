#pragma once
#include "client/data/GameText.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardListView;
struct CardListContext;

/// Shows cards under the caller's title, and hands over those that the player taps.
class CardListPresenter : public StandardSceneBase {
  public:
    using OnSelected = std::function<void(const std::shared_ptr<Card>&)>;

    using StandardSceneBase::InitializeAsync;
    /// Share the context between visits: it keeps the place in the list.
    Task<> InitializeAsync(OnSelected onSelected, std::vector<std::shared_ptr<Card>> cards,
                           DefinedGameTextType sceneName, std::shared_ptr<CardListContext> context);
    Task<> FinishOpenAsync() override;

    /// Opens the list of all of the player's cards, each of which leads to its details.
    static Task<> LoadMemberListAsync();

    MORE_FIELDS(StandardSceneBase, _view)

  private:
    Ptr<CardListView> _view;
};

} // namespace Zav
