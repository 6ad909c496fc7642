/*
 * Shows client widgets with fixed sample data, so that they can be looked at without playing the
 * game. `SampleWidgets` fills the widgets that already lie in a scene when it starts, while the
 * `PREVIEW` blocks build popups and views of their own. The popups there are created first, then
 * given their contents, and shown last, with an await between the steps that take time. Cards come
 * from the current player through `OwnCards`, so the player's data must be loaded before any of
 * that runs.
 */
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/popups/SimplePopup.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardDetailPopup.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/cards/CardTitleView.h"
#include "client/ui/cards/Live2DCardIcon.h"
#include "client/ui/cards/UnitListView.h"
#include "client/ui/controls/InSceneLoading.h"
#include "client/ui/controls/NeedManualModeButton.h"
#include "client/ui/controls/RadarChart.h"
#include "client/ui/controls/ReviewStar.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "client/ui/popups/HorizontalLayoutElement.h"
#include "client/ui/popups/TipsPopUp.h"
#include "client/ui/profile/ProfileView.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/RequiredStockList.h"
#include "client/ui/stocks/RewardDetails.h"
#include "client/ui/stocks/StockElements.h"
#include "client/ui/stocks/StockListElement.h"
#include "client/ui/stocks/UseItemSelectView.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "engine/scene/Template.h"
#include "shared/masters/CommonValueMaster.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

constexpr int PremiumCardId = 70001, MysteryBoxId = 9801;

// Gives back the component of the new copy, which is already placed below `parent`. The path names
// a template among the built-in assets.
template <class T> T& Make(const std::string& path, Transform& parent) {
    return AssetStore::BuiltIn()->Load<Template>(path)->Instantiate<T>(&parent);
}

// Copies the pointers and not the cards, so two calls give the same card objects in the order of
// `Cards()`. The callers index up to 2, which takes a player with at least three cards.
std::vector<CardPtr> OwnCards() {
    std::vector<CardPtr> cards;
    for (const auto& [id, card] : Player::Data()->Cards())
        cards.push_back(card);
    return cards;
}

} // namespace

/// Fills the widgets of Widgets.scene.
class SampleWidgets : public Component {
  public:
    // Relies on the scene: two `ProfileView`s and one of each other widget have to lie below this
    // object.
    void Start() override {
        const auto cards = OwnCards();
        // The tags in the nickname and the long comment show what the plate does with such text,
        // next to the player's own profile on the first plate.
        UserProfile other{.Id = 2, .Nickname = "<b>Ferry</b> Fan", .Honors = {2, 3}, .ProfileCard = cards.back()};
        other.Level.Value = 87;
        other.Comment = "Looking for people to play the night sets with. Any difficulty is welcome, bring snacks!";
        const auto plates = GetComponentsInChildren<ProfileView>();
        plates[0]->SetData(*Player::Data()->Profile);
        plates[1]->SetData(other);
        // `Forget` lets the loading run on by itself, so the remaining widgets are filled without
        // waiting for it.
        Get<CardIconAndParametersView>().SetDataAsync(cards[0], cards[2]).Forget();
        Get<CardTitleView>().SetData(*cards[0]);
        Get<Live2DCardIcon>().SetLive2DAsync(cards[0], 0, 6).Forget();
        Get<UsingNumberGauge>().SetData(3, 10, true);
        // Multiplies before it divides, since 7 / 10 alone would be 0 in whole numbers. A limit of
        // 5 gives 35 / 10, thus 3.
        Get<ReviewStar>().Render(GetValue(CommonValueType::EpisodeCommentRatingLimit) * 7 / 10);
        Get<RadarChart>().AnimateAsync({0.9f, 0.5f, 0.7f, 0.3f, 1}, 0.2f).Forget();
        Get<RequiredStockList>().Add(301, 2);
        // A second row in the same list, reset at once, shows the row without a stock beside the
        // filled one.
        Get<RequiredStockList>().Add().ResetData();
        Get<NeedManualModeButton>().ChangeValue(true);
        Get<UnitListView>().Initialize();
        Get<UnitListView>().Select(1);
        Get<UnitListView>().SetBadges({{5, 2}});
    }

  private:
    // Passes true to find widgets that are switched off as well. The result is dereferenced
    // directly, so the widget must exist.
    template <class T> T& Get() const { return *GetComponentInChildren<T>(true); }
};

