/*
 * Builds a small ring from a text template and checks that its flares are spread evenly around the
 * circle, starting at the top and with y pointing up.
 */
#include "client/scenes/gacha/performance/stagecraft/GachaCircularFlare.h"

#include "engine/scene/Template.h"
#include "tests/support/FrameTest.h"

#include <gmock/gmock.h>

using namespace testing;

namespace Zav {
namespace {

using GachaCircularFlareTest = FrameTest;

TEST_F(GachaCircularFlareTest, FourCardsLieAtTheTopRightBottomAndLeft) {
    Template text(ParseTextTree("Ring\n"
                                "  @GachaCircularFlare  radius=100  controllerBase=Lamp\n"
                                "  Lamp  off\n"
                                "    @LensFlareController  position=Position  center=Center\n"
                                "    Position\n"
                                "    Center\n"
                                "    Glow\n"
                                "      @LensFlareImage\n",
                                "ring"),
                  "ring");
    text.Assemble(*AssetStore::BuiltIn());
    auto& ring = text.Instantiate<GachaCircularFlare>();
    // Four entries lie a quarter turn apart at the radius of 100 given in the template.
    ring.Initialize({1, 2, 3, 4});

    std::vector<std::pair<int, int>> places;
    for (const Transform* part : ring.transform().Children())
        if (part->Name() == GachaCircularFlare::PositionObjectName)
            places.emplace_back(std::lround(part->LocalPosition().x), std::lround(part->LocalPosition().y));
    EXPECT_THAT(places, UnorderedElementsAre(Pair(0, 100), Pair(100, 0), Pair(0, -100), Pair(-100, 0)));
}

} // namespace
} // namespace Zav
