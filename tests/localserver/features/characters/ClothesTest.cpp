#include "shared/services/ICharacterService.h"
#include "shared/services/IUserService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

TEST_F(SampleServerTest, ACharacterWearsOnlyOwnCostumesOfThePlayer) {
    server->SetVeteran(true);
    CreateUser();
    server->EditPlayer(1, [](Player& player) { player.data.Inventory.Clothes = {2130001}; });
    ICharacterService service{client};
    Run(service.ChangeClothesAsync(1, 2130001));
    EXPECT_EQ(GetUser().CharacterClothes.at(1), 2130001);
    for (const auto& [character, cloth] : {std::pair(2, 2130001), std::pair(2, 2130002), std::pair(1, 20001)})
        EXPECT_EQ(RefusalOf(service.ChangeClothesAsync(character, cloth)), ApiStatusCode::ConditionNotSatisfied);
    Run(service.ChangeClothesAsync(1, 0));
    EXPECT_FALSE(GetUser().CharacterClothes.contains(1));
}

TEST_F(SampleServerTest, ACharacterKeepsABoughtCostumeOnTheProfile) {
    server->SetVeteran(true);
    CreateUser();
    const UserDisplayLive2D display{.ClothId = 2130001, .BackgroundId = 2};
    Run(IUserService{client}.SetCharacterDisplayConfigAsync(CharacterDisplayScene::Profile,
                                                            CharacterDisplayMode::Live2D, display, false));
    EXPECT_EQ(GetUser().Profile->ProfileLive2D->BackgroundId, 2);
}

} // namespace
