#include "client/data/saves/BirthdayPageSaveData.h"
#include "client/scenes/events/birthday/BirthdayPagePresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class BirthdayPageTest : public GameFixture {
  protected:
    void Open() {
        Run(BirthdayPagePresenter::LoadAsync(BirthdayPageMaster::Get(1)));
        WaitFor<BirthdayPagePresenter>();
    }
};

TEST_F(BirthdayPageTest, TheTrialIsOfferedOnceAndEndsWithItsTerm) {
    SetTime(DateTime(2027, 4, 12).AddHours(9));
    Open();
    Answer("Would you like to experience BirthdayNavigation?", "Experience");
    RunUntil([] { return BirthdayPageSaveData::Load().NavigationTrialCardId() == 10004; });
    Do({"tap NaviButton"});
    EXPECT_FALSE(BirthdayPageSaveData::Load().NavigationTrialIsOn());
    Do({"tap NaviButton"});
    EXPECT_TRUE(BirthdayPageSaveData::Load().NavigationTrialIsOn());
    Open();
    EXPECT_TRUE(PopupTexts().empty());

    SetTime(DateTime(2027, 4, 14));
    Open();
    Do({"disabled NaviButton"});
    BirthdayPageSaveData::Load().CheckAndUpdateTrialCard();
    EXPECT_FALSE(BirthdayPageSaveData::Load().NavigationTrialIsOn());
}

TEST_F(BirthdayPageTest, PagesThatAreOverAreForgotten) {
    SetTime(DateTime(2027, 4, 12).AddHours(9));
    auto record = BirthdayPageSaveData::Load();
    record.SetDisplayed(1);
    SetTime(DateTime(2027, 5, 1));
    record.SetDisplayed(2);
    EXPECT_FALSE(BirthdayPageSaveData::Load().IsDisplayed(1));
    EXPECT_TRUE(BirthdayPageSaveData::Load().IsDisplayed(2));
}

} // namespace
} // namespace Zav
