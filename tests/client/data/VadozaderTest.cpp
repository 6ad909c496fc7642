#include "client/api/DateTimeHelper.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "framework/serializers/JsonUtilitySerializer.h"
#include "shared/masters/CommonValueMaster.h"
#include "tests/shared/Dates.h"
#include "tests/shared/TableTest.h"

using namespace Zav;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class VadozaderTest : public TableTest {
  protected:
    VadozaderTest() {
        Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 4}])");
        SetTime(DateTime(2026, 3, 10, 12));
    }
    ~VadozaderTest() override { SetTime(DateTime::UtcNow()); }

    static void SetTime(DateTime now) { DateTimeHelper::SetServerTime(now); }
};

TEST_F(VadozaderTest, FindsTheCharactersForWhomAPlayerLed) {
    EXPECT_THAT(VadozaderUtility::GetTopSupportCharacterIds(std::nullopt, 5), IsEmpty());
    VadozaderSelfGlobalStatusResponse status;
    status.YesterdayTopSupporterUserIdxs = {{3, 5}, {2, 6}, {1, 5}};
    EXPECT_THAT(VadozaderUtility::GetTopSupportCharacterIds(status, 5), ElementsAre(1, 3));
    EXPECT_THAT(VadozaderUtility::GetTopSupportCharacterIds(status, 7), IsEmpty());
}

TEST_F(VadozaderTest, OffersAThemeForAsLongAsItTakesVotes) {
    Fill<VadozaderThemeMaster>(WithTicks(R"([{"Id": 7, "ThemeCharacters": [1, 2], "StartDate": "2026-03-01",
        "ReceptionCloseDate": "2026-03-08", "RankFixStartDate": "2026-03-09", "EndDate": "2026-03-20"}])"));
    const auto isOffered = [](DateTime now, int characterId) {
        SetTime(now);
        return !VadozaderUtility::GetParticipatingThemes(characterId).empty();
    };
    EXPECT_FALSE(isOffered(DateTime(2026, 2, 28), 1));
    EXPECT_TRUE(isOffered(DateTime(2026, 3, 7, 23), 1));
    EXPECT_FALSE(isOffered(DateTime(2026, 3, 7, 23), 3));
    EXPECT_FALSE(isOffered(DateTime(2026, 3, 8, 1), 1));
}

TEST_F(VadozaderTest, NamesThePicturesOfAMonthAndKeepsThePageOpen) {
    EXPECT_EQ(VadozaderResourcePath::GetSupporterTipsFilePath(2030, 2),
              "ondemand/vadozader/supporter/supporter_3002/supporter_explanation_{0:00}.jpg");
    EXPECT_EQ(VadozaderResourcePath::GetThemeTipsFilePath(7),
              "ondemand/vadozader/theme/theme_7/theme_explanation_{0:00}.jpg");
    EXPECT_EQ(VadozaderResourcePath::GetMultiMatchingFrameFilePath(7),
              "ondemand/vadozader/multi_frame/matching_007.png");
}

TEST_F(VadozaderTest, RemembersWhatWasSilencedForTheGameDayAndSaidOnTheCalendarDay) {
    Zarodor::SaveData::SaveDataManager::SetCipherFromConfig();
    Zarodor::SaveData::SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();
    const auto load = &VadozaderSaveData::Load;
    load().SaveSkipDisplayDate(true);
    load().SaveTopCharacterRankingsNotifiedDate();
    EXPECT_FALSE(load().IsSkipDisplayShortagePlayCountToday());

    SetTime(DateTime(2026, 3, 11, 3, 59));
    EXPECT_TRUE(load().IsSkipDisplayToday());
    EXPECT_FALSE(load().IsTopCharacterRankingsNotifiedToday());
    SetTime(DateTime(2026, 3, 11, 4));
    EXPECT_FALSE(load().IsSkipDisplayToday());

    EXPECT_FALSE(load().IsFirstPurchaseDone());
    EXPECT_TRUE(load().IsFirstPurchaseDone());
}

} // namespace
