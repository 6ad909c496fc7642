/*
 * Fills a card list screen with the cards, title and tap handler its caller passes, and supplies
 * one ready configuration: the player's own cards, with a tap opening the card's details. The
 * "CardList" link and the debug starter both go through that configuration, so they show the same
 * list. The context travels with the cards into the view, so list state lives outside the screen
 * itself.
 */
#include "client/scenes/cards/CardListPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/ui/cards/CardListView.h"

namespace Zav {
namespace {

// A tap handler returns nothing to await, so the load is started and left to run by itself.
void OpenDetail(const CardPtr& card) { OpenScreenAsync<CardDetailPresenter>(card).Forget(); }

Task<> ShowMemberList(CardListPresenter& screen, std::shared_ptr<CardListContext> context) {
    return screen.InitializeAsync(OpenDetail, GetOwnedCards(), DefinedGameTextType::MemberList, std::move(context));
}

} // namespace

class CardListDebugStarter : public ZavDebugStarter<CardListPresenter> {
  protected:
    Task<> InitializeAsync(CardListPresenter& scene) override {
        return ShowMemberList(scene, std::make_shared<CardListContext>());
    }
};

Task<> CardListPresenter::InitializeAsync(OnSelected onSelected, std::vector<std::shared_ptr<Card>> cards,
                                          DefinedGameTextType sceneName, std::shared_ptr<CardListContext> context) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, sceneName);
    _view->Initialize(std::move(cards), std::move(context));
    AddSE(_view->OnSelected()).Subscribe(std::move(onSelected));
    return Done();
}

Task<> CardListPresenter::FinishOpenAsync() {
    if (IsInFirstTutorial())
        _view->ShowTutorialNavigator();
    return StandardSceneBase::FinishOpenAsync();
}

Task<> CardListPresenter::LoadMemberListAsync() {
    // The lambda owns the context, so running it again would hand the same object to the new
    // screen instead of starting with a fresh one.
    return SceneManager::LoadSceneAsync<CardListPresenter>(
        [context = std::make_shared<CardListContext>()](CardListPresenter& screen) {
            return ShowMemberList(screen, context);
        });
}

} // namespace Zav

COMPONENT(Zav::CardListPresenter)
COMPONENT(Zav::CardListDebugStarter)

HREF_TARGET(Scene, "CardList", [](const Zav::HrefValue&) { return Zav::CardListPresenter::LoadMemberListAsync(); })
