#include "shared/services/ICharacterService.h"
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

} // namespace
