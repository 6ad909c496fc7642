/*
 * Checks the decisions that are made before a card's performance starts: which files its rarity
 * needs, at which rarity its silhouette begins, and how often that silhouette rises. The first
 * needs the game fixture with its master data and asset bundles, while the other two call plain
 * functions.
 */
#include "client/scenes/gacha/performance/GachaAnimationModel.h"

#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"
#include "engine/core/Random.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

using namespace testing;

namespace Zav {
namespace {

bool Contains(const std::string& text, const char* part) { return text.find(part) != std::string::npos; }

class GachaAnimationModelTest : public GameFixture {
  protected:
    /// The files of a card, with the bundle of its cut-out picture as "cut-out".
    std::vector<std::string> FilesOf(int rarityId) {
        OverrideRows<CardMaster>(R"({"Id": 10001, "RarityId": )" + std::to_string(rarityId) + "}");
        Run(Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->UpdateListAsync());
        std::vector<std::string> files;
        // The first matching part of the path names the file. A path that matches none of them
        // counts as "cut-out", so an unexpected file shows up under that name.
        for (const std::string& path : GachaAnimationModel(10001, true, false).GetDownloadPaths())
            files.push_back(Contains(path, "silhouette")    ? "silhouette"
                            : Contains(path, "card_chara_") ? "illustration"
                            : path.ends_with(".acb")        ? "voice"
                            : Contains(path, "/anniv/")     ? "anniversary"
                                                            : "cut-out");
        return files;
    }
};

TEST_F(GachaAnimationModelTest, EachRarityNeedsItsOwnFiles) {
    EXPECT_THAT(FilesOf(2), ElementsAre("silhouette", "cut-out"));
    EXPECT_THAT(FilesOf(3), ElementsAre("silhouette", "illustration"));
    EXPECT_THAT(FilesOf(4), ElementsAre("silhouette", "illustration", "voice"));
    EXPECT_THAT(FilesOf(5), ElementsAre("silhouette", "illustration"));
    EXPECT_THAT(FilesOf(6), ElementsAre("silhouette", "cut-out", "illustration", "voice"));
    // The same files as for rarity 6, followed by three for the anniversary.
    EXPECT_THAT(FilesOf(7), ElementsAre("silhouette", "cut-out", "illustration", "voice", "anniversary", "anniversary",
                                        "anniversary"));
}

TEST(GachaAnimationUtility, SilhouettesStartBelowTheirRarity) {
    struct Case {
        int rarityId, rankUpCount, initial;
    };
    // The start is not simply the rarity less the rises: 5 with one rise starts at 3, and 7 with
    // none starts at 4.
    for (auto [rarityId, rankUpCount, initial] :
         {Case{3, 0, 3}, {4, 2, 2}, {5, 0, 5}, {5, 1, 3}, {5, 2, 2}, {6, 1, 3}, {7, 0, 4}, {7, 2, 2}})
        EXPECT_EQ(GachaAnimationUtility::CalculateInitialRarityId(rarityId, rankUpCount), initial)
            << rarityId << " rises " << rankUpCount;
}

TEST(RankUpConfig, TheRemainingProbabilityMeansNoRankUp) {
    // The two entries use up 0.5 of the probability, and the other half yields 0. Of 4000 draws
    // about 2000, 1000 and 1000 are expected, and the limits leave 150 or 120 to either side.
    const RankUpConfig config{.Configs = {{1, 0.25f}, {3, 0.25f}}};
    std::map<int, int> counts;
    // The fixed seed makes the counts the same on every run.
    Random::Shared() = Random(1);
    for (int i = 0; i < 4000; ++i)
        ++counts[config.DecideRankUpCount()];
    EXPECT_THAT(counts, ElementsAre(Pair(0, AllOf(Gt(1850), Lt(2150))), Pair(1, AllOf(Gt(880), Lt(1120))),
                                    Pair(3, AllOf(Gt(880), Lt(1120)))));
}

} // namespace
} // namespace Zav
