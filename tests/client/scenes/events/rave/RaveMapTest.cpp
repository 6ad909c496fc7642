/*
 * Enters rave clubs from the map and checks which club is stored, also after refused calls, after
 * the end of the event and for a tier that is too low. Map tests load the scene, tap a club and
 * answer its popup; a challenge leads to the event top and saves the club. The last two tests call
 * the club and deck helpers directly, without the map.
 */
#include "client/data/saves/RaveSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/map/EventRaveMapPresenter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "tests/support/GameFixture.h"

using namespace Zav;

namespace {

constexpr int FirstClub = 7, ThirdClub = 9, LastClub = 10;

/// A veteran, to whom all clubs but the last one are open.
class RaveMapTest : public GameFixture {
  protected:
    RaveMapTest() : GameFixture({.event = "rave"}) {}

    EventMaster::Row rave = EventMaster::Get(7);
};

TEST_F(RaveMapTest, ThePlayerEntersAClub) {
    Run(EventRaveMapPresenter::LoadAsync(rave));
    // Button 4 opens The Bilge, which is club 7; cancelling must leave the map ready for the same
    // tap.
    Do({"tap ObjectRect/Button#4"});
    Answer("The Bilge", "Cancel");
    Do({"tap ObjectRect/Button#4"});
    Answer("The Bilge", "Challenge");
    WaitFor<EventTopPresenter>();
    EXPECT_EQ(RaveSelectClubSaveData::Current().SelectClubId(), FirstClub);
}

TEST_F(RaveMapTest, ThePlayerEntersTheClubThatIsShown) {
    Run(EventRaveMapPresenter::LoadAsync(rave));
    Do({"tap ObjectRect/Button#4", "expect Popup/\"The Bilge\"", "pause 1"});
    // Prepared after the popup has settled, since an earlier call could otherwise use up the
    // single failure. The step to the right then fails, so The Bilge stays and a challenge must
    // store club 7, not its neighbour.
    FailCall("GetPreviousShiftInfosAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetPreviousShiftInfosAsync");
    Do({"tap RightButton"});
    Answer("", "OK");
    Answer("The Bilge", "Challenge");
    WaitFor<EventTopPresenter>();
    EXPECT_EQ(RaveSelectClubSaveData::Current().SelectClubId(), FirstClub);
}

TEST_F(RaveMapTest, AClubThatCouldNotBeEnteredCanBeTriedAgain) {
    Run(EventRaveMapPresenter::LoadAsync(rave));
    Do({"tap ObjectRect/Button#4", "expect Popup/\"The Bilge\""});
    FailCall("IEventService/GetInfoAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetInfoAsync");
    Answer("The Bilge", "Challenge");
    Answer("", "OK");
    // After the failed challenge the map has to take taps again, and the second challenge goes
    // through.
    Do({"pause 2", "tap ObjectRect/Button#4"});
    Answer("The Bilge", "Challenge");
    WaitFor<EventTopPresenter>();
}

TEST_F(RaveMapTest, AfterTheEventAllClubsAreClosed) {
    SetTime(rave->ReceptionCloseDate.AddHours(1));
    Run(EventRaveMapPresenter::LoadAsync(rave));
    Do({"expect has ended", "tap ObjectRect/Button#4", "pause 1", "absent Popup"});
}

TEST_F(RaveMapTest, AClubAboveTheTierIsReplaced) {
    // An audience of 1,500 is enough for the third club, while the default data of the rookie is
    // not.
    const EventRaveData guest{.AudienceCount = 1'500}, rookie;
    EventRaveClubHelper::SetSelectClubId(ThirdClub);
    EXPECT_EQ(EventRaveClubHelper::GetSelectClubId(guest), ThirdClub);
    // Reading has a side effect: the rookie's call overwrites the stored club 9 with 7, which is
    // why the guest gets 7 on the next line. The order of these calls matters.
    EXPECT_EQ(EventRaveClubHelper::GetSelectClubId(rookie), FirstClub);
    EXPECT_EQ(EventRaveClubHelper::GetSelectClubId(guest), FirstClub) << "the choice was stored";
    // Past the end date no shift runs. Both players then get the first club, but the stored choice
    // of club 9 stays as it is.
    SetTime(rave->EndDate.AddDays(1));
    EventRaveClubHelper::SetSelectClubId(ThirdClub);
    EXPECT_EQ(EventRaveClubHelper::GetSelectClubId(rookie), FirstClub);
    EXPECT_EQ(EventRaveClubHelper::GetSelectClubId(guest), FirstClub) << "no shift, no choice";
    EXPECT_EQ(RaveSelectClubSaveData::Current().SelectClubId(), ThirdClub);
}

TEST_F(RaveMapTest, ARefusedDeckIsNotKept) {
    const auto before = RaveDeckHelper::GetDeck(LastClub).CardIds;
    // The task is kept instead of being run to its end at once, because its popup must be answered
    // while the save is under way.
    auto saving = RaveDeckHelper::SaveDeckAsync(rave->Id, LastClub, [](auto& deck) { deck.CardIds[0] = 10001; });
    Answer("", "OK"); // the club is closed
    EXPECT_FALSE(Run(std::move(saving)));
    // The edit set the first card to 10001; after the refusal the deck must read as before.
    EXPECT_EQ(RaveDeckHelper::GetDeck(LastClub).CardIds, before);
}

} // namespace
