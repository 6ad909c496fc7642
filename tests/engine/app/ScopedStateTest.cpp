/*
 * Tests values that are made on first use and dropped when their scope or the application ends.
 * The counter numbers each loading, so a value read also tells how often it was made.
 */
#include "engine/app/ScopedState.h"

#include "engine/app/Application.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

constexpr StateScope Visit;

int loads;
ScopedState<int, Visit> perVisit{[] { return ++loads; }};
PerApplication<std::string> perApplication;

TEST(ScopedStateTest, AValueLastsAsLongAsItsScopeAndNoLongerThanTheApplication) {
    // The counter outlives a test run in the same process, so it starts anew here.
    loads = 0;
    {
        const Application application({.headless = true});
        perApplication = "kept";
        EXPECT_EQ(*perVisit, 1);
        EXPECT_EQ(*perVisit, 1);
        Visit.End();
        EXPECT_EQ(loads, 1) << "nothing is made before it is used";
        EXPECT_EQ(*perVisit, 2);
        // Reset drops this one value, while End drops what belongs to the visit; either way the
        // next use loads again.
        perVisit.Reset();
        EXPECT_EQ(*perVisit, 3);
        EXPECT_EQ(*perApplication, "kept");
    }
    // The first application has ended with its block, so both values start over.
    const Application application({.headless = true});
    EXPECT_EQ(*perVisit, 4);
    EXPECT_EQ(*perApplication, "");
}

} // namespace
} // namespace engine
