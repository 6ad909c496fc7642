/*
 * Checks the screens about a single character: album, rank rewards, missions, stories, the choice
 * of characters and the way back between them. Most tests shape the master tables and the server's
 * player first, then open a screen or call its model directly. SetBonus fixes a character's rank,
 * on which stories, rewards and limits depend. A CharacterSceneContext is handed from screen to
 * screen and carries the character, the album's tab and its scroll position, so several tests
 * check what survives in it. SlowAlbumTest adds delayed server calls to test the order in which
 * taps take effect.
 */
#include "client/api/ApiClient.h"
#include "client/api/ServiceCaller.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/characters/CharacterSelectPresenter.h"
#include "client/scenes/characters/CharacterTopPresenter.h"
#include "client/scenes/characters/album/CharacterAlbumListView.h"
#include "client/scenes/characters/album/CharacterAlbumModel.h"
#include "client/scenes/characters/album/CharacterAlbumPresenter.h"
#include "client/scenes/characters/chapters/CharacterChapterSelectPresenter.h"
#include "client/scenes/characters/chapters/CharacterRankDetailView.h"
#include "client/scenes/characters/chapters/DigRankRewardPopup.h"
#include "client/scenes/characters/chapters/ParameterLimitUnlockPopup.h"
#include "client/scenes/characters/missions/CharacterMissionPopup.h"
#include "client/ui/cards/CardIllustExpandView.h"
#include "framework/assetmanagement/FileDownloader.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterRankRewardMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/NavigationCardConfigMaster.h"
#include "shared/services/IEpisodeService.h"
#include "tests/support/GameFixture.h"
#include "tests/support/SlowCalls.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

constexpr int Ilka = 1, Teo = 2, Nerys = 5;

class CharactersTest : public GameFixture {
  protected:
    static std::shared_ptr<CharacterSceneContext> About(int characterId) {
        return std::make_shared<CharacterSceneContext>(CharacterMaster::Get(characterId));
    }
    // Sets the rank to exactly this number by taking away what the cards would add. It clears the
    // affection of all cards, not just those of this character.
    void SetBonus(int characterId, int bonus) {
        EditPlayer([=](LocalServer::Player& player) {
            for (auto& [id, card] : player.data.Cards())
                card->Affection = 0; // leaves the bonus as the whole rank
            player.data.Inventory.BonusDigRankLevel[characterId] = bonus;
        });
    }
};

TEST_F(CharactersTest, TheAlbumKnowsWhatUnlocksEachIllustration) {
    constexpr int Missing = 10001, Fresh = 10002, OnlyUpgraded = 10003;
    // The values 3999 and 4000 lie on the two sides of the border for premium pictures. Rarity 5
    // starts with its LimitBreak picture and so has no Normal one.
    OverrideRows<RarityMaster>(R"({"Id": 3, "Value": 3999, "FirstCardIllustType": "Normal"},
                                  {"Id": 4, "Value": 4000, "FirstCardIllustType": "Normal"},
                                  {"Id": 5, "Value": 5000, "FirstCardIllustType": "LimitBreak"})");
    OverrideRows<CardMaster>(R"({"Id": 10001, "RarityId": 3}, {"Id": 10002, "RarityId": 4},
                                {"Id": 10003, "RarityId": 5})");
    EditPlayer([=](LocalServer::Player& player) {
        auto& cards = player.data.Cards();
        cards.erase(Missing);
        for (const int id : {Fresh, OnlyUpgraded})
            cards[id] = Card::CreateMinimumCard(id, CardIllustType::Normal);
        // With no limit breaks, an unlocked LimitBreak picture can come only from the rarity's
        // first picture.
        cards[OnlyUpgraded]->LimitBreakCount = 0;
    });
    auto album = CharacterAlbumCards::Collect(Ilka);
    // A card can have several pictures in one list, so an entry is found by Id and picture type
    // together.
    const auto statusOf = [&](const auto& items, int id, CardIllustType type) {
        const auto found = std::ranges::find_if(
            items, [=](const auto& item) { return item.Card->Id == id && item.Card->IllustType == type; });
        return found == items.end() ? "absent" : ToText(found->Status);
    };
    using enum CardIllustType;
    EXPECT_EQ(statusOf(album.Normal, Missing, Normal), "NotOwned");
    EXPECT_EQ(statusOf(album.Premium, Missing, MaxLimitBreak), "absent") << "below the rarity of premium pictures";
    EXPECT_EQ(statusOf(album.Normal, Fresh, Normal), "Unlocked");
    EXPECT_EQ(statusOf(album.Normal, Fresh, LimitBreak), "LimitBreakNeeded");
    EXPECT_EQ(statusOf(album.Premium, Fresh, MaxLimitBreak), "LimitBreakNeeded");
    // The card is owned, but this picture does not exist for it, so it is left out and not shown
    // as locked.
    EXPECT_EQ(statusOf(album.Normal, OnlyUpgraded, Normal), "absent");
    EXPECT_EQ(statusOf(album.Normal, OnlyUpgraded, LimitBreak), "Unlocked");

    // Both pictures of a card keep their order whichever way the rarity is sorted.
    std::erase_if(album.Normal,
                  [](const auto& item) { return item.Card->Id != Fresh && item.Card->Id != OnlyUpgraded; });
    // Three entries remain: one of OnlyUpgraded and two of Fresh. Reversing an ascending list
    // would put the LimitBreak picture of Fresh before its Normal one.
    CharacterAlbumListModel model(album.Normal);
    model.UpdateSetting({int(CharacterAlbumCardSortType::Rarity), SortDirection::Descending, {{0}, {0}}});
    const auto sorted = model.CurrentFilteredData();
    EXPECT_EQ(sorted.at(0).Card->Id, OnlyUpgraded);
    EXPECT_EQ(std::pair(sorted.at(1).Card->Id, sorted.at(1).Card->IllustType), std::pair(Fresh, Normal));
    EXPECT_EQ(std::pair(sorted.at(2).Card->Id, sorted.at(2).Card->IllustType), std::pair(Fresh, LimitBreak));
}

