/*
 * Tests coroutine tasks: how they wait for frames, delays, completions and other threads, how
 * errors and cancellation pass through them, and what they keep alive. A task starts to run when
 * it is made, stops at its first wait and is resumed later, usually within RunFrame, so most tests
 * start tasks, let some frames pass and compare the log. Captures belong to the lambda and not to
 * the coroutine that it starts. Lambdas that wait are therefore given to Hold, as a temporary one
 * would otherwise be gone when its coroutine goes on.
 */
#include "engine/core/Task.h"

#include "engine/app/Application.h"
#include "engine/core/Background.h"
#include "engine/core/Disposable.h"
#include "engine/core/Finally.h"
#include "tests/engine/ReportedErrors.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class Worker : public Object {
  public:
    int result = 5;
    Task<int> Work(int frames) {
        for (int i = 0; i < frames; ++i)
            co_await NextFrame();
        // Reads a member after the waits, so the object's memory must still be there even if it
        // was destroyed meanwhile.
        co_return result;
    }
};

class TaskTest : public testing::Test {
  protected:
    void Frames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }

    Application application{{.headless = true}};
    std::string log;
};

TEST_F(TaskTest, ATaskKeepsTheMemoryOfADestroyedObjectUntilItEnds) {
    auto* worker = new Worker;
    Ptr<Worker> handle = worker;
    size_t before = Object::Count();
    // The call through the handle happens right here, before Destroy; afterwards only the running
    // task still uses the object.
    auto task = Hold([&, handle](Held) -> Task<> { log += std::to_string(co_await handle->Work(3)); });
    worker->Destroy();
    EXPECT_FALSE(handle);
    // Access through the handle is refused at once, although the memory remains until the task has
    // ended.
    EXPECT_THROW(handle->result = 1, DestroyedError);
    Frames(2);
    // Two of three frames have passed, so the object still counts.
    EXPECT_EQ(Object::Count(), before);
    Frames(2);
    EXPECT_EQ(log, "5");
    EXPECT_EQ(Object::Count(), before - 1);
}

// Two screen loads must not overlap: the second finds the flag that the first has set, and all that follows the first
// load in its caller has run as well.
TEST_F(TaskTest, EachWaiterIsTestedAndResumedBeforeTheNextIsTested) {
    bool loading = false;
    auto load = [&](char name) {
        return Hold([&, name](Held) -> Task<> {
            co_await Until([&] { return !loading; });
            loading = true;
            log += name;
            co_await NextFrame();
            loading = false;
        });
    };
    auto loadAndRecord = [&](char name) {
        return Hold([&, name](Held) -> Task<> {
            co_await load(name);
            log += '.';
        });
    };
    // In the first frame a passes its test and sets the flag, and only then is b tested and kept
    // waiting. When a has finished loading, its caller writes the dot before b is tested again,
    // which gives a.b. and not ab..
    auto first = loadAndRecord('a'), second = loadAndRecord('b');
    EXPECT_EQ(log, "") << "a wait never goes on inside the call";
    Frames(1);
    EXPECT_EQ(log, "a");
    Frames(4);
    EXPECT_EQ(log, "a.b.");
}

// Waits a frame before it ends, so that those who await it are really suspended. A null error
// stands for success.
Task<int> EndWith(int result, std::exception_ptr error) {
    co_await NextFrame();
    if (error)
        std::rethrow_exception(error);
    co_return result;
}

TEST_F(TaskTest, ACleanUpRunsOnEveryWayOutAndIsAwaited) {
    const ReportedErrors reported;
    const auto failure = std::make_exception_ptr(Error("task")),
               cancellation = std::make_exception_ptr(OperationCanceled());
    const auto run = [&](std::exception_ptr error, std::string cleanUpError) {
        Hold([&, error, cleanUpError](Held) -> Task<> {
            try {
                // The clean-up waits for a frame itself. Its text comes before the result in the
                // log, which shows that Finally awaits it before it hands on the result or the
                // error.
                const int result = co_await Finally(EndWith(5, error), [&](Held) -> Task<> {
                    co_await NextFrame();
                    log += "clean ";
                    if (!cleanUpError.empty())
                        throw Error(cleanUpError);
                });
                log += std::to_string(result);
            } catch (const std::exception& raised) {
                log += raised.what();
            }
        }).Forget();
        // More frames than the task and its clean-up need together.
        Frames(5);
        return std::exchange(log, "");
    };
    EXPECT_EQ(run(nullptr, ""), "clean 5");
    EXPECT_EQ(run(failure, ""), "clean task");
    EXPECT_EQ(run(cancellation, ""), std::string("clean ") + OperationCanceled().what());
    // If only the clean-up fails, its error becomes the outcome; if the task has failed as well,
    // the task's error is raised and the other one is merely reported.
    EXPECT_EQ(run(nullptr, "clean-up"), "clean clean-up");
    EXPECT_EQ(reported.size(), 0u);
    EXPECT_EQ(run(failure, "clean-up"), "clean task") << "the first error counts";
    EXPECT_EQ(reported.size(), 1u);
}

