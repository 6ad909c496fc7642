/*
 * Checks which characters speak in a cut-in, and when cut-ins appear during a song. The first
 * group drives Script, a manager whose animations do nothing, and reads the chosen turns back as
 * pairs of character and motion. As the choice is partly random, DrawMany repeats it 600 times,
 * and tests compare the outcomes and their frequencies. The second group runs a stage and looks at
 * what is visible at given times.
 */
#include "client/live/stage/audience/Audience.h"
#include "shared/masters/ConditionMaster.h"
#include "tests/client/live/StageTest.h"

using namespace Zav;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

/// Records who says what instead of showing it.
class Script : public LiveNormalCutinManagerBase {
  public:
    /// Characters and their motions.
    using Lines = std::vector<std::pair<int, std::string>>;

    using LiveNormalCutinManagerBase::LoadEnemyVoicesAsync;

    // An empty result stands for a cut-in that did not start: the turns are read only if Play
    // leaves a _hideCompleteTime above zero. Reset comes first so that the draw before does not
    // carry over.
    Lines Draw(int cardId, bool isEnemy = false) {
        Reset();
        Play(cardId, isEnemy);
        Lines lines;
        if (_hideCompleteTime > 0)
            for (const Turn& turn : Turns())
                lines.emplace_back(GetCharacterId(turn.Member), turn.Line.Motion());
        return lines;
    }

  protected:
    void PlayAnimation(size_t) override {}
    void PlayHideAnimation() override {}
};

class CutinLinesTest : public StageTest {
  protected:
    // The four default cards belong to the characters 1 to 4 in that order. A test that changes
    // cards, tables or voices does so before this call, because the script is initialised here.
    void Prepare(std::vector<int> mainCardIds = {10, 20, 30, 40}) {
        script = GameObject::Create("Script").AddComponent<Script>();
        Run(script->InitializeAsync(cards, {}, std::move(mainCardIds)));
    }
    // The size of the map is the number of different outcomes. With twelve equally likely ones,
    // 600 draws give about 50 of each, so missing one by chance is practically impossible.
    std::map<Script::Lines, int> DrawMany(int cardId) {
        std::map<Script::Lines, int> counts;
        for (int i = 0; i < 600; ++i)
            ++counts[script->Draw(cardId)];
        return counts;
    }

    Ptr<Script> script;
};

// ---- who says what

TEST_F(CutinLinesTest, TwoOthersSpeakAndThenTheOwnerOfTheSkill) {
    Prepare();
    // Card 20 belongs to character 2, who takes the last place. The two before come from 1, 3 and
    // 4 in either order: 3 x 2 = 6 outcomes.
    const auto skills = DrawMany(20);
    EXPECT_EQ(skills.size(), 6u) << "every ordered pair of the other three";
    for (const auto& [lines, count] : skills) {
        ASSERT_EQ(lines.size(), 3u);
        EXPECT_EQ(lines[2].first, 2);
        EXPECT_EQ(std::set({lines[0].first, lines[1].first, 2}).size(), 3u);
    }
    // Without a card no owner closes the cut-in, so two of the four speak: 4 x 3 = 12.
    EXPECT_EQ(DrawMany(Script::NoCard).size(), 12u);
    EXPECT_EQ(script->Draw(99).size(), 2u) << "a card that is not in the deck";
}

