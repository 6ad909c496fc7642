/*
 * Tests the birthday page's navigation trial and how the saved state follows the page's term. The
 * fixture opens the page of master row 1; the tests then move the clock or the row's start date
 * and read the outcome from BirthdayPageSaveData.
 */
#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/scenes/events/birthday/BirthdayPagePresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class BirthdayPageTest : public GameFixture {
  protected:
    static DateTime Birthday() { return BirthdayPageMaster::Get(1)->StartDate; }
    void Open() {
        Run(BirthdayPagePresenter::LoadAsync(BirthdayPageMaster::Get(1)));
        WaitFor<BirthdayPagePresenter>();
    }
};

TEST_F(BirthdayPageTest, TheTrialIsOfferedOnceAndEndsWithItsTerm) {
    SetTime(Birthday().AddHours(9));
    Open();
    Answer("Would you like to experience Birthday Navigation?", "Experience");
    RunUntil([] { return BirthdayPageSaveData::Load().NavigationTrialCardId() == 10004; });
    // The button is a toggle: the first tap leaves the trial off, the second leaves it on, which
    // is the state the reopened page must accept without asking again.
    Do({"tap NaviButton"});
    EXPECT_FALSE(BirthdayPageSaveData::Load().NavigationTrialIsOn());
    Do({"tap NaviButton"});
    EXPECT_TRUE(BirthdayPageSaveData::Load().NavigationTrialIsOn());
    Open();
    EXPECT_TRUE(PopupTexts().empty());

    SetTime(Birthday().AddDays(2));
    Open();
    Do({"disabled NaviButton"});
    EXPECT_EQ(BirthdayPageSaveData::Load().NavigationTrialCardId(), 0); // at home, although the game was not restarted
    BirthdayPageSaveData::Load().CheckAndUpdateTrialCard();
    EXPECT_FALSE(BirthdayPageSaveData::Load().NavigationTrialIsOn());
}

TEST_F(BirthdayPageTest, TheTrialIsOfferedAgainAYearLater) {
    BirthdayPageSaveData::Load().SetDisplayed(1);
    EXPECT_TRUE(BirthdayPageSaveData::Load().IsDisplayed(1));
    // The row keeps its id and only its start moves by a year, so the mark set above must depend
    // on the term and not on the id alone.
    OverrideRows<BirthdayPageMaster>(Format(R"({{"Id": 1, "StartDate": {0}}})", Birthday().AddYears(1).Ticks()));
    EXPECT_FALSE(BirthdayPageSaveData::Load().IsDisplayed(1));
}

} // namespace
} // namespace Zav
