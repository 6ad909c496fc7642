#include "tests/client/live/LiveTest.h"

using namespace Zav;

namespace {

std::shared_ptr<NoteData> MakeNote(float time, int lane, NoteType type, int nextId = 0, int direction = 0) {
    auto note = std::make_shared<NoteData>();
    note->Time = time;
    note->LaneId = lane;
    note->Type = type;
    note->NextId = nextId;
    note->Direction = direction;
    return note;
}

class NoteManagerTest : public LiveTest {};

} // namespace

TEST_F(NoteManagerTest, PlaysByItself) {
    using enum NoteType;
    Store({.BarLineList = {0, 2, 4},
           .NoteDataList = {MakeNote(0.5f, 1, Tap1), MakeNote(0.5f, 3, Tap2), MakeNote(1, 2, LongStart, 3),
                            MakeNote(1.5f, 3, LongEnd), MakeNote(1.6f, 0, ScratchLeft), MakeNote(2, 2, Slide, 6),
                            MakeNote(2.5f, 4, Slide, 0, 1)}},
          3);
    AssistOption::Current().IsFullAuto = true;
    Load();
    auto loop = notes->MainLoopAsync();
    for (int frame = 0; frame < 250; ++frame)
        application.RunFrame();
    EXPECT_TRUE(loop.IsDone());
    ASSERT_EQ(recorder->judgements.size(), 7);
    for (int i = 0; i < 7; ++i)
        EXPECT_EQ(recorder->judgements[size_t(i)].evaluation, Evaluation::JustPerfect);
}