TEST_F(CutinLinesTest, ThoseWhoHaveATalkSayItInItsOrder) {
    // Row 1 needs 3 and then 1 in the last two places. Row 2 has an EndDate that is long past, and
    // row 3 needs character 9, who is not in the deck.
    Fill<LiveCutinMaster>(R"([
        {"Id": 1, "VoiceType": "CutInPair", "CharacterId2": 3, "CharacterId3": 1, "Motion2": "ask", "Motion3": "answer",
         "EndDate": 3155378975999999999},
        {"Id": 2, "VoiceType": "CutInPair", "CharacterId2": 2, "CharacterId3": 1, "Motion2": "over", "EndDate": 1},
        {"Id": 3, "VoiceType": "CutInPair", "CharacterId1": 4, "CharacterId2": 9, "Motion1": "absent",
         "EndDate": 3155378975999999999}])");
    // All three rows get voices, so rows 2 and 3 are refused for their date and their speaker, not
    // for a missing file.
    for (const char* id : {"00000001", "00000002", "00000003"})
        StoreVoices(std::string("chat_") + id, {{0, "a"}, {1, "b"}, {2, "c"}});
    Prepare();
    auto talks = [&](int cardId) {
        std::vector<Script::Lines> found;
        for (const auto& [lines, count] : DrawMany(cardId))
            if (std::ranges::any_of(lines, [](const auto& line) { return !line.second.empty(); }))
                found.push_back(lines);
        return found;
    };
    using Lines = Script::Lines;
    EXPECT_THAT(talks(Script::NoCard), ElementsAre(Lines{{3, "ask"}, {1, "answer"}}));
    EXPECT_THAT(talks(10), UnorderedElementsAre(Lines{{2, ""}, {3, "ask"}, {1, "answer"}},
                                                Lines{{4, ""}, {3, "ask"}, {1, "answer"}}));
    // Character 2 would have to close here, but the talk ends with 1, so it cannot be used.
    EXPECT_THAT(talks(20), ElementsAre());
}

TEST_F(CutinLinesTest, AnOpponentPrefersItsOwnTalk) {
    Fill<LiveCutinMaster>(R"([
        {"Id": 1, "VoiceType": "CutInPair", "CharacterId2": 3, "CharacterId3": 1, "Motion3": "player",
         "EndDate": 3155378975999999999},
        {"Id": 2, "VoiceType": "CutInEnemy", "CharacterId3": 2, "Motion3": "enemy", "EndDate": 3155378975999999999}])");
    for (const char* id : {"00000001", "00000002"})
        StoreVoices(std::string("chat_") + id, {{0, "a"}, {1, "b"}, {2, "c"}});
    Prepare();
    EXPECT_TRUE(script->Draw(10, true).empty()) << "without cards it says nothing";
    Run(script->LoadEnemyVoicesAsync({cards[0], cards[1]}));
    // Two speakers could come in two orders. If chance decided, twenty equal results in this order
    // would occur about once in a million runs.
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(script->Draw(10, true), (Script::Lines{{1, ""}, {2, "enemy"}}));
}

TEST_F(CutinLinesTest, ALineOfACardThatPlaysIsMostLikely) {
    Fill<ConditionMaster>(
        R"([{"Id": 1, "Category": "CardId", "Value": [10]}, {"Id": 2, "Category": "CardId", "Value": [11]}])");
    Fill<LiveCutinMaster>(R"([
        {"Id": 1, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "other card", "ConditionIds": [2]},
        {"Id": 2, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "usual"},
        {"Id": 3, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "card", "ConditionIds": [1]},
        {"Id": 4, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "without a cue"}])");
    // Three cue names contain _3_ while four rows have a closing line, so the last row is left
    // without a voice.
    StoreVoices("general_001", {{0, "start"}, {5, "a_3_x"}, {6, "a_1_x"}, {7, "b_3_x"}, {8, "c_3_x"}});
    Prepare();
    std::map<std::string, int> said;
    for (const auto& [lines, count] : DrawMany(10))
        said[lines.at(2).second] += count;
    // This comes before the two lookups, as operator[] would insert a missing key and change the
    // size.
    EXPECT_EQ(said.size(), 2u);
    // One part in ten of 600 draws is 60, the rest 540. The standard deviation of such a count is
    // about 7.3, so a tolerance of 25 is more than three times that.
    EXPECT_NEAR(said["usual"], 60, 25);
    EXPECT_NEAR(said["card"], 540, 25);
}