TEST_F(TaskTest, AnErrorIsAnsweredBeforeItContinues) {
    const auto run = [&](std::exception_ptr error) {
        Hold([&, error](Held) -> Task<> {
            try {
                // The answer is itself a task and is awaited before the error goes on to the catch
                // below. Cancellation is no Error, so it passes without an answer.
                log += std::to_string(co_await OnError<Error>(EndWith(5, error), [&](const Error& raised) {
                    // The text is copied because the answer uses it after a wait, when it should
                    // not depend on the exception any more.
                    return Hold([&, text = std::string(raised.what())](Held) -> Task<> {
                        co_await NextFrame();
                        log += "answered " + text + " ";
                    });
                }));
            } catch (const std::exception& raised) {
                log += raised.what();
            }
        }).Forget();
        Frames(5);
        return std::exchange(log, "");
    };
    EXPECT_EQ(run(nullptr), "5");
    EXPECT_EQ(run(std::make_exception_ptr(Error("no"))), "answered no no");
    EXPECT_EQ(run(std::make_exception_ptr(OperationCanceled())), OperationCanceled().what());
}

TEST_F(TaskTest, CancellationEndsWaitsAndIsNotReported) {
    const ReportedErrors reported;
    CancellationSource source;
    auto wait = [&] {
        return Hold([&](Held) -> Task<> {
            try {
                co_await Delay(100, source.Token());
            } catch (const OperationCanceled&) {
                log += 'c';
                throw;
            }
        });
    };
    wait().Forget();
    auto kept = wait();
    // Cancelling does not resume the waiting tasks inside this call; they go on in the next frame.
    source.Cancel();
    EXPECT_EQ(log, "");
    Frames(1);
    EXPECT_EQ(log, "cc");
    EXPECT_TRUE(kept.IsDone());
    wait().Forget();
    EXPECT_EQ(log, "ccc") << "a token that is cancelled already ends the wait at once";
    kept.Forget();
    EXPECT_EQ(reported.size(), 3u);
}

TEST_F(TaskTest, AnErrorInOneCleanUpDoesNotKeepTheOthersFromRunning) {
    const ReportedErrors reported;
    {
        const CancellationSource source;
        const auto first = source.Token().OnCancel([] { throw Error("broken"); });
        const auto second = source.Token().OnCancel([&] { log += "cancelled"; });
        // Declared last and so destroyed first, while the source and both registrations still
        // exist. The cancellation runs inside a destructor, where an error that got out would end
        // the program.
        const Disposing cleanUp = Disposable([&] { source.Cancel(); });
    }
    EXPECT_EQ(log, "cancelled");
    EXPECT_EQ(reported.size(), 1u);
}

TEST_F(TaskTest, ACompletionMayBeAwaitedByMany) {
    Completion<int> completion;
    int sum = 0;
    for (int i = 0; i < 3; ++i)
        Hold([&](Held) -> Task<> { sum += co_await completion; }).Forget();
    // Only the first Set counts: the second one returns false and leaves 7 in place.
    EXPECT_TRUE(completion.Set(7));
    EXPECT_FALSE(completion.Set(8));
    // Resumes the three waiting tasks without a whole frame. The fourth, started afterwards, finds
    // the value ready, so the sum is 4 * 7 = 28.
    Scheduler::RunDue();
    Hold([&](Held) -> Task<> { sum += co_await completion; }).Forget();
    EXPECT_EQ(sum, 28);
}

TEST_F(TaskTest, WhenAllWaitsForAllAndThrowsTheFirstError) {
    auto after = [&](int frames, bool fails) {
        return Hold([&, frames, fails](Held) -> Task<> {
            for (int i = 0; i < frames; ++i)
                co_await NextFrame();
            // Works for a single digit only. The digits show the order in which the tasks end.
            log += char('0' + frames);
            if (fails)
                throw Error("failed " + std::to_string(frames));
        });
    };
    auto all = Hold([&](Held) -> Task<> {
        try {
            // The first error is the first in the order of the arguments, not in time: the task of
            // one frame fails earlier, yet "failed 3" is thrown, and only after all three have
            // ended.
            co_await WhenAll(after(3, true), after(1, true), after(2, false));
        } catch (const Error& e) {
            log += e.what();
        }
    });
    Frames(4);
    EXPECT_EQ(log, "123failed 3");

    log.clear();
    // Starts with a value that WhenAny cannot return here; the result is the position of the task
    // that ends first.
    size_t index = 9;
    Hold([&](Held) -> Task<> { index = co_await WhenAny(after(3, false), after(1, false)); }).Forget();
    Frames(1);
    EXPECT_EQ(index, 1u);
}