TEST_F(CharactersTest, OneRowListsAllThatARankBrings) {
    // Levels 2 and 3 both open at rank 5, so the row for that rank must show the effect of the
    // higher one, 1.5.
    ReplaceTable<ParameterLevelMaster>(R"({"Level": 1, "NeedsCharacterRank": 0}, {"Level": 2, "NeedsCharacterRank": 5},
                                          {"Level": 3, "NeedsCharacterRank": 5, "EffectValue": 1.5})");
    const std::string term = Always;
    // Holds the end of a row with its closing brace. Each row below opens its own brace and adds
    // Id and rank before it.
    const std::string gift = R"("Category": "Stock", "RewardId": 1, "Amount": 1, )" + term + "}";
    ReplaceTable<CharacterRankRewardMaster>(R"({"Id": 1, "Rank": 5, )" + gift + R"(, {"Id": 2, "Rank": 5, )" + gift +
                                            R"(, {"Id": 3, "Rank": 9999, )" + gift +
                                            R"(, {"Id": 4, "CharacterId": 2, "Rank": 6, )" + gift);
    auto rows = CharacterRankDetailModel::CreateAll({Ilka});
    std::erase_if(rows, [](const auto& row) { return row.Rank != 5 && row.Rank != 6 && row.Rank != 9999; }); // stories
    // Ranks 9999 and 5 remain, the higher one first. Rank 6 is missing because its reward belongs
    // to character 2.
    ASSERT_EQ(rows.size(), 2u);
    // Rank 9999 has a gift but no parameter level of its own.
    EXPECT_EQ(rows[0].EffectText(), "-");
    EXPECT_EQ(rows[1].Rewards.size(), 2u);
    EXPECT_THAT(rows[1].EffectText(), testing::HasSubstr("1.5"));
}

TEST_F(CharactersTest, ARisenLimitIsAnnouncedOnceAndARankBelowAllLevelsNever) {
    ReplaceTable<ParameterLevelMaster>(R"({"Level": 1, "NeedsCharacterRank": 5, "EffectValue": 1},
                                          {"Level": 2, "NeedsCharacterRank": 10, "EffectValue": 2})");
    // Carries what was noted from one call to the next, so the same object must be passed each
    // time.
    ParameterLimitUnlockPopup::Limits limits;
    SetBonus(Ilka, 4);
    // Rank 4 is below the first level. This call and those at rank 5 and at the end are run
    // without an answer, so they must finish without a popup.
    Run(ParameterLimitUnlockPopup::ShowAsync(limits));
    SetBonus(Ilka, 5); // the first limit is only noted
    Run(ParameterLimitUnlockPopup::ShowAsync(limits));
    SetBonus(Ilka, 10);
    // This call waits for the player, so it is started first, answered and only then run to its
    // end.
    Task<> shown = ParameterLimitUnlockPopup::ShowAsync(limits);
    Answer("+2.0%", "Close");
    Run(std::move(shown));
    Run(ParameterLimitUnlockPopup::ShowAsync(limits));
}

