/*
 * Checks how the client presents gachas that are new to the player: the colour used in the
 * animation for a new member, and whether a gacha seen before is announced again when it returns
 * with later dates.
 */
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/shops/announcements/NewMemberAnimationModule.h"
#include "shared/masters/CardMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

using AnnouncementsTest = GameFixture;
using testing::Not;

TEST_F(AnnouncementsTest, ANewMemberAppearsInTheirOwnColour) {
    const auto gacha = GachaSaveData::Load().GetNeedLoginPerformanceGachaList().at(0);
    const auto cards = gacha->HomeAnimationCards().empty() ? gacha->PickUpCards() : gacha->HomeAnimationCards();
    const auto module = Run(SceneManager::LoadModuleAsync<NewMemberAnimationModule>(nullptr, false));
    // Not awaited, because the beam has to be looked at while the animation is running.
    module->PlayAnimationAsync().Forget();
    Do({"wait Member/Face"});
    const auto images = Scenes::FindAll<Image>();
    const auto beam = std::ranges::find(images, "Beam", [](const auto& image) { return image->Name(); });
    ASSERT_NE(beam, images.end());
    // The beam may be fading at this moment, so its alpha is left out of the comparison.
    EXPECT_EQ((*beam)->Color().WithAlpha(1), Color::Parse("#" + cards.at(0)->Character()->ColorCode));
}

TEST_F(AnnouncementsTest, AGachaThatReturnsIsNewAgain) {
    const auto gacha = GachaSaveData::Load().GetNeedLoginPerformanceGachaList().at(0);
    GachaSaveData seen;
    // Marks the gacha as seen in both lists, since IsNew and the login list are both checked
    // below.
    seen.CheckedGachaIDs = seen.CheckedLoginGachaIDs = {gacha->Id};
    seen.Save();
    EXPECT_FALSE(IsNew(*gacha));
    EXPECT_THAT(GachaSaveData::Load().GetNeedLoginPerformanceGachaList(), Not(testing::Contains(gacha)));

    // The gacha returns 49 days after its first start, and the clock is set one day into its new
    // week. Its id is still marked as seen, so only the later start can make it new.
    const DateTime start = gacha->StartDate.AddDays(49);
    SetTime(start.AddDays(1));
    OverrideRows<GachaMaster>(Format(R"({{"Id": {0}, "StartDate": {1}, "EndDate": {2}}})", gacha->Id, start.Ticks(),
                                     start.AddDays(7).Ticks()));
    const auto returned = GachaMaster::Get(gacha->Id);
    EXPECT_TRUE(IsNew(*returned));
    EXPECT_THAT(GachaSaveData::Load().GetNeedLoginPerformanceGachaList(), testing::Contains(returned));
}

} // namespace
} // namespace Zav
