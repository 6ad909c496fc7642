#include "client/live/stage/characters/RaidBossCharacter.h"
#include "shared/masters/RaidBossMaster.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

/// A boss with a picture for each rank. Their widths are 1 to 6.
class BossTest : public WidgetTest {
  protected:
    BossTest() {
        using namespace Zarodor::AssetManagement;
        OrderedMap<std::string, ServerItem> list;
        const auto folder = Folders::TemporaryCache() / "server";
        for (ScoreRank rank : ValuesOf<ScoreRank>()) {
            const std::string path = master.GetTexturePath(rank);
            const std::string picture = EncryptAsset(Bitmap(int(rank) + 1, 1).EncodePng());
            WriteFileSafely(folder / (path + ".enc"), picture);
            list[path] = {.Revision = 2, .Size = int(picture.size())};
        }
        WriteFileSafely(folder / "AndroidResourceList.msgpack.enc", EncryptAsset(ToMessagePack(list)));
        Run([](Held) -> Task<> { co_await RevisionManager::Instance().UpdateServerRevisionAsync(2); });
    }

    RaidBossMaster master = [] {
        RaidBossMaster row;
        row.Id = 41;
        return row;
    }();
};

TEST_F(BossTest, ChangesItsFaceWithTheScore) {
    auto& boss = AssetStore::BuiltIn()->Load<Template>("live/boss/Boss")->Instantiate<RaidBossCharacter>();
    Run([&](Held) { return boss.ShowAsync(master, {}, true); });
    const auto picture = boss.GetComponentInChildren<SpriteRenderer>();
    for (auto [rank, width] : {std::pair(ScoreRank::D, 1), {ScoreRank::A, 4}, {ScoreRank::D, 4}, {ScoreRank::SS, 6}}) {
        boss.OnScoreRankChanged(rank);
        ASSERT_TRUE(picture->GetSprite());
        EXPECT_EQ(picture->GetSprite()->GetTexture()->Width(), width) << ToText(rank);
    }
}

} // namespace
} // namespace Zav