TEST_F(CharactersTest, AMissionThatTheTablesLackIsLeftOut) {
    // The server reports two missions, but the tables know just 101.
    AnswerCall("GetCharacterMissionStatusAsync",
               ToMessagePack(OrderedMap<int, CharacterMissionStatus>{{987654, {}}, {101, {}}}));
    EXPECT_EQ(Run(CharacterMissionPopup::GetData(Ilka)).size(), 1u);
}

TEST_F(CharactersTest, AStoryOpensWithTheRankOfItsCharacter) {
    constexpr int First = 2410021, Second = 2410022;
    // The condition names character 2 and rank 40, so 39 and 40 are the two sides of its border.
    OverrideRows<ConditionMaster>(R"({"Id": 2410022, "Value": [2, 40]})");
    // Resets the episodes at each opening, so both ranks start with the first story read and the
    // second one not.
    const auto openStories = [this](int rank) {
        EditPlayer([](LocalServer::Player& player) {
            player.data.Episodes = {{EpisodeCategory::Character, First, EpisodeStatus::ReadCompleted}};
        });
        SetBonus(Teo, rank);
        const auto context = About(Teo);
        Open<CharacterChapterSelectPresenter>(
            [context](CharacterChapterSelectPresenter& screen) { return screen.InitializeAsync(context); });
    };
    const IEpisodeService service = ApiClient::Create<IEpisodeService>();
    openStories(39);
    Do({"tap \"Proof\"", "expect Dig Rank of Teo Marrin is 40 or higher", "absent PlaybackIcon"});
    openStories(40);
    Do({"tap PlaybackIcon", "expect Read Episode"});
    // The server must accept the reading at the same rank at which the screen offers it.
    EXPECT_EQ(Run(service.ReadEpisodeAsync(EpisodeCategory::Character, Second, false, 1)).Episode.Status,
              EpisodeStatus::ReadCompleted);
}

TEST_F(CharactersTest, ARefusedClaimOfAUnitIsExplainedAndCanBeRepeated) {
    // The seven points raise the rank from 0 to 7 below, as the bonus starts at 0.
    OverrideRows<CharacterMissionMaster>(R"({"Id": 101, "RewardPoint": 7})"); // a veteran has completed it
    SetBonus(Ilka, 0);
    Open<CharacterSelectPresenter>([](CharacterSelectPresenter& screen) {
        return screen.InitializeAsync(std::make_shared<UnitModelsSceneBase::Context>());
    });
    FailCall("IMissionService/ReceiveAllCharacterMissionRewardPerUnitAsync", ApiStatusCode::BlockedUser);
    Do({"tap \"Collect all\""});
    Answer("already blocked", "OK"); // any refusal with a text of its own
    // The client must not count the reward in advance, because the server has refused it.
    EXPECT_EQ(Player::GetCharacterRank(Ilka), 0);
    StopFailing();
    Do({"tap \"Collect all\""});
    Answer("0 → 7", "Close");
    EXPECT_EQ(Player::GetCharacterRank(Ilka), 7);
    // Nothing is left to claim, so the button must not invite another call.
    Do({"disabled \"Collect all\""});
}

/// Before it opens, the player could turn to another unit, whose panels would then be filled with these characters.
TEST_F(CharactersTest, ARisenRankIsShownBeforeTheFaceHasLoaded) {
    // The face can't be loaded, so a popup that waited for it would stay away.
    FailDownload("adv_icon_001");
    // Agrees to each retry, but only after two seconds, which keeps the download open while the
    // popup should appear.
    Zarodor::AssetManagement::FileDownloader::SetRetryConfirm([](auto) {
        return Hold([](Held) -> Task<bool> {
            co_await Delay(2); // a slow connection
            co_return true;
        });
    });
    // The popup is never answered here, so its task is not waited for.
    ShowPopupAsync<DigRankRewardPopup>(Ilka, 0).Forget();
    RunFrames(60);
    EXPECT_TRUE(PopupRoot::AnyPopup());
}

