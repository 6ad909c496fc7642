#pragma once
#include "client/data/GameText.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

class CardListView;
struct CardListContext;

/// Lists cards under the caller's title, and passes each tapped card to `onSelected`.
class CardListPresenter : public StandardSceneBase {
  public:
    using OnSelected = std::function<void(const std::shared_ptr<Card>&)>;

    using StandardSceneBase::InitializeAsync;
    /// Share the context between visits, because it stores the scroll position.
    Task<> InitializeAsync(OnSelected onSelected, std::vector<std::shared_ptr<Card>> cards,
                           DefinedGameTextType sceneName, std::shared_ptr<CardListContext> context);
    Task<> FinishOpenAsync() override;

    /// Opens the list of all the player's cards, each of which opens its details.
    static Task<> LoadMemberListAsync();

    MORE_FIELDS(StandardSceneBase, _view)

  private:
    Ptr<CardListView> _view;
};

} // namespace Zav
