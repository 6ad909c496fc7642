/*
 * Checks that links opened from outside reach the subscribers of URLScheme during a frame, and
 * that free space can be read for an existing path.
 */
#include "engine/app/Application.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/storage/Folders.h"
#include "framework/plugins/PluginReceiver.h"
#include "framework/plugins/URLScheme.h"
#include "framework/storage/Storage.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::Plugins;

namespace {

TEST(PluginsTest, LinksReachWhoeverListens) {
    Application application{{.headless = true}};
    std::vector<std::string> links;
    auto& receiver = PluginReceiver::AddReceiver<URLScheme>();
    // Nobody has subscribed when this link is delivered, and it is not kept for those who come
    // later.
    ApplicationEvents::OpenLink("zav://early");
    application.RunFrame();
    auto listening = URLScheme::OnOpen().Subscribe([&](const std::string& link) { links.push_back(link); });
    // Only the first has both a scheme and something after it; the others are dropped without an
    // error.
    for (const char* link : {"zav://open?sns=x", "no address", "zav:", "://x"}) {
        ApplicationEvents::OpenLink(link);
        application.RunFrame();
    }
    listening.Dispose();
    EXPECT_EQ(links, std::vector<std::string>{"zav://open?sns=x"});
    // Adding the same receiver again returns the one that is already there.
    EXPECT_EQ(&PluginReceiver::AddReceiver<URLScheme>(), &receiver);
    EXPECT_EQ(receiver.Name(), "PluginReceiver");
}

TEST(StorageTest, ReturnsTheFreeSpaceAtAPath) {
    Application application{{.headless = true}};
    EXPECT_GT(Zarodor::Storage::Storage::GetFreeBytes(Folders::PersistentData()), 0);
    EXPECT_THROW(Zarodor::Storage::Storage::GetFreeBytes("/no/such/path"), Error);
}

} // namespace