TEST_F(CutinLinesTest, NothingIsSaidWithoutSpeakersOrVoices) {
    // Characters 3 and 4 lose their cards, though Prepare still asks for 30 and 40. Card 10 then
    // has one partner where a skill needs two, while a cut-in without a card is content with a
    // pair.
    cards.resize(2);
    Prepare();
    EXPECT_TRUE(script->Draw(10).empty());
    EXPECT_EQ(script->Draw(Script::NoCard).size(), 2u);
    EXPECT_EQ(script->PlayFullComboVoice(ClearRank::Normal).Playback.Status(), PlaybackStatus::Removed);
    EXPECT_NE(script->PlayFullComboVoice(ClearRank::AssistFullCombo).Playback.Status(), PlaybackStatus::Removed);

    script->gameObject().Destroy();
    remove_all(Folders::PersistentData() / "plain/voice");
    Prepare();
    EXPECT_TRUE(script->Draw(Script::NoCard).empty());
    EXPECT_EQ(script->PlayFullComboVoice(ClearRank::FullCombo).Playback.Status(), PlaybackStatus::Removed);
}

// ---- cut-ins in a song

using CutinsTest = StageTest;

TEST_F(CutinsTest, ASkillBringsThreeSpeakersAndTheCrowdInItsColour) {
    SetUpStage({1});
    Begin();
    // Counts the different red values among the lanterns, so 1 means that the whole crowd shows
    // one colour.
    auto countColors = [&] {
        std::set<float> reds;
        for (const auto& figure : audience->GetComponentsInChildren<Audience>())
            reds.insert(
                figure->transform().Find("Body/Shoulder/Lantern")->GetComponent<SpriteRenderer>()->GetColor().r);
        return reds.size();
    };
    for (auto [time, speakers] : {std::pair(0.9f, 0u), {1.3f, 1}, {1.8f, 2}, {2.3f, 3}}) {
        WaitUntil(time);
        EXPECT_EQ(CountSpeakers(), speakers) << time;
    }
    EXPECT_TRUE(IsCutinSeen());
    EXPECT_EQ(countColors(), 1u);
    WaitUntil(3);
    EXPECT_FALSE(IsCutinSeen());
    WaitUntil(4.8f);
    EXPECT_EQ(countColors(), 2u);
}

TEST_F(CutinsTest, ComboCutinsComeWhereThereIsRoomForThem) {
    SetUpStage({12});
    Begin();
    // Takes 1.6 seconds of the song: it looks 0.4 after the hits and then waits until a cut-in it
    // saw is over, so that the next call does not see the old one.
    auto comes = [&](int notes) {
        HitSome(notes);
        Wait(0.4f);
        const bool isSeen = IsCutinSeen();
        Wait(1.2f);
        return isSeen;
    };
    // Nine notes are one short of a combo of ten, and the next one completes it. The later calls
    // add ten each, so a cut-in that stays away there has another cause than the count.
    EXPECT_FALSE(comes(9));
    EXPECT_TRUE(comes(1));
    Option::Current().ShowComboCutin = false;
    EXPECT_FALSE(comes(10));
    Option::Current().ShowComboCutin = true;
    WaitUntil(6.5f);
    EXPECT_FALSE(comes(10)) << "a skill is near";
    Option::Current().ShowSkillCutin = false;
    EXPECT_TRUE(comes(10)) << "but it has no cut-in";
    WaitUntil(12.4f);
    EXPECT_FALSE(IsCutinSeen());
    WaitUntil(20.5f);
    EXPECT_FALSE(comes(10)) << "the song ends soon";
}

TEST_F(CutinsTest, ARetryEndsACutinOfModelsAtOnce) {
    Option::Current().CharacterDisplayInLiveIndex = int(CharacterDisplayMode::Live2D);
    SetUpStage();
    Begin();
    Wait(2);
    cutins->Play(10, false);
    Wait(0.3f);
    // Without a visible cut-in here, the check after the retry would pass and prove nothing.
    ASSERT_TRUE(IsCutinSeen());
    Retry();
    Wait(0.3f);
    EXPECT_FALSE(IsCutinSeen());
    cutins->Play(LiveCutinManagerBase::NoCard, false);
    Wait(0.3f);
    EXPECT_TRUE(IsCutinSeen()) << "nothing of the old one is waited for";
}

} // namespace

COMPONENT(Script)
