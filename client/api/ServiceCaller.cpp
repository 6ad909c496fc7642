/*
 * Carries a service call through a chain of filters to the channel and back. The call becomes one
 * shared request, each filter receives it with a function that runs the rest of the chain, and the
 * last step encrypts, sends, decrypts and reads the answer. Failures leave that step as exceptions
 * and travel back outwards through the filters.
 */
#include "client/api/ServiceCaller.h"

#include "client/api/RpcException.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "framework/Config.h"

namespace Zav {
namespace {

PerApplication<std::shared_ptr<IClientFilter>> lastFilter;

} // namespace

ServiceCaller::ServiceCaller(std::shared_ptr<RpcChannel> channel, Zarodor::Crypto::CryptoManager cipher,
                             Filters filters)
    : _channel(std::move(channel)), _cipher(std::move(cipher)), _filters(std::move(filters)) {
    // Appended last, this filter sits next to the transport and sees what the others let through.
    if (*lastFilter)
        _filters.push_back(*lastFilter);
}

void ServiceCaller::SetLastFilter(std::shared_ptr<IClientFilter> filter) { lastFilter = std::move(filter); }

Task<> ServiceCaller::CallAsync(MethodInfo method, std::string arguments,
                                std::function<void(std::string_view answer)> read) {
    co_await SendAsync(method, std::move(arguments), std::move(read));
}

Task<RpcResponse> ServiceCaller::SendAsync(MethodInfo method, std::string arguments,
                                           std::function<void(std::string_view answer)> read) {
    auto request = std::make_shared<ApiRequest>();
    request->Method = method;
    request->Arguments = std::move(arguments);
    request->ReadAnswer = std::move(read);
    return SendAsync(std::move(request), 0);
}

// `filter` is the index of the next filter to run; with four filters, index 4 means the transport.
// The continuation holds the caller and the request, so both survive until it is done. The caller
// must be owned by a shared_ptr for this.
Task<RpcResponse> ServiceCaller::SendAsync(std::shared_ptr<ApiRequest> request, size_t filter) {
    if (filter == _filters.size())
        return TransportAsync(std::move(request));
    auto self = std::static_pointer_cast<ServiceCaller>(shared_from_this());
    return _filters[filter]->SendAsync(request,
                                       [self, request, filter] { return self->SendAsync(request, filter + 1); });
}

Task<RpcResponse> ServiceCaller::TransportAsync(std::shared_ptr<ApiRequest> request) {
    const std::string path = request->Method.Path();
    RpcResponse response;
    try {
        // The arguments are encrypted from the request without being moved out, so running this
        // step again for the same request still finds them.
        response = co_await _channel->Call(
            path, _cipher.Encrypt(request->Arguments),
            {.headers = request->Headers, .timeout = double(Zarodor::Config::Instance().Network.Timeout)});
    } catch (const RpcError& error) {
        if (error.Code() == RpcResponse::Canceled)
            throw OperationCanceled(); // this client closed the channel
        throw RpcException(path, error.Response());
    }
    try {
        // Decrypting and reading share one handler, so an answer that cannot be decoded counts as
        // damaged too.
        request->ReadAnswer(_cipher.Decrypt(response.body));
    } catch (const Error& error) {
        Log::Error(path + " gave a damaged answer: " + error.what());
        // The transport itself had succeeded, so the status is replaced by one that marks a
        // failure.
        response.code = RpcResponse::Internal;
        throw RpcException(path, std::move(response));
    }
    co_return response;
}

} // namespace Zav
