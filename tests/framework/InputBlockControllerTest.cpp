/*
 * Checks the blocking of input, which is counted for the whole program. Blocks end by Release or
 * with their handle; a lift frees the input for a while, and what is still held comes back when
 * the last lift ends. A question also keeps later ordinary blocks from taking effect, but not
 * those of a popup. The fixture records the published events as letters, b for a block and r for a
 * release.
 */
#include "framework/input/InputBlockController.h"

#include <gtest/gtest.h>

using namespace engine;
using Zarodor::Input::InputBlockController;

namespace {

class InputBlockControllerTest : public testing::Test {
  protected:
    InputBlockControllerTest() {
        _subscriptions = {InputBlockController::OnBlock().Subscribe([this] { log += 'b'; }),
                          InputBlockController::OnRelease().Subscribe([this] { log += 'r'; })};
    }
    // The events outlive the fixture and their callbacks write to its log, so the subscriptions
    // must end here. ForceRelease then drops what a test still holds, or the next one would begin
    // with blocked input.
    ~InputBlockControllerTest() override {
        for (auto& subscription : _subscriptions)
            subscription.Dispose();
        InputBlockController::ForceRelease();
    }
    std::string log;

  private:
    std::vector<Disposable> _subscriptions;
};

TEST_F(InputBlockControllerTest, BlocksAreCountedAndOnlyTheFirstAndLastArePublished) {
    InputBlockController::Block();
    {
        auto block = InputBlockController::BlockWithUsing();
        // The second block only raises the count, and its end at the brace lowers it again without
        // an event.
        EXPECT_EQ(log, "b");
    }
    EXPECT_TRUE(InputBlockController::IsBlocking());
    InputBlockController::Release();
    EXPECT_EQ(log, "br");
    InputBlockController::Release(); // more than was held
    InputBlockController::Block();
    // The surplus Release publishes another r but does not take the count below zero, otherwise
    // this Block would not take effect.
    EXPECT_EQ(log, "brrb");
    EXPECT_TRUE(InputBlockController::IsBlocking());
}

TEST_F(InputBlockControllerTest, LiftedBlocksComeBackExceptThoseReleasedMeanwhile) {
    // With nothing to lift, the handle is empty.
    EXPECT_FALSE(InputBlockController::ForceReleaseTemporary());
    auto first = InputBlockController::BlockWithUsing(), second = InputBlockController::BlockWithUsing();
    {
        auto lifted = InputBlockController::ForceReleaseTemporary();
        EXPECT_FALSE(InputBlockController::IsBlocking());
        // Ends a block while it is lifted, so only the second one comes back at the brace.
        first.Dispose();
    }
    EXPECT_TRUE(InputBlockController::IsBlocking());
    {
        auto lifted = InputBlockController::ForceReleaseTemporary();
        second.Dispose();
    }
    EXPECT_FALSE(InputBlockController::IsBlocking()) << "or the screen would be dead for good";
}

TEST_F(InputBlockControllerTest, ABlockCanEndWhileALaterOneIsLiftedToo) {
    auto early = InputBlockController::BlockWithUsing();
    {
        auto lifted = InputBlockController::ForceReleaseTemporary();
        auto late = InputBlockController::BlockWithUsing();
        auto liftedToo = InputBlockController::ForceReleaseTemporary();
        // Each block was lifted by another handle, and both end before either lift does. Neither
        // may be restored afterwards.
        late.Dispose();
        early.Dispose();
    }
    EXPECT_FALSE(InputBlockController::IsBlocking());
}

TEST_F(InputBlockControllerTest, BlocksThatAreLiftedTwiceAllComeBack) {
    const auto early = InputBlockController::BlockWithUsing();
    auto lifted = InputBlockController::ForceReleaseTemporary();
    auto late = InputBlockController::BlockWithUsing();
    auto liftedToo = InputBlockController::ForceReleaseTemporary();
    lifted.Dispose();
    liftedToo.Dispose();
    late.Dispose();
    // Only the late block has ended. The early one is still held and must block again, although
    // the lifts ended in the order in which they began.
    EXPECT_TRUE(InputBlockController::IsBlocking());
}

TEST_F(InputBlockControllerTest, InputStaysFreeUntilTheLastLiftEnds) {
    const auto early = InputBlockController::BlockWithUsing();
    auto lifted = InputBlockController::ForceReleaseTemporary();
    auto liftedToo = InputBlockController::ForceReleaseTemporary(); // nothing blocks at this moment
    lifted.Dispose();
    EXPECT_FALSE(InputBlockController::IsBlocking()) << "or nobody could answer the later popup";
    liftedToo.Dispose();
    EXPECT_TRUE(InputBlockController::IsBlocking());
}

TEST_F(InputBlockControllerTest, WhatBeginsDuringAQuestionDoesNotCoverIt) {
    // Declared outside the braces so that the load outlasts the question.
    InputBlockController::Handle load;
    {
        const auto question = InputBlockController::ReleaseForQuestion();
        load = InputBlockController::BlockWithUsing();
        EXPECT_FALSE(InputBlockController::IsBlocking()) << "nobody could answer";
        {
            const auto motion = InputBlockController::BlockForPopup();
            EXPECT_TRUE(InputBlockController::IsBlocking()) << "a finger would reach the screen below";
        }
        EXPECT_FALSE(InputBlockController::IsBlocking());
    }
    EXPECT_TRUE(InputBlockController::IsBlocking()) << "the screen still loads";
    load.Dispose();
    EXPECT_FALSE(InputBlockController::IsBlocking());
}

TEST_F(InputBlockControllerTest, AnEarlierQuestionStaysFreeAfterALaterOne) {
    auto first = InputBlockController::ReleaseForQuestion(), second = InputBlockController::ReleaseForQuestion();
    const auto load = InputBlockController::BlockWithUsing();
    second.Dispose();
    // The load is held, but the first question is still open and keeps it from blocking.
    EXPECT_FALSE(InputBlockController::IsBlocking());
    first.Dispose();
    EXPECT_TRUE(InputBlockController::IsBlocking());
}

TEST_F(InputBlockControllerTest, DroppedBlocksDoNotComeBackAfterAQuestion) {
    const auto room = InputBlockController::BlockWithUsing();
    auto question = InputBlockController::ReleaseForQuestion();
    // Drops the room's block while the question has it lifted. Its handle is still alive, yet the
    // end of the question must not restore it.
    InputBlockController::ForceRelease(); // the room is lost
    question.Dispose();
    EXPECT_FALSE(InputBlockController::IsBlocking());
}

} // namespace
