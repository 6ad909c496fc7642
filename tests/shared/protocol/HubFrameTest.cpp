/*
 * Pins down what hubs exchange as bytes: the numbers that stand for methods, and the three forms
 * of a frame. The expected values are written out rather than computed, so a change on both the
 * writing and the reading side still shows.
 */
#include "shared/protocol/HubFrame.h"

#include "shared/live/DJSimulatorHub.h"
#include "shared/live/MultiLiveHub.h"

#include <gtest/gtest.h>

using namespace Shared;

namespace {

TEST(HubFrameTest, MethodsHaveNumbersThatOthersKnow) {
    const std::map<std::string_view, int32_t> known = {
        {"JoinPublicRoomAsync", -566098079}, {"SelectMusicAsync", 163874992},
        {"PingAsync", 1262368019},           {"OnJoin", -1297457280},
        {"OnAllUserLiveEnded", -2013444402}, {"OnHandleError", 280884128},
    };
    auto methods = MethodsOf<IMultiLiveHub>();
    EXPECT_EQ(methods.size(), 14u);
    // Joins the methods of both directions in one list, since the known names come from both.
    std::ranges::copy(MethodsOf<IMultiLiveHubReceiver>(), std::back_inserter(methods));
    EXPECT_EQ(methods.size(), 14u + 16u);
    size_t found = 0;
    for (const MethodInfo& method : methods)
        if (auto id = known.find(method.Name); id != known.end()) {
            EXPECT_EQ(method.Id(), id->second) << method.Name;
            ++found;
        }
    // Guards the loop above, which passes over names it does not know. A renamed or missing method
    // would otherwise go unnoticed.
    EXPECT_EQ(found, known.size());
}

TEST(HubFrameTest, EveryFormArrivesAsItWasSent) {
    // The length of the array tells the forms apart. Two elements are method and body, three put
    // the message's number first, and four hold number, status, detail and a closing nil. The body
    // is already packed and goes in as it is: 92 01 02 is an array of 1 and 2.
    const std::pair<HubFrame, std::string_view> frames[] = {
        {{.MethodId = 1262368019}, "\x92\xce\x4b\x3e\x35\x13\xc0"},
        {{.MessageId = 5, .MethodId = -1, .Body = "\x92\x01\x02"}, "\x93\x05\xff\x92\x01\x02"},
        {{.MessageId = 5, .StatusCode = 124, .Detail = "no"}, "\x94\x05\x7c\xa2no\xc0"},
    };
    for (const auto& [frame, message] : frames) {
        EXPECT_EQ(frame.ToMessage(), message);
        HubFrame read = HubFrame::FromMessage(message);
        EXPECT_EQ(read.MessageId, frame.MessageId);
        EXPECT_EQ(read.MethodId, frame.MethodId);
        if (!frame.StatusCode)
            EXPECT_EQ(read.Body, frame.Body);
        EXPECT_EQ(read.StatusCode, frame.StatusCode);
        EXPECT_EQ(read.Detail, frame.Detail);
    }
    // Refused are an empty message, a nil instead of an array, arrays of one and five elements, an
    // array that breaks off, text in place of the method's number, and a byte left over behind the
    // array.
    for (std::string_view message :
         {"", "\xc0", "\x91\x01", "\x92\x01", "\x92\xa1x\xc0", "\x92\x01\xc0\xc0", "\x95\x01\x01\x01\x01\x01"})
        EXPECT_THROW(HubFrame::FromMessage(message), WireError);
}

} // namespace
