#include "client/live/modes/allstar/AllStarUnitDeckCardSelectBase.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/live/LiveStartAllStarDeckInfoBase.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"

namespace Zav {
namespace {

/// The scroll position when the player left the list for the details of a card.
PerLogin<float> savedScrollPosition;

} // namespace

Task<> AllStarUnitDeckCardSelectBase::InitializeAsync(std::shared_ptr<LiveStartAllStarDeckInfoBase> deck, int index,
                                                      std::string category) {
    _titleHeaderModule->UpdateData(category, DefinedGameTextType::MemberChangeSelect);
    _deck = std::move(deck);
    _before = _deck->AllCards.at(size_t(index));
    _afterCardView->SetDataAsync(nullptr, _before).Forget();

    auto context = std::make_shared<CardListContext>();
    context->IsSelectable = [deck = _deck, before = _before](const CardPtr& card) {
        return card == before || std::ranges::find(deck->AllCards, card) == deck->AllCards.end();
    };
    context->ScrollPosition = std::exchange(*savedScrollPosition, 0.f);
    context->IconSettings.OnBeforeOpenCardDetail = [list = _listView](const CardPtr&) {
        savedScrollPosition = list->GetContentPosition();
    };
    AddSE(_listView->OnSelected())
        .Subscribe([this](const CardPtr& card) {
            _after = card;
            _afterCardView->SetDataAsync(_after, _before).Forget();
        })
        .AddTo(*this);
    _listView->Initialize(_deck->GetUsableCards(), std::move(context));
    AddSE(_decideButton->OnClick()).Subscribe([this, index] { DecideAsync(index).Forget(); });
    return _beforeCardView->SetDataAsync(_before);
}

/// Deciding without a choice empties the slot.
Task<> AllStarUnitDeckCardSelectBase::DecideAsync(int index) {
    if (std::exchange(_isDeciding, true))
        co_return;
    const Disposing end{Disposable([this] { _isDeciding = false; })};
    if (_after != _before)
        co_await _deck->SetCardAsync(
            [index, id = _after ? _after->Id : 0](std::vector<int>& ids) { ids.at(size_t(index)) = id; });
    co_await SceneManager::BackAsync();
}

} // namespace Zav
