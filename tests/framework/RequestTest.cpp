/*
 * Sends requests to an HTTP server inside the test and checks what the caller gets back. Both
 * sides take their cipher and HMAC key from the same Config; Sealed builds a reply as the server
 * would, and `answer` decides which reply is given. Ask runs frames until the request has ended
 * and turns its result or error into text, so that tests compare strings. Config is shared by the
 * whole program, so the fixture puts it back afterwards.
 */
#include "framework/network/Request.h"

#include "engine/app/Application.h"
#include "engine/core/Base64.h"
#include "engine/net/HttpServer.h"
#include "engine/storage/Folders.h"
#include "framework/Config.h"
#include "framework/UnixTime.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/crypto/Hmac.h"

#include <gmock/gmock.h>

using namespace engine;
using namespace Zarodor::Network;

namespace {

struct RankingResponse : Response {
    std::vector<std::string> Names;
    MORE_FIELDS(Response, Names)
};

struct RankingRequest : Request {
    int EventId = 0;
    MORE_FIELDS(Request, EventId)

    Task<RankingResponse> SendAsync() const { return ConnectAsync<RankingRequest, RankingResponse>("ranking"); }
};

// The body of a sealed error reply. Its Code and Message are what the caller finds in the
// RequestException.
struct ServerError {
    uint32_t Code = 0;
    std::string Message;
    FIELDS(Code, Message)
};

// HmacSha256 returns raw bytes, so the hash is compared in its Base64 form.
TEST(HmacTest, MatchesThePublishedExample) {
    const std::string hash = Zarodor::Crypto::HmacSha256("Jefe", "what do ya want for nothing?");
    EXPECT_EQ(ToBase64(hash), "W9zBRr9gdU5qBCQmCJV1x1oAPwidJzmDnexYuWTsOEM=");
}

class RequestTest : public testing::Test {
  protected:
    RequestTest() {
        Zarodor::AssetManagement::RevisionManager::Create().SetResourceUrl(server.Url());
        config.BaseURL = server.Url();
        config.Timeout = 5;
        Request::SharedCommon() = {.UserId = 42, .ApplicationVersion = "1.2"};
    }
    // `config` refers to the program's own settings, so the address and timeout set above would
    // otherwise reach later tests.
    ~RequestTest() override { config = saved; }

