/*
 * Tests how a player picks the profile card, the favourite cards and the card that gives the
 * screens their look. The choice lives in temporary ids in the client's Player and not in the
 * model, so it outlasts a model object and reaches the stored profile only through a save.
 * ResetFavoriteSettingCards fills these ids from the profile, so it has to run after the profile
 * was edited. Some tests call the model directly, the others walk through the scenes to see when a
 * choice is kept and when it is dropped.
 */
#include "client/data/player/Player.h"
#include "client/data/saves/HomeBackgroundSaveData.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectModel.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectPresenter.h"
#include "localserver/game/Player.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using testing::ElementsAre;

// Slot 0 is the profile card, the slots after it are the favourites, and the id 0 means an empty
// slot. After SetUp the slots hold plain[0], plain[1] and four zeros, and the UI card is
// navigationIds[0].
class FavoriteCardSelectTest : public GameFixture {
  protected:
    using CardPtr = std::shared_ptr<Card>;

    /// Ordinary cards, and a navigation card that can no longer grow.
    void SetUp() override {
        GameFixture::SetUp();
        for (const auto& [id, card] : Player::Data()->Cards())
            plain.push_back(card);
        for (const auto& row : CardMaster::GetList())
            if (row->Rarity()->IsNavigationCard())
                navigationIds.push_back(row->Id);
        // Ends the setup before navigationIds[0] is read from an empty list. A fatal failure here
        // also keeps the test body from running.
        ASSERT_GE(navigationIds.size(), 1u);
        EditPlayer([&](LocalServer::Player& player) {
            // Has to come first, so that the lookup for UiCard below finds this card in the map.
            player.data.Cards()[navigationIds[0]] =
                Card::CreatePerfectCard(navigationIds[0], true, CardIllustType::MaxLimitBreak);
            player.data.Profile->FavoriteCardConfig.EnableNavigationCard = true;
            player.data.Profile->ProfileCard = player.data.Cards()[plain[0]->Id];
            player.data.Profile->FavoriteCards = {player.data.Cards()[plain[1]->Id]};
            player.data.Profile->UiCard = player.data.Cards()[navigationIds[0]];
        });
        Player::ResetFavoriteSettingCards();
    }
    static CardPtr Own(int id) { return Player::Data()->Cards().at(id); }
    static std::vector<int> Slots() { return Player::TempFavoriteSettingCardIds->value(); }

    // Taken before EditPlayer gives the client new card objects. Use them for their ids and get
    // the current object through Own. The tests need at least three.
    std::vector<CardPtr> plain;
    std::vector<int> navigationIds;
};

TEST_F(FavoriteCardSelectTest, SlotsAreFilledSwappedAndEmptied) {
    const int first = plain[0]->Id, second = plain[1]->Id, third = plain[2]->Id;
    FavoriteCardSelectModel model;
    EXPECT_FALSE(model.IsChanged());
    model.SelectIndex(1);
    EXPECT_FALSE(model.Context->IsSelectable(Own(first))) << "it is in another slot";
    // Naming the same slot again takes the selection back, so no slot is waiting when the next
    // card is picked.
    model.SelectIndex(1);
    EXPECT_FALSE(model.IsChanged());

    // Card first, slot second: the card is held until slot 2 is named and then goes there.
    model.SelectCard(Own(third));
    model.SelectIndex(2);
    EXPECT_THAT(Slots(), ElementsAre(first, second, third, 0, 0, 0));
    // Two slots in a row swap their contents: slot 3 gets `first`, and slot 0 gets the 0 that was
    // in slot 3.
    model.SelectIndex(0);
    model.SelectIndex(3);
    EXPECT_THAT(Slots(), ElementsAre(0, second, third, first, 0, 0));
    // Removal leaves a gap at slot 1. The cards behind it do not move up.
    model.SelectIndex(1);
    EXPECT_TRUE(model.IsRemovable());
    model.RemoveSelectedCard();
    EXPECT_THAT(Slots(), ElementsAre(0, 0, third, first, 0, 0));
    EXPECT_TRUE(model.IsChanged());
}

TEST_F(FavoriteCardSelectTest, AVisitToACardKeepsTheChoice) {
    {
        // The block ends the model's life, so what `again` finds can only come from the temporary
        // ids.
        FavoriteCardSelectModel model;
        model.SelectUiFrame();
        model.RemoveSelectedCard();
    }
    FavoriteCardSelectModel again;
    again.SelectUiFrame();
    EXPECT_FALSE(again.IsRemovable()) << "the removed card is back";
    EXPECT_TRUE(again.IsChanged());

    // Now without a change, but with the cards loaded anew in between. The comparison has to go by
    // id, since comparing objects would report a change for the same cards.
    Player::ResetFavoriteSettingCards();
    {
        FavoriteCardSelectModel untouched;
    }
    EditPlayer([](LocalServer::Player&) {}); // loads new objects for the same cards
    EXPECT_FALSE(FavoriteCardSelectModel().IsChanged());
}

