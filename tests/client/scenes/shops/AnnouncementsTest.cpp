#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/shops/announcements/NewMemberAnimationModule.h"
#include "shared/masters/CardMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using AnnouncementsTest = GameFixture;

TEST_F(AnnouncementsTest, ANewMemberAppearsInTheirOwnColour) {
    const auto gacha = GachaSaveData::Load().GetNeedLoginPerformanceGachaList().at(0);
    const auto cards = gacha->HomeAnimationCards().empty() ? gacha->PickUpCards() : gacha->HomeAnimationCards();
    const auto module = Run(SceneManager::LoadModuleAsync<NewMemberAnimationModule>(nullptr, false));
    module->PlayAnimationAsync().Forget();
    Do({"wait Member/Face"});
    const auto images = Scenes::FindAll<Image>();
    const auto beam = std::ranges::find(images, "Beam", [](const auto& image) { return image->Name(); });
    ASSERT_NE(beam, images.end());
    EXPECT_EQ((*beam)->Color().WithAlpha(1), Color::Parse("#" + cards.at(0)->Character()->ColorCode));
}

} // namespace
} // namespace Zav
