/*
 * Tests commands in text links, addresses handed to other programs, and deep links that open the
 * game. The targets registered here append to one shared string, from which a test reads what was
 * opened and with which values; the fixture clears it before each test. A deep link to a target
 * waits in DeepLinkManager until links are enabled, nothing suspends them and the tutorial is
 * over, and then asks the player. The answer to a sign-in takes another path and counts only if it
 * matches the sign-in that was begun.
 */
#include "client/app/links/DeepLinkManager.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/player/Player.h"
#include "engine/core/Base64.h"
#include "engine/core/Scene.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/OtherPrograms.h"
#include "engine/wire/MessagePack.h"
#include "framework/popup/PopupElements.h"
#include "tests/support/ShellTest.h"

namespace Zav {
namespace {

std::string opened;

} // namespace
} // namespace Zav

HREF_TARGET(Scene, "Lighthouse", [](const Zav::HrefValue& value) {
    // Values are counted from 1 after the name. The -1 shows that the first one is absent or not a
    // number as a whole.
    Zav::opened += "Lighthouse " + std::to_string(value.Number(1).value_or(-1)) + value.Text(2) + ";";
    return engine::Done();
})
HREF_TARGET(Information, "7", [](const Zav::HrefValue& value) {
    Zav::opened += "notice " + value.Name() + ";";
    return engine::Done();
})
DEEP_LINK_TARGET(Club, [](const Zav::DeepLinkData& link) {
    Zav::opened += "club of " + link.OptionalText + ";";
    return engine::Done();
})

namespace Zav {
namespace {

class LinksTest : public ShellTest {
  protected:
    LinksTest() { opened.clear(); }