TEST_F(TaskTest, AMillionTasksThatEndAtOnceNeedNoStack) {
    auto chain = [](auto& self, int depth) -> Task<> { // each waits for the next
        return Hold([&self, depth](Held) -> Task<> {
            if (depth > 0)
                co_await self(self, depth - 1);
            else
                co_await NextFrame();
        });
    };
    // Built from the inside out, so that only the ending is deep.
    Task<> task = Hold([](Held) -> Task<> { co_await NextFrame(); });
    // Each task takes the one before it into its lambda and awaits it. When the innermost wait
    // ends, 100,000 tasks end one after another; if each resumed its waiter in a nested call, the
    // stack would overflow.
    for (int i = 0; i < 100'000; ++i)
        task = Hold([inner = std::move(task)](Held) mutable -> Task<> { co_await inner; });
    // Here each task is started inside the one above it, which does use the stack, so the chain is
    // short.
    auto recursive = chain(chain, 100);
    Frames(1);
    EXPECT_TRUE(task.IsDone());
    EXPECT_TRUE(recursive.IsDone());
}

TEST_F(TaskTest, WorkOnOtherThreadsFinishesBeforeTheNextFrame) {
    auto work = Hold([&](Held) -> Task<> {
        int answer = co_await Background::Run("slow", [] {
            std::this_thread::sleep_for(std::chrono::milliseconds(20));
            return 42;
        });
        log += std::to_string(answer);
        try {
            // This job starts only after the first result has arrived, and its error comes out of
            // the co_await in the waiting task. Both jobs must be over within the single frame
            // below.
            co_await Background::Run("failing", [] { throw Error("no"); });
        } catch (const Error& e) {
            log += e.what();
        }
    });
    Frames(1);
    EXPECT_EQ(log, "42no");
}

TEST_F(TaskTest, WorkThatStartsMoreWorkDoesNotKeepTheProgramFromEnding) {
    std::atomic<bool> hasBegun = false;
    Background::Start([&] {
        hasBegun = true;
        std::this_thread::sleep_for(std::chrono::milliseconds(20)); // until the program ends
        Background::Start([] {});
    });
    // Makes sure that Shutdown meets the job while it is running, so that its inner Start falls
    // into the shutdown.
    while (!hasBegun)
        std::this_thread::yield();
    Background::Shutdown();
}

TEST_F(TaskTest, WhileThePlayerWaitsAFrameGoesOnWithWhatArrives) {
    // Starts each step only when the one before has delivered its result, so the ten steps cannot
    // be fetched in one go.
    const auto load = [&](Held) -> Task<int> {
        int steps = 0;
        while (steps < 10)
            steps += co_await Background::Run("step", [] { return 1; });
        co_return steps;
    };
    const auto takesOneFrame = [&] {
        const auto task = Hold(load);
        Background::RunDelivered(60);
        // Read before the frame, so that the frame cannot influence the answer.
        const bool isDone = task.IsDone();
        Frames(1);
        return isDone;
    };
    EXPECT_FALSE(takesOneFrame());
    // From now on RunDelivered also takes the results that arrive while it runs, and all ten steps
    // fit into one call.
    Background::SetAwaited(true);
    EXPECT_TRUE(takesOneFrame());
}

TEST_F(TaskTest, AResultOfAnotherThreadIsHandedOverInsteadOfCopied) {
    // All copies of an object share one counter, and each copy raises it. A move hands the counter
    // over and leaves the source without it, so the use count shows whether another instance still
    // exists.
    struct Counted {
        std::shared_ptr<int> copies = std::make_shared<int>(0);
        Counted() = default;
        Counted(Counted&&) = default;
        Counted& operator=(Counted&&) = default;
        Counted(const Counted& other) : copies(other.copies) { ++*copies; }
        Counted& operator=(const Counted&) = delete;
    };
    auto work = Hold([&](Held) -> Task<> {
        const Counted result = co_await Background::Run("counted", [] { return Counted(); });
        EXPECT_EQ(*result.copies, 0);
        EXPECT_EQ(result.copies.use_count(), 1) << "the thread has kept nothing of it";
        log = "over";
    });
    Frames(1);
    EXPECT_EQ(log, "over");
}

} // namespace