PREVIEW(EventCardList) {
    const auto context = std::make_shared<CardListContext>();
    const auto bonus = std::make_shared<EventSpecificBonusMaster>();
    bonus->CharacterIds = {1, 3};
    bonus->AttributeId = 1;
    context->EventSpecificBonusMaster = bonus;
    // This is the same object as the second card of the list below, because `OwnCards` hands out
    // shared pointers.
    context->SelectingCard = OwnCards()[1];
    auto& list = Make<CardListView>("ui/cards/CardList", Preview::Stage());
    list.gameObject().rect().SetOffsets({64, 0}, {728, 144}); // as narrow as beside a deck
    list.Initialize(OwnCards(), context, bonus);
    return Done();
}

PREVIEW(ManyRewards) {
    using enum RewardCategory;
    // The coin comes twice, with 2000 and 400, to show two entries of one stock. The stamp's id is
    // taken from the first row of its table, which therefore must not be empty.
    return RewardListPopup::ShowAsync("Presents", "You received these presents.",
                                      {{Stock, StockMaster::CoinId, 2000},
                                       {Card, PremiumCardId, 1},
                                       {Stock, MysteryBoxId, 2},
                                       {DuplicateCard, 10001, 1},
                                       {Stock, StockMaster::CoinId, 400},
                                       {Bgm, 2, 1},
                                       {Honor, 2, 1},
                                       {Stamp, (*StampMaster::GetList().begin())->Id, 1},
                                       {CardParameterOverwriter, 20001, 1}});
}
PREVIEW(OneReward) { return RewardListPopup::ShowAsync("Mission complete", "", {{RewardCategory::Stock, 1, 50}}); }
PREVIEW(OneHonor) { return RewardListPopup::ShowAsync("A new title", "", {{RewardCategory::Honor, 3, 1}}); }
PREVIEW(AudioDramaDetailPopup) { return ShowRewardDetailAsync(RewardCategory::AudioDrama, 9001); }

PREVIEW(CardDetailPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<CardDetailPopup>();
    // The card is made from its id, so the player need not own it.
    co_await popup->ShowAsync(Card::CreatePerfectCard(PremiumCardId));
}

PREVIEW(TipsPopUp) {
    return TipsPopUp::ShowAsync(DefinedGameTextType::Help, "ondemand/tips/SingleLive_{0:00}.jpg", true, nullptr,
                                [](bool) {});
}

PREVIEW(PopupElements) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle("Buy the lantern string?");
    // The reference points into an element of the popup and is used only while `popup` is held
    // here.
    auto& required = (co_await popup->AddComponentAsync<RequiredStockListElement>())->List();
    required.Add(301, 2);
    required.Add(304, 5000);
    required.Add(10001, 1, RewardCategory::DuplicateCard).ToggleCover(true, "Not used");
    co_await (co_await popup->AddComponentAsync<StockListElement>())->SetStocks({{101, 3}, {601, 1}, {403, 12}});
    const auto row = co_await popup->AddComponentAsync<HorizontalLayoutElement>();
    row->LayoutGroup().SetSpacing(24);
    // The first entry spells out the pair, which fixes the type for the braces of the second. Each
    // number is created with the row as its parent instead of the popup, so the two stand side by
    // side.
    for (const auto& [stockId, count] : {std::pair(StockMaster::CoinId, 54), {StockMaster::FreeDiamondId, 25}})
        (co_await popup->CreateComponentAsync<StockNumElement>(Ptr<Transform>(row->transform())))
            ->Render(*StockMaster::Get(stockId), "Your", count);
    co_await popup->AddCancelButtonAsync();
    const auto buy = co_await popup->AddBuyButtonAsync();
    popup->MakeCloseButton(*buy, "Buy", true);
    buy->SetStockCount(1200);
    co_await BindFramelessIconAsync(*StockMaster::Get(StockMaster::CoinId), buy->StockImage());
    // Comes last, when the elements, both buttons and the coin icon are in place; before it, the
    // popup would appear half filled.
    co_await popup->ShowAsync();
}

PREVIEW(FullScreenPopup) {
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<FullScreenPopupContentBase>();
    popup->SetTitle("Choose items");
    const OrderedMap<int, int> items{{101, 12}, {102, 5}, {103, 1}};
    const auto choice = std::make_shared<StandardUseItemSelectModel>(0, 3000, items);
    auto& view = Make<UseItemSelectView>("ui/stocks/SheetUseItemSelectView", popup->transform());
    view.Show(choice);
    // Cells are asked for after `Show`, which gives the view its items; index 1 is the second
    // cell.
    view.Cells()[1]->ShowEmphasisFrame();
    // Changes the model after the view has received it. Both share one object, so the view has to
    // follow the new selection.
    choice->SetRecommendedSelections();
    co_await popup->ShowAsync();
}

PREVIEW(InSceneLoading) { return InSceneLoading::ShowAsync(95); }

} // namespace Zav

COMPONENT(Zav::SampleWidgets)