    // Packs the data as MessagePack in URL-safe Base64. Another parameter before it and a fragment
    // after it make sure that the parser cuts out just the value.
    static std::string SignInUrl(const Shared::SNSDeepLinkData& data) {
        return "zav://signed-in?lang=en&sns=" + ToBase64Url(ToMessagePack(data)) + "#end";
    }
};

TEST_F(LinksTest, CommandsOpenTheirTargets) {
    // The first colon ends the type and commas separate the values, so "a:b" arrives whole. "12x"
    // is not read as 12. Text without a known type becomes an Internal command, which opens none
    // of the targets here.
    for (auto [text, type, expected] : std::initializer_list<std::tuple<const char*, CustomHrefType, const char*>>{
             {"scene:Lighthouse", CustomHrefType::Scene, "Lighthouse -1;"},
             {"scene:Lighthouse,12,a:b", CustomHrefType::Scene, "Lighthouse 12a:b;"},
             {"scene:Lighthouse,12x", CustomHrefType::Scene, "Lighthouse -1;"},
             {"info:7", CustomHrefType::Information, "notice 7;"},
             {"Lighthouse", CustomHrefType::Internal, ""},
             {"ship:Lighthouse", CustomHrefType::Internal, ""},
             {"", CustomHrefType::Internal, ""},
         }) {
        opened.clear();
        const auto command = CustomHrefCommand::Create(text);
        EXPECT_EQ(command.HrefType(), type) << text;
        command.Execute();
        EXPECT_EQ(opened, expected) << text;
    }
}

TEST_F(LinksTest, OnlyWebPagesOpenOutsideOfTheGame) {
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().Profile = std::make_shared<UserProfile>(UserProfile{.PlayerId = "Q7"});
    // The address keeps its own colons and query, and the placeholder is replaced by the player's
    // id. The file address on the next line is dropped, so a single address has been opened.
    CustomHrefCommand::Execute("external:https://example.com/a?b=c:d&player=[PlayerId]");
    CustomHrefCommand::Execute("external:file:///etc/passwd");
    EXPECT_EQ(OtherPrograms::Opened(), std::vector<std::string>{"https://example.com/a?b=c:d&player=Q7"});
}

TEST_F(LinksTest, AnAddressThatNothingOpensCanBeRead) {
    // A web address is shown whole, but a mail address loses its query, which here holds the body
    // of the mail. The noparse tags make "<b>" appear as text instead of acting as markup.
    for (const auto& [address, shown] : {std::pair("https://example.com/a?b=<b>", "https://example.com/a?b=<b>"),
                                         std::pair("mailto:help@example.com?body=log", "mailto:help@example.com")}) {
        OtherPrograms::Fail(address);
        Run(UntilPopupIsOpen());
        EXPECT_THAT(PopupTexts(), testing::Contains(testing::EndsWith(Format("\n<noparse>{0}</noparse>", shown))));
        Answer("No program on this device opens this address", "OK");
    }
}

TEST_F(LinksTest, ADeepLinkWaitsAndAsksForConfirmation) {
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().Profile = std::make_shared<UserProfile>(UserProfile{.Id = 42, .Nickname = "Ilka & Co"});
    // The query string carries the sender's nickname. Its spaces and "&" must survive the trip
    // through the URL, or the name would end at "Ilka".
    const std::string url = "https://example.com/play?x=1&" + DeepLinkManager::CreateQueryString(DeepLinkTarget::Club);
    Run([&](Held) -> Task<> {
        // The flag also serves as the index of the button: 0 declines, 1 accepts. In the second
        // round the string must still be empty before the click, which proves that declining
        // opened nothing.
        for (bool isAccepted : {false, true}) {
            // Links are disabled before the link arrives, so half a second passes without a popup;
            // enabling them brings up the question.
            DeepLinkManager::SetEnabled(false);
            ApplicationEvents::OpenLink(url);
            co_await Delay(0.5);
            EXPECT_FALSE(PopupRoot::AnyPopup());
            DeepLinkManager::SetEnabled(true);
            co_await UntilPopupIsOpen();
            EXPECT_EQ(opened, "");
            auto buttons = Scenes::FindAll<Zarodor::Popup::ButtonElement>();
            buttons.at(isAccepted)->Button().Click();
            co_await While(PopupRoot::AnyPopup);
            co_await NextFrame();
        }
    });
    EXPECT_EQ(opened, "club of Ilka & Co;");
}

TEST_F(LinksTest, AnInvitationWaitsForTheEndOfTheTutorial) {
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().Profile = std::make_shared<UserProfile>();
    Player::Edit().TutorialPhase = TutorialPhase::FinishUnitMatchingVersion2;
    ApplicationEvents::OpenLink("https://example.com/play?" + DeepLinkManager::CreateQueryString(DeepLinkTarget::Club));
    DeepLinkManager::SetEnabled(true);
    RunFrames(60);
    EXPECT_FALSE(PopupRoot::AnyPopup());
    // The link was held back, not discarded: once the tutorial is over, enabling links again finds
    // it.
    Player::Edit().TutorialPhase = TutorialPhase::None;
    DeepLinkManager::SetEnabled(true);
    Run(UntilPopupIsOpen());
}

TEST_F(LinksTest, ALinkWaitsForAllThatSuspendIt) {
    Player::SetData(std::make_shared<UserResponse>());
    Player::Edit().Profile = std::make_shared<UserProfile>();
    DeepLinkManager::SetEnabled(true);
    // Each suspension holds links back by itself. Ending one of the two must not release the link,
    // whichever began first.
    const Disposable live = DeepLinkManager::Suspend(), story = DeepLinkManager::Suspend();
    ApplicationEvents::OpenLink("https://example.com/play?" + DeepLinkManager::CreateQueryString(DeepLinkTarget::Club));
    story.Dispose();
    RunFrames(60);
    EXPECT_FALSE(PopupRoot::AnyPopup());
    live.Dispose();
    Run(UntilPopupIsOpen());
}

TEST_F(LinksTest, OnlyTheResponseToItsOwnSignInIsAccepted) {
    Shared::SNSDeepLinkData answer;
    answer.Target = TransferType::Apple;
    answer.SNSTransferData = {"key", ""};

    DeepLinkManager::ParseURL(SignInUrl(answer));
    EXPECT_FALSE(DeepLinkManager::SNSDeepLinkData()) << "nobody signed in";

    // The second argument is true for linking an account and false for taking one over. The answer
    // fits only Apple with false, so each attempt before that differs from it in one respect.
    DeepLinkManager::BeginSignIn(TransferType::Twitter, false);
    DeepLinkManager::ParseURL(SignInUrl(answer));
    EXPECT_FALSE(DeepLinkManager::SNSDeepLinkData()) << "another service";

    DeepLinkManager::BeginSignIn(TransferType::Apple, true);
    DeepLinkManager::ParseURL(SignInUrl(answer));
    EXPECT_FALSE(DeepLinkManager::SNSDeepLinkData()) << "to link an account, not to take one over";

    DeepLinkManager::BeginSignIn(TransferType::Apple, false);
    // Unreadable answers must neither throw nor use up the sign-in, because the proper answer that
    // follows is still accepted.
    for (const char* damaged : {"zav://x?sns=", "zav://x?sns=%%%", "zav://x?sns=gaFh", "zav://x", "?sns=AAAA&sns"})
        DeepLinkManager::ParseURL(damaged);
    DeepLinkManager::ParseURL(SignInUrl(answer));
    // Reading the data also takes it away, so the second call returns nothing.
    auto taken = DeepLinkManager::SNSDeepLinkData();
    ASSERT_TRUE(taken);
    EXPECT_EQ(taken->SNSTransferData[0], "key");
    EXPECT_FALSE(DeepLinkManager::SNSDeepLinkData());

    // The sign-in ended with its first valid answer, so the same URL is refused from now on.
    DeepLinkManager::ParseURL(SignInUrl(answer));
    EXPECT_FALSE(DeepLinkManager::SNSDeepLinkData()) << "a second time";
}

} // namespace
} // namespace Zav
