/*
 * Connects the client to a server environment and hands out callers for its game server.
 * Initialization builds a set of filters, asks the first server for the addresses, and then
 * installs the caller that MakeCaller returns from then on. The callback given to the common
 * filter passes response data to the resource filter first and to the OnResponse subscribers
 * second. The installed caller and the error filter are shared globals, which are released when
 * the application quits.
 */
#include "client/api/ApiClient.h"

#include "client/api/ApiView.h"
#include "client/api/ServiceCaller.h"
#include "client/api/filters/CommonFilter.h"
#include "client/api/filters/ConnectingDisplayFilter.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/api/filters/ResourceFilter.h"
#include "client/api/filters/SequentialFilter.h"
#include "engine/app/ScopedState.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/DeviceInfo.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/TextAsset.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/services/IInitializeService.h"

namespace Zav {

using Zarodor::AssetManagement::RevisionManager;

namespace {

constexpr double RoomKeepAlive = 2; ///< seconds

PerApplication<Shared::InitializeResponse> initializeResponse;
std::shared_ptr<ServiceCaller> gameServer;
std::shared_ptr<ErrorHandlingFilter> errors;

// As a local static, the subject is created on first use, whatever the order in which other
// globals are initialized.
const Subject<ResponseBase>& Responses() {
    static const Subject<ResponseBase> responses;
    return responses;
}

/// Stores the trailers of the response.
class TrailerCaller final : public Caller {
  public:
    TrailerCaller(std::shared_ptr<ServiceCaller> caller, std::shared_ptr<RpcHeaders> trailers)
        : _caller(std::move(caller)), _trailers(std::move(trailers)) {}

    Task<> CallAsync(MethodInfo method, std::string arguments,
                     std::function<void(std::string_view answer)> read) override {
        // If the call throws, the assignment below is skipped and the caller's trailers keep their
        // former content.
        RpcResponse response = co_await _caller->SendAsync(method, std::move(arguments), std::move(read));
        *_trailers = std::move(response.trailers);
    }

  private:
    std::shared_ptr<ServiceCaller> _caller;
    std::shared_ptr<RpcHeaders> _trailers;
};

/// Returns the "HOST:PORT" part of a URL.
std::string ToHostAndPort(std::string_view url) {
    if (auto scheme = url.find("://"); scheme != url.npos)
        url.remove_prefix(scheme + 3);
    std::string host(url.substr(0, url.find_first_of("/?#")));
    if (host.empty())
        throw Error("the address of a server is missing");
    // The search starts after a closing bracket, so the colons within an IPv6 address such as
    // `[::1]` do not pass for a port. Without a bracket, rfind gives npos, and adding 1 wraps to
    // 0, the start of the text.
    const bool hasPort = host.find(':', host.rfind(']') + 1) != host.npos;
    return hasPort ? host : host + ":443";
}

} // namespace

Task<> ApiClient::InitializeAsync(std::string initUrl, std::function<void()> onInitialize) {
    // The cipher and the filters are created anew, because a session belongs to one environment.
    auto cipher = MakeCallCipher();
    auto sequence = std::make_shared<SequentialFilter>();
    // The resource and error filters share this way to cancel the calls that wait in the sequence.
    // It holds the sequence filter itself, which therefore lives as long as they do.
    auto cancelWaiting = [sequence] { sequence->CancelWaiting(); };
    auto resources = std::make_shared<ResourceFilter>(cancelWaiting);
    auto common = std::make_shared<CommonFilter>(cipher, [resources](const ResponseBase& base) {
        resources->Report(base);
        Responses().Publish(base);
    });
    errors = std::make_shared<ErrorHandlingFilter>(cancelWaiting);
    // These are plain globals, so without this they would keep their channel and filters until the
    // program's statics are destroyed.
    ApplicationEvents::Quitting().Subscribe([] {
        gameServer = nullptr;
        errors = nullptr;
    });
    // The order matters, since the first filter is the outermost: an error passes the error filter
    // before the common filter, the sequence and the connecting display.
    ServiceCaller::Filters filters{std::make_shared<ConnectingDisplayFilter>(), sequence, common, errors};

    // This caller goes without the resource filter, which joins only after the revision manager
    // has been created.
    auto start = std::make_shared<ServiceCaller>(CreateChannel(initUrl, true), cipher, filters);
    auto response = co_await IInitializeService{start}.InitializeAsync(DeviceRequest());
    if (response.Popup)
        co_await ApiView::Current().ShowAnnouncementAsync(*response.Popup);

    // The URL is copied into the callback, because the response is moved away below and the
    // callback outlives this method.
    RevisionManager::Create([resources, url = response.ResourceUrl](const std::string&, uint32_t) {
        return resources->AssetBaseUrl(url);
    }).UpdateFilter([](const std::string&) { return false; }); // the login determines which files are needed
    // Resources go to the front and so wrap all the other filters, including the sequence.
    filters.insert(filters.begin(), resources);
    // A failure in any step above leaves an earlier game server in place. The response must still
    // be whole here, so it is moved only afterwards.
    gameServer = std::make_shared<ServiceCaller>(CreateChannel(response.MainServerUrl, true), cipher, filters);
    initializeResponse = std::move(response);
    // The callback comes last, so it can already make calls and read the response.
    if (onInitialize)
        onInitialize();
}

std::shared_ptr<Caller> ApiClient::MakeCaller(std::shared_ptr<RpcHeaders> trailers) {
    if (!gameServer)
        throw Error("the game server's address is not known yet");
    // The wrapper is made per client, while the connection and filters beneath it stay shared.
    if (trailers)
        return std::make_shared<TrailerCaller>(gameServer, std::move(trailers));
    return gameServer;
}

std::shared_ptr<RpcChannel> ApiClient::CreateChannel(const std::string& url, bool isApi) {
    // Without this file, the system's certificate authorities are trusted.
    static const auto roots = AssetStore::BuiltIn()->Load<TextAsset>("roots.pem");
    return std::make_shared<RpcChannel>(
        ToHostAndPort(url),
        RpcChannelOptions{.rootCertificates = roots ? roots->Text() : "", .keepAlive = isApi ? 0 : RoomKeepAlive});
}

Shared::DeviceRequest ApiClient::DeviceRequest() {
    return {.OSVersionString = DeviceInfo::SystemVersion(),
            .DeviceModel = DeviceInfo::Model(),
            .DeviceId = DeviceInfo::Id()};
}

const Shared::InitializeResponse& ApiClient::InitializeResponse() { return *initializeResponse; }

const Stream<ResponseBase>& ApiClient::OnResponse() { return Responses(); }

// After quitting, or before initialization, there is no error filter and the error is not shown
// here.
void ApiClient::ShowUnhandled(const std::exception_ptr& error) {
    if (errors)
        errors->ShowUnhandled(error);
}

} // namespace Zav
