/*
 * Checks a cache whose loads are coroutines: requests for one item share a load, null counts as an
 * answer, and a failed load is not kept. Items simulates the loading and counts loads and clears.
 * Ask starts several requests together and then runs the application frame by frame until they are
 * done, so that a test can compare the answers, the loads and the frames they took.
 */
#include "framework/assetmanagement/Cache.h"

#include "engine/app/Application.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Each load takes two frames, but "late" takes until it arrives. "none" does not exist, and "bad" throws an error.
class Items : public Zarodor::AssetManagement::Cache<std::shared_ptr<std::string>> {
  public:
    int loads = 0, cleared = 0;
    Completion<> arrival;

  protected:
    Task<std::shared_ptr<std::string>> LoadAsync(std::string name) override {
        ++loads;
        if (name == "late") {
            co_await arrival;
        } else {
            co_await NextFrame();
            co_await NextFrame();
        }
        if (name == "bad")
            throw Error("cannot load bad");
        co_return name == "none" ? nullptr : std::make_shared<std::string>(name);
    }
    void OnClear(const std::shared_ptr<std::string>&) override { ++cleared; }
};

class CacheTest : public testing::Test {
  protected:
    /// Requests an item several times at once, and returns the results.
    std::string Ask(std::string name, int times) {
        std::string answers;
        std::vector<Task<>> tasks;
        for (int i = 0; i < times; ++i)
            tasks.push_back(Hold([&, name](Held) -> Task<> {
                try {
                    auto item = co_await items->GetOrLoadAsync(name);
                    answers += (item ? *item : "null") + " ";
                } catch (const Error&) {
                    answers += "error ";
                }
            }));
        // The requests have already started here, so an item that is in the cache is answered
        // before the first frame and the count stays 0.
        frames = 0;
        for (auto all = WhenAll(std::move(tasks)); !all.IsDone(); ++frames)
            application.RunFrame();
        return answers;
    }

    Application application{{.headless = true}};
    std::shared_ptr<Items> items = std::make_shared<Items>();
    int frames = 0;
};

TEST_F(CacheTest, LoadsOnceForEveryoneAndThenAnswersAtOnce) {
    EXPECT_EQ(Ask("card", 3), "card card card ");
    EXPECT_LE(frames, 3);
    EXPECT_EQ(Ask("card", 1), "card ");
    EXPECT_EQ(frames, 0);
    EXPECT_EQ(Ask("none", 2), "null null ");
    // Null is kept like any other result, so this loads nothing: one load for "card" and one for
    // "none" make 2. ClearAll reports the null entry too.
    EXPECT_EQ(Ask("none", 1), "null ");
    EXPECT_EQ(items->loads, 2);

    items->ClearAll();
    EXPECT_EQ(items->cleared, 2);
    Ask("none", 1);
    EXPECT_EQ(items->loads, 3);
}

TEST_F(CacheTest, WhoeverWaitsForAnItemHasItAsSoonAsItArrives) {
    auto first = items->GetOrLoadAsync("late"), second = items->GetOrLoadAsync("late");
    items->arrival.Set();
    Scheduler::RunDue();
    EXPECT_TRUE(first.IsDone() && second.IsDone());
}

TEST_F(CacheTest, AFailedLoadIsTriedAgainByThoseWhoWait) {
    EXPECT_EQ(Ask("bad", 3), "error error error ");
    // Each of the three waiters makes an attempt of its own, as the error of one is not handed to
    // the others.
    EXPECT_EQ(items->loads, 3);
}

TEST_F(CacheTest, WhatIsBeingLoadedSurvivesAClearAndTheEndOfItsOwner) {
    auto task = items->GetOrLoadAsync("card");
    // The clear comes in the middle of the load, yet the finished item enters the cache, so Ask
    // needs no second load.
    items->ClearAll();
    while (!task.IsDone())
        application.RunFrame();
    EXPECT_EQ(Ask("card", 1), "card ");
    EXPECT_EQ(items->loads, 1);

    auto last = items->GetOrLoadAsync("other");
    // Drops the test's pointer during a load; the task must still finish.
    items = nullptr;
    while (!last.IsDone())
        application.RunFrame();
}

} // namespace