    // The hash covers the body before encryption, so a receiver has to decrypt first and can only
    // then check it.
    HttpResponse Sealed(int status, const std::string& body) const {
        return {
            .status = status,
            .headers = {{config.HmacName, ToBase64(Zarodor::Crypto::HmacSha256(*FromBase64(config.HmacKey), body))}},
            .body = cipher.Encrypt(body)};
    }
    // The fixed time lets a test see that the program's clock follows the server's.
    static std::string Answer(std::vector<std::string> names) {
        RankingResponse response;
        response.Common = {.ResourceVersion = 0, .UnixTime = 1'800'000'000};
        response.Names = std::move(names);
        return ToMessagePack(response);
    }

    /// Sends a request. Returns the names in the response, or the error.
    std::string Ask() {
        std::string result;
        auto task = Hold([&](Held) -> Task<> {
            RankingRequest request;
            request.EventId = 7;
            try {
                result = Join((co_await request.SendAsync()).Names);
            } catch (const RequestException& error) {
                result = std::to_string(error.Code()) + " " + error.what();
            } catch (const CompletedException& error) {
                // This exception means that a handler has dealt with the error; the error itself
                // is inside it. The prefix keeps the two outcomes apart.
                result = "completed " + std::to_string(error.InnerException().Code()) + " " + error.what();
            }
        });
        while (!task.IsDone())
            application.RunFrame();
        return result;
    }

    Application application{{.headless = true}};
    // The `&` belongs to the first name only: `config` is a reference, while `saved` is a copy,
    // made before the constructor changes anything.
    Zarodor::Network::Config &config = Zarodor::Config::Instance().Network, saved = config;
    Zarodor::Crypto::CryptoManager cipher = Zarodor::Crypto::CryptoManager::FromText(config.CryptoKey, {}, "a test");
    std::function<HttpResponse(const HttpRequest&)> answer;
    // Declared after `answer`, so it is destroyed first and its hook cannot call a function that
    // has gone. Any address other than "ranking" gets a 404.
    HttpServer server{Folders::TemporaryCache(), {.answer = [this](const HttpRequest& request) {
                          return std::optional(request.url == "ranking" ? answer(request)
                                                                        : HttpResponse{.status = 404});
                      }}};
};

TEST_F(RequestTest, BothSidesDecryptEachOthersMessages) {
    RankingRequest received;
    std::string hash;
    answer = [&](const HttpRequest& request) {
        const std::string body = cipher.Decrypt(request.body);
        received = FromMessagePack<RankingRequest>(body);
        hash = request.headers.at(config.HmacName);
        // Sealing the decrypted body again must give the hash that the client sent, which shows
        // that both sides compute it alike.
        EXPECT_EQ(hash, Sealed(200, body).headers.at(config.HmacName));
        return Sealed(200, Answer({"a", "b"}));
    };
    std::vector<bool> states;
    auto watch = Request::IsConnecting().Subscribe([&](bool value) { states.push_back(value); });
    EXPECT_EQ(Ask(), "a,b");
    EXPECT_EQ(received.EventId, 7);
    EXPECT_EQ(received.Common.UserId, 42u);
    EXPECT_EQ(received.Common.ApplicationVersion, "1.2");
    // The first false is the state on subscribing; the request then switches it on and off once.
    EXPECT_EQ(states, (std::vector{false, true, false}));
    // The clock now follows the time in the response; five seconds leave room for a slow run.
    EXPECT_NEAR(double(Zarodor::UnixTime::Now()), 1'800'000'000.0, 5);
    watch.Dispose();
}

TEST_F(RequestTest, EveryFailureHasItsCode) {
    const std::string error = ToMessagePack(ServerError{10, "closed until noon"}), good = Answer({});
    // The reply is a copy, so clearing its headers leaves the original as it was.
    auto unsigned_ = [](HttpResponse response) { return response.headers.clear(), response; };
    // A sealed 400 yields the code and text from its body. Without the hash, 200 and 400 alike
    // become code 1, whatever the body says. A 503 needs no hash and passes on its status and its
    // body.
    const std::pair<HttpResponse, std::string> cases[] = {
        {Sealed(400, error), "10 closed until noon"},
        {unsigned_(Sealed(200, good)), "1 InvalidHash"},
        {unsigned_(Sealed(400, error)), "1 InvalidHash"},
        {{.status = 503, .body = "busy"}, "503 busy"},
    };
    for (const auto& [response, expected] : cases) {
        answer = [&](const HttpRequest&) { return response; };
        EXPECT_EQ(Ask(), expected);
    }
    // A connection that cannot be made has no status, so its code is 0.
    config.BaseURL = "http://127.0.0.1:1/";
    EXPECT_THAT(Ask(), testing::StartsWith("0 "));
}

TEST_F(RequestTest, HandlersDealWithErrorsOrHaveTheRequestSentAgain) {
    int status = 510, requests = 0, asked = 0, told = 0;
    answer = [&](const HttpRequest&) {
        // The first two requests fail and the third succeeds, unless a test changes the counter.
        return ++requests < 3 ? HttpResponse{.status = status, .body = "busy"} : Sealed(200, Answer({"at last"}));
    };
    // Returning true has the request sent again. The handler is asked after the first and second
    // failures, and the third attempt succeeds.
    Request::AddErrorHandler(510, [&](RequestException) { return Done(++asked < 3); });
    EXPECT_EQ(Ask(), "at last");
    EXPECT_EQ(asked, 2);
    // Counting from -10 keeps the server failing. `asked` becomes 3, the handler returns false,
    // and the error counts as dealt with.
    requests = -10;
    EXPECT_EQ(Ask(), "completed 510 busy");

    asked = 0;
    // A handler without a result deals with the error and never asks for another attempt. It
    // replaces itself before it reads `text`, so `told` reaches 100 only if what it captured
    // outlives the replacement.
    Request::AddErrorHandler(510, [&, text = std::string(100, ' ')](RequestException) {
        Request::AddErrorHandler(510, [](RequestException) {}); // a handler may replace itself
        told += int(text.size());
    });
    EXPECT_EQ(Ask(), "completed 510 busy");
    EXPECT_EQ(told, 100);
    EXPECT_EQ(asked, 0) << "the other one goes first";
    // No handler is registered for 511, so the error reaches the caller unwrapped.
    status = 511;
    EXPECT_EQ(Ask(), "511 busy");
}

} // namespace