TEST_F(CharactersTest, TheAlbumOfAnotherCharacterBeginsAtItsTop) {
    const auto context = About(Teo);
    Open<CharacterTopPresenter>([context](CharacterTopPresenter& screen) { return screen.InitializeAsync(context); });
    // The position lives in the context that both screens share. Changing the character has to
    // reset it, or Ilka's album would open in the middle.
    context->AlbumPosition = 100; // where the player left Teo's album
    context->UpdateCharacter(CharacterMaster::Get(Ilka));
    WaitFor<CharacterTopPresenter>();
    const auto& album = Open<CharacterAlbumPresenter>(
        [context](CharacterAlbumPresenter& screen) { return screen.InitializeAsync(context); });
    EXPECT_EQ(album.GetComponentInChildren<CharacterAlbumListView>()->GetContentPosition(), 0);
}

TEST_F(CharactersTest, TheAlbumBeginsWithItsFirstTab) {
    const auto context = About(Teo);
    Open<CharacterTopPresenter>([context](CharacterTopPresenter& screen) { return screen.InitializeAsync(context); });
    // Unlike the position, the tab is reset by entering through the tile, with the same character.
    context->AlbumTab = 1; // where the player left it
    Do({"tap Tiles/\"Album\""});
    WaitFor<CharacterAlbumPresenter>();
    EXPECT_EQ(context->AlbumTab, 0);
}

TEST_F(CharactersTest, BackFromACharacterLeadsToTheirUnitAndThenToTheCards) {
    Open<CardTopPresenter>();
    Open<CharacterSelectPresenter>([](CharacterSelectPresenter& screen) {
        return screen.InitializeAsync(std::make_shared<UnitModelsSceneBase::Context>());
    });
    const auto context = About(Ilka);
    Open<CharacterTopPresenter>([context](CharacterTopPresenter& screen) { return screen.InitializeAsync(context); });
    // Stands for a player who moved on to another character inside the screen. Back must lead to
    // the unit of Nerys and not to that of Ilka, with whom the screen was opened.
    context->Character = CharacterMaster::Get(Nerys);
    Do({"back"});
    WaitFor<CharacterSelectPresenter>();
    Do({"expect Nerys", "back"});
    WaitFor<CardTopPresenter>();
}

// Puts a filter into the service calls that can hold them back for a number of seconds.
class SlowAlbumTest : public CharactersTest {
  protected:
    // Members are initialized before the body of a constructor runs, so the filter already exists
    // here although it is declared below.
    SlowAlbumTest() { ServiceCaller::SetLastFilter(calls); }

    const std::shared_ptr<SlowCalls> calls = std::make_shared<SlowCalls>();
};

/// A navigation card first asks the server for what its gadget shows.
TEST_F(SlowAlbumTest, TheIllustrationThatWasTappedLastStaysLarge) {
    const int navigationCard = NavigationCardConfigMaster::GetList().ToList().front()->CardId;
    const auto& screen = Open<CharacterAlbumPresenter>(
        [context = About(Ilka)](CharacterAlbumPresenter& album) { return album.InitializeAsync(context); });
    const auto cells = screen.GetComponentsInChildren<CharacterAlbumListCell>();
    ASSERT_GE(cells.size(), 2);
    // Puts a chosen card into a cell, so the test does not depend on what the album lists first.
    const auto show = [&](size_t cell, int cardId) {
        const auto card = Card::CreateMinimumCard(cardId, CardIllustType::Normal);
        card->StackCount = 99;
        cells[cell]->UpdateData({card, CharacterAlbumCardStatus::Unlocked});
    };
    show(0, navigationCard);
    show(1, 10001);
    Do({"settle"});
    std::vector<CardIllustExpandView::State> states;
    // Subscribes after the cells have settled, so the list holds what the taps cause. The list is
    // declared first and thus outlives the subscription that writes to it.
    const Disposing listening = screen.GetComponentInChildren<CardIllustExpandView>(true)->OnStateChanged().Subscribe(
        [&](CardIllustExpandView::State state) { states.push_back(state); });
    // Set only now, so that opening the album was not slowed down.
    calls->seconds = 2;
    // The navigation card is tapped first and waits for the server; the plain card is tapped right
    // after it, while that call is still out.
    for (const size_t cell : {0, 1})
        cells[cell]->GetComponent<Button>()->Click();
    RunFrames(240);
    // Proves that the first tap did ask the server, without which the test would show nothing. Its
    // late answer must not take the place of the second picture.
    EXPECT_EQ(CountCalls("GetSugorokuPointAsync"), 1);
    EXPECT_EQ(states.back(), CardIllustExpandView::State::Fit);
}

} // namespace
} // namespace Zav
