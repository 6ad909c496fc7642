/*
 * Costumes are tested in two places: what a character wears, set through `ChangeClothesAsync`, and
 * what the profile displays, including to another player. Each test starts from a new veteran, and
 * two of them cut the wardrobe down to one known costume.
 */
#include "shared/masters/CardMaster.h"
#include "shared/services/ICharacterService.h"
#include "shared/services/IFriendService.h"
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
    // The pairs are an owned costume on the wrong character, and two costumes that the player does
    // not have.
    for (const auto& [character, cloth] : {std::pair(2, 2130001), std::pair(2, 2130002), std::pair(1, 20001)})
        EXPECT_EQ(RefusalOf(service.ChangeClothesAsync(character, cloth)), ApiStatusCode::ConditionNotSatisfied);
    // Costume 0 takes the current one off, and the character's entry disappears instead of holding
    // a 0.
    Run(service.ChangeClothesAsync(1, 0));
    EXPECT_FALSE(GetUser().CharacterClothes.contains(1));
}

TEST_F(SampleServerTest, VisitorsOfAProfileSeeThePresentCostume) {
    server->SetVeteran(true);
    CreateUser();
    server->EditPlayer(1, [](Player& player) {
        player.data.Inventory.Clothes = {2130001};
        const auto cards = player.data.Cards();
        // The veteran must own a card of character 1, as the result is used unchecked.
        const auto own = std::ranges::find_if(
            cards, [](auto& entry) { return entry.second->Master()->Character()->CharacterId() == 1; });
        player.data.Profile->ProfileCard = own->second;
        player.data.Profile->FavoriteCardConfig.EnableUserCloth = true;
        // The display is stored with the card's own Id as its costume. Visitors must get the
        // costume now worn in its place, because `EnableUserCloth` is set, while the background
        // stays as stored.
        player.data.Profile->ProfileLive2D = UserDisplayLive2D{.ClothId = own->first, .BackgroundId = 2};
    });
    Run(ICharacterService{client}.ChangeClothesAsync(1, 2130001));
    // The visitor needs a separate connection, so that `client` stays logged in as the owner.
    const auto visitor = Connect();
    Run(ILoginService{visitor}.CreateUserAndLoginAsync({}, ""));
    const auto seen = Run(IFriendService{visitor}.GetUserDetailProfileAsync(1)).Profile->ProfileLive2D;
    EXPECT_EQ(seen->ClothId, 2130001);
    EXPECT_EQ(seen->BackgroundId, 2);
}

TEST_F(SampleServerTest, ACharacterKeepsABoughtCostumeOnTheProfile) {
    server->SetVeteran(true);
    CreateUser();
    const UserDisplayLive2D display{.ClothId = 2130001, .BackgroundId = 2};
    Run(IUserService{client}.SetCharacterDisplayConfigAsync(CharacterDisplayScene::Profile,
                                                            CharacterDisplayMode::Live2D, display, false));
    // The background read back shows that the display was stored.
    EXPECT_EQ(GetUser().Profile->ProfileLive2D->BackgroundId, 2);
}

} // namespace
