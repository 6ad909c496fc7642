/*
 * Calls a service through its declared interface without any network, to check both ends of a
 * method at once. IShopService turns a call into a path and packed arguments, Shop looks up the
 * answer under that path and runs it on its buyer, and the packed result goes back to the waiting
 * caller. The answer comes a frame later, so the fixture has to run frames until the task is done.
 */
#include "engine/app/Application.h"
#include "engine/core/OrderedMap.h"
#include "shared/protocol/Answers.h"

#include <gtest/gtest.h>

using namespace Shared;

namespace {

// Shop answers GetPriceAsync and BuyAsync only. GetPricesAsync stays without an answer for the
// test of that failure.
struct IShopService : Interface {
    static constexpr std::string_view Name = "IShopService";

    METHOD(GetPriceAsync, int(std::string item))
    METHOD(GetPricesAsync, OrderedMap<int, int>())
    COMMAND(BuyAsync, void(std::string item, int count))
};

/// A player who buys something.
struct Buyer {
    std::string basket;
};

/// Answers in the same program.
struct Shop : Caller {
    Shop() {
        // The length of the name serves as the price, so "apple" costs 5.
        answers.On(&IShopService::GetPriceAsync, [](Buyer&, const std::string& item) { return int(item.size()); });
        answers.On(&IShopService::BuyAsync, [](Buyer& buyer, const std::string& item, int count) {
            for (int i = 0; i < count; ++i)
                buyer.basket += item;
        });
    }

    // Method, arguments and callback are taken by value, because the coroutine still needs them
    // after it has been suspended.
    Task<> CallAsync(MethodInfo method, std::string arguments, std::function<void(std::string_view)> read) override {
        auto* entry = answers.Find(method.Path());
        if (!entry)
            throw Error("nobody answers " + method.Path());
        // Puts a frame between call and answer, so the caller really has to wait.
        co_await NextFrame();
        // The answer unpacks the arguments and returns a packed result, which the callback reads
        // before the temporary string is gone.
        read(entry->answer(buyer, arguments));
    }

    Answers<Buyer&> answers;
    Buyer buyer;
};

class MethodTest : public testing::Test {
  protected:
    void Run(Task<> task) {
        // Ten frames at most, so a task that never finishes fails the test instead of hanging it.
        for (int frame = 0; frame < 10 && !task.IsDone(); ++frame)
            application.RunFrame();
        ASSERT_TRUE(task.IsDone());
    }

    Application application{{.headless = true}};
    std::shared_ptr<Shop> shop = std::make_shared<Shop>();
};

TEST_F(MethodTest, AMethodIsAFunctionOnBothSides) {
    Run(Hold([&](Held) -> Task<> {
        // The task is kept while another call is awaited, which shows that two calls can be open
        // without mixing up their results.
        auto price = IShopService{shop}.GetPriceAsync("apple");
        co_await IShopService{shop}.BuyAsync("plum ", 2);
        EXPECT_EQ(co_await price, 5);
        EXPECT_EQ(shop->buyer.basket, "plum plum ");
        EXPECT_THROW(co_await IShopService{shop}.GetPricesAsync(), Error);
    }));
}

TEST_F(MethodTest, ArgumentsThatDoNotFitAreRefused) {
    auto* buy = shop->answers.Find("IShopService/BuyAsync");
    // BuyAsync needs an array of a text and a number. These are nothing at all, a text without the
    // array, a text in place of the count, and an array that ends before its count.
    for (std::string_view arguments : {"", "\xa1x", "\x92\xa1x\xa1y", "\x92\xa1x"})
        EXPECT_THROW(buy->answer(shop->buyer, arguments), WireError);
    // Still empty, since the arguments are unpacked completely before the handler runs.
    EXPECT_EQ(shop->buyer.basket, "");
}

} // namespace