TEST_F(FavoriteCardSelectTest, OnlyAGrownNavigationCardGivesTheScreensTheirLook) {
    FavoriteCardSelectModel model;
    // An ordinary card is picked and then offered to the UI frame, which must refuse it and keep
    // the navigation card from SetUp.
    model.SelectCard(Own(plain[2]->Id));
    EXPECT_FALSE(model.UiIconInteractable());
    model.SelectUiFrame();
    EXPECT_EQ(*Player::TempUiSettingCardId, navigationIds[0]);

    model.SelectUiFrame();
    model.RemoveSelectedCard();
    EXPECT_EQ(*Player::TempUiSettingCardId, 0);
    // With the automatic setting, a navigation card put into a favourite slot also fills the empty
    // UI frame, which is not tapped here.
    model.Config.EnableAutoUiSetting = true;
    model.SelectIndex(4);
    model.SelectCard(Own(navigationIds[0]));
    EXPECT_EQ(*Player::TempUiSettingCardId, navigationIds[0]);
}

TEST_F(FavoriteCardSelectTest, AFailedSaveKeepsTheStoredCards) {
    const auto owner = std::make_shared<FavoriteCardSelectModel>();
    FavoriteCardSelectModel& model = *owner;
    model.SelectIndex(0);
    model.RemoveSelectedCard();
    // Fails a single call, so the second save below goes through with the same choice still in
    // place.
    FailCall("UpdateFavoriteCardsAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    EXPECT_ANY_THROW(Run(model.SaveAsync()));
    // The removal may show in the profile only once the server has accepted it.
    EXPECT_EQ(Player::Data()->Profile->ProfileCard, Own(plain[0]->Id));
    Run(model.SaveAsync());
    EXPECT_FALSE(Player::Data()->Profile->ProfileCard);
    EXPECT_FALSE(model.IsChanged());
}

TEST_F(FavoriteCardSelectTest, DiscardedChangesAreGoneAlsoOnTheWayBack) {
    // Two visits lie on the scene stack with CardTop between them. The card is removed and the
    // change discarded in the upper one, and going back to the lower one must show plain[1] in
    // slot 1 again.
    Run(FavoriteCardSelectPresenter::LoadAsync());
    Open<CardTopPresenter>();
    Run(FavoriteCardSelectPresenter::LoadAsync());
    Do({"tap First", "tap RemoveButton", "back"});
    Answer("Return without saving", "OK");
    Do({"wait CardTop", "settle", "back", "wait FavoriteCardSelect", "settle"});
    EXPECT_EQ(Slots()[1], plain[1]->Id);
}

TEST_F(FavoriteCardSelectTest, AVisitToACardKeepsTheSwitchesAndTheCardsRemoval) {
    Open<CardTopPresenter>();
    // Opens the screen, turns navigation cards off and automatic hiding on, then holds the profile
    // card, which leads to CardDetail.
    const auto change = [this] {
        Run(FavoriteCardSelectPresenter::LoadAsync());
        Do({"tap ConfigButton", "tap Navigation/Off", "tap AutoHide/On", "tap Popup/\"OK\"", "settle", "hold Profile"});
    };
    // A reference to the live profile, so each expectation reads what is stored at that moment.
    const UserProfile& profile = *Player::Data()->Profile;
    // First round: after the visit to the card the screen still asks about unsaved changes, so the
    // switches were kept. They are then discarded, and saving from a new visit must store the old
    // values.
    change();
    Do({"wait CardDetail", "settle", "back", "wait FavoriteCardSelect", "settle", "back"});
    Answer("Return without saving", "OK");
    Do({"wait CardTop", "settle"});
    Run(FavoriteCardSelectPresenter::LoadAsync());
    Do({"tap DecideButton", "wait CardTop", "settle"});
    EXPECT_TRUE(profile.FavoriteCardConfig.EnableNavigationCard);
    EXPECT_FALSE(profile.HomeScreenDisplayConfig.EnableAutoHideUi);

    // Second round: the profile card is unset on its own page. Coming back must keep that removal
    // together with both switches, and one save stores all three.
    change();
    Do({"tap UnsetProfileCardButton", "wait SetProfileCardButton", "back", "wait FavoriteCardSelect", "settle",
        "tap DecideButton", "wait CardTop"});
    EXPECT_FALSE(profile.ProfileCard);
    EXPECT_FALSE(profile.FavoriteCardConfig.EnableNavigationCard);
    EXPECT_TRUE(profile.HomeScreenDisplayConfig.EnableAutoHideUi);
}

TEST_F(FavoriteCardSelectTest, ARefusedDisplayIsNotKept) {
    Run(FavoriteCardSelectPresenter::LoadAsync());
    WaitFor<FavoriteCardSelectPresenter>();
    FailCall("SetCharacterDisplayConfigAsync", ApiStatusCode::ConditionNotSatisfied);
    AllowError("SetCharacterDisplayConfigAsync");
    Do({"tap BackgroundConfigButton", "tap Popup/\"Card picture\"", "tap Popup/\"Apply\"", "tap Popup/\"OK\""});
    // The mode is kept in the client's own save data, so it may be written only after the server
    // has agreed. Live2D is the mode from before the refusal.
    EXPECT_EQ(HomeBackgroundSaveData::Load().Mode, HomeBackgroundMode::Live2D);
}

} // namespace
} // namespace Zav
