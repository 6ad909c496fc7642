/*
 * Makes gRPC calls and streams of raw bytes. gRPC reports on threads of its own, and the results
 * move from there to the main thread through `Background::Deliver`. Each call is listed before it
 * starts and leaves the list when its end is handed over, so a channel can cancel its own calls
 * and the shutdown can wait for all of them. What gRPC points to is kept alive by shared pointers
 * until that end.
 */
#include "engine/net/RpcChannel.h"

#include "engine/core/Background.h"
#include "engine/net/Grpc.h"
#include "engine/net/LocalAddress.h"

#include <condition_variable>
#include <deque>
#include <mutex>

namespace engine {
namespace {

/// The calls that gRPC is processing. It reports the end of each once, on a thread of its own.
class OpenCalls {
  public:
    // Must come before the call starts: an entry added after its end would stay, and `WaitForAll`
    // would hang. The channel only serves for comparison.
    void Add(grpc::ClientContext& context, const void* channel) {
        std::lock_guard lock(_mutex);
        _calls.emplace(&context, channel);
    }

    /// Delivers the end of a call to the main thread. Afterwards gRPC's thread must no longer hold the call: destroying
    /// the channel there would wait for that same thread.
    void End(grpc::ClientContext& context, std::function<void()> delivery) {
        // The entry goes before the delivery can release the call, and `Cancel` takes the same
        // lock, so it never meets a destroyed context. Once `WaitForAll` returns, the deliveries
        // are queued, but may not have run.
        std::lock_guard lock(_mutex);
        _calls.erase(&context);
        Background::Deliver(std::move(delivery));
        _ended.notify_all();
    }

    /// Cancels the calls of one channel, or all calls if it is null.
    void Cancel(const void* channel) {
        std::lock_guard lock(_mutex);
        for (auto& [context, of] : _calls)
            if (!channel || of == channel)
                context->TryCancel();
    }

    void WaitForAll() {
        std::unique_lock lock(_mutex);
        _ended.wait(lock, [this] { return _calls.empty(); });
    }

  private:
    std::mutex _mutex;
    std::condition_variable _ended;
    std::map<grpc::ClientContext*, const void*> _calls;
};

OpenCalls openCalls;

void Prepare(grpc::ClientContext& context, const RpcCallOptions& options) {
    options.token.ThrowIfCanceled();
    CheckHeaders(options.headers);
    for (const auto& [name, value] : options.headers)
        context.AddMetadata(name, value);
    // Without a positive timeout there is no deadline. Microseconds keep fractions: 1.5 s becomes
    // 1,500,000.
    if (options.timeout > 0)
        context.set_deadline(std::chrono::system_clock::now() +
                             std::chrono::microseconds(int64_t(options.timeout * 1'000'000)));
}

RpcResponse MakeResponse(const grpc::ClientContext& context, const grpc::Status& status) {
    return {
        .code = status.error_code(),
        .detail = status.error_message(),
        .headers = FromMetadata(context.GetServerInitialMetadata()),
        .trailers = FromMetadata(context.GetServerTrailingMetadata()),
    };
}

// gRPC keeps pointers to the context and the buffers, so the call is shared and stays in place
// until the end.
struct UnaryCall {
    grpc::ClientContext context;
    grpc::ByteBuffer request, response;
    Completion<RpcResponse> done;
    std::shared_ptr<Background::Pending> pending;
};

void End(std::shared_ptr<UnaryCall> call, const grpc::Status& status) {
    grpc::ClientContext& context = call->context;
    RpcResponse response = MakeResponse(context, status);
    response.body = FromBuffer(call->response);
    openCalls.End(context, [call = std::move(call), response = std::move(response)]() mutable {
        call->pending = nullptr;
        call->done.Set(std::move(response));
    });
}

Task<RpcResponse> Await(std::shared_ptr<UnaryCall> call, std::string path, CancellationToken token) {
    auto registration = token.OnCancel([call] { call->context.TryCancel(); });
    RpcResponse response = co_await call->done;
    // Comes first, so a canceled token wins over any response, even a successful one, and is not
    // reported as an `RpcError`.
    token.ThrowIfCanceled();
    if (response.code != RpcResponse::Ok)
        throw RpcError(path, std::move(response));
    co_return response;
}

} // namespace

// ---- streams ----

class RpcStream::Call final : public grpc::ClientBidiReactor<grpc::ByteBuffer, grpc::ByteBuffer>,
                              public std::enable_shared_from_this<Call> {
  public:
    // The function is shared so that a message being delivered can hold it: the stream may be
    // released inside, which clears `onMessage`.
    Call(std::string path, std::function<void(std::string)> onMessage)
        : path(std::move(path)), onMessage(std::make_shared<std::function<void(std::string)>>(std::move(onMessage))) {}

    void Start() {
        // gRPC gets only a plain pointer, so the call holds itself until `OnDone`.
        _self = shared_from_this();
        AddHold(); // messages are sent from outside of gRPC's callbacks
        StartRead(&_read);
        StartCall();
    }

    void Send(std::string message) {
        // gRPC allows one write at a time, so messages queue here until the previous one is done.
        std::lock_guard lock(_mutex);
        _toSend.push_back(std::move(message));
        SendNext();
    }

    grpc::ClientContext context;
    const std::string path;
    // Used only on the main thread:
    std::shared_ptr<std::function<void(std::string)>> onMessage;
    Completion<> opened;
    Completion<RpcResponse> closed;

  private:
    void OnReadInitialMetadataDone(bool ok) override {
        if (ok)
            Background::Deliver([call = _self, pending = std::move(_pending)] { call->opened.Set(); });
    }

    void OnReadDone(bool ok) override {
        if (!ok) {
            {
                // After this no write can start, as none may without the hold. The lock ends
                // first, because the call may be destroyed once the hold is gone.
                std::lock_guard lock(_mutex);
                _isOver = true;
            }
            return RemoveHold();
        }
        Background::Deliver([call = _self, message = FromBuffer(_read)]() mutable {
            call->opened.Set();                 // its own delivery may come later, from another thread
            if (auto receive = call->onMessage) // which may release the stream
                (*receive)(std::move(message));
        });
        // Reuses the buffer, so the message had to be taken out above. With a single read at a
        // time, messages are handed over in order.
        StartRead(&_read);
    }

    void OnWriteDone(bool ok) override {
        std::lock_guard lock(_mutex);
        _isSending = false;
        if (ok)
            SendNext();
    }

    void OnDone(const grpc::Status& status) override {
        // The call and `_pending` move into the delivery, so gRPC's thread keeps neither. Only the
        // pointer moves, so the context can still be read here.
        openCalls.End(context, [call = std::move(_self), response = MakeResponse(context, status),
                                pending = std::move(_pending)]() mutable {
            // Code waiting for the stream to open gets a failure as an exception, while `closed`
            // reports every end as a plain response.
            if (response.code != RpcResponse::Ok)
                call->opened.SetError(std::make_exception_ptr(RpcError(call->path, response)));
            else
                call->opened.Set();
            call->closed.Set(std::move(response));
        });
    }

    void SendNext() {
        // Expects `_mutex` to be held. The buffer must stay untouched until `OnWriteDone`, which
        // `_isSending` ensures.
        if (_isSending || _isOver || _toSend.empty())
            return;
        _written = ToBuffer(_toSend.front());
        _toSend.pop_front();
        _isSending = true;
        StartWrite(&_written);
    }

    std::shared_ptr<Call> _self; ///< until the end, while gRPC has a pointer
    /// Pending until the server has answered: the test clock waits for a stream to open, but not for its messages.
    std::shared_ptr<Background::Pending> _pending = std::make_shared<Background::Pending>(path);
    grpc::ByteBuffer _read, _written;

    std::mutex _mutex;
    std::deque<std::string> _toSend;
    bool _isSending = false, _isOver = false;
};

RpcStream::RpcStream(std::shared_ptr<Call> call, const CancellationToken& token)
    : _call(std::move(call)), _registration(token.OnCancel([this] { Cancel(); })) {}

RpcStream::~RpcStream() {
    // Messages still on their way are dropped from now on. The call outlives the stream until gRPC
    // reports its end.
    _call->onMessage = nullptr;
    Cancel();
}

const Completion<>& RpcStream::Opened() const { return _call->opened; }
const Completion<RpcResponse>& RpcStream::Closed() const { return _call->closed; }
void RpcStream::Send(std::string message) { _call->Send(std::move(message)); }
void RpcStream::Cancel() { _call->context.TryCancel(); }

// ---- the channel ----

namespace {

std::shared_ptr<grpc::Channel> MakeChannel(const std::string& address, const RpcChannelOptions& options) {
    KeepLibrary();
    grpc::ChannelArguments arguments;
    arguments.SetMaxReceiveMessageSize(LargestMessage);
    // Reconnects quickly after a failure.
    arguments.SetInt(GRPC_ARG_INITIAL_RECONNECT_BACKOFF_MS, 100);
    arguments.SetInt(GRPC_ARG_MAX_RECONNECT_BACKOFF_MS, 2000);
    arguments.SetInt(GRPC_ARG_USE_LOCAL_SUBCHANNEL_POOL, 1); // each channel has its own connection
    if (options.keepAlive > 0) {
        // With 20 s, a ping follows 20,000 ms of silence, and the connection fails if no answer
        // comes within another 20,000.
        const int milliseconds = int(options.keepAlive * 1000);
        arguments.SetInt(GRPC_ARG_KEEPALIVE_TIME_MS, milliseconds);
        arguments.SetInt(GRPC_ARG_KEEPALIVE_TIMEOUT_MS, milliseconds);
        arguments.SetInt(GRPC_ARG_KEEPALIVE_PERMIT_WITHOUT_CALLS, 1);
        arguments.SetInt(GRPC_ARG_HTTP2_MAX_PINGS_WITHOUT_DATA, 0);
    }
    // One test decides on both proxy and encryption, so unencrypted traffic does not pass through
    // a proxy.
    const bool isLocal = IsLocalAddress(address);
    if (isLocal)
        arguments.SetInt(GRPC_ARG_ENABLE_HTTP_PROXY, 0);
    auto credentials = isLocal ? grpc::InsecureChannelCredentials()
                               : grpc::SslCredentials({.pem_root_certs = options.rootCertificates});
    return grpc::CreateCustomChannel(address, credentials, arguments);
}

/// gRPC takes 20 ms to start, and another 5 for the first call and for the end of a channel. So all that happens on
/// worker threads, except when a stream is the first to use the channel.
class Connection {
  public:
    Connection(std::string address, RpcChannelOptions options)
        : _address(std::move(address)), _options(std::move(options)) {}

    grpc::GenericStub& Stub() {
        // Several workers may get here at once; one makes the channel and the others wait for it.
        std::call_once(_isMade, [this] { _stub.emplace(MakeChannel(_address, _options)); });
        return *_stub;
    }

  private:
    const std::string _address;
    const RpcChannelOptions _options;
    std::once_flag _isMade;
    std::optional<grpc::GenericStub> _stub;
};

} // namespace

struct RpcChannel::State {
    std::shared_ptr<Connection> connection;
};

RpcChannel::RpcChannel(const std::string& address, const RpcChannelOptions& options)
    : _state(new State{std::make_shared<Connection>(address, options)}) {}

RpcChannel::~RpcChannel() {
    openCalls.Cancel(this);
    // The empty task takes over this reference, so that the connection is not destroyed on the
    // calling thread, which would have to wait.
    Background::Start([connection = std::move(_state->connection)] {});
}

Task<RpcResponse> RpcChannel::Call(std::string path, std::string body, RpcCallOptions options) {
    auto call = std::make_shared<UnaryCall>();
    Prepare(call->context, options);
    call->pending = std::make_shared<Background::Pending>(path);
    // Listed before the worker starts, so a shutdown also covers a call that still waits for its
    // thread.
    openCalls.Add(call->context, this);
    Background::Start([connection = _state->connection, call, path, body = std::move(body)] {
        call->request = ToBuffer(body);
        // gRPC wants a leading slash: "/IMusicService/GetAsync". The callback gives its pointer
        // away, so that gRPC's thread holds none after `End`.
        connection->Stub().UnaryCall(&call->context, "/" + path, {}, &call->request, &call->response,
                                     [call](const grpc::Status& status) mutable { End(std::move(call), status); });
    });
    return Await(std::move(call), std::move(path), std::move(options.token));
}

std::shared_ptr<RpcStream> RpcChannel::Open(std::string path, std::function<void(std::string)> onMessage,
                                            RpcCallOptions options) {
    auto call = std::make_shared<RpcStream::Call>(path, std::move(onMessage));
    Prepare(call->context, options);
    call->context.AddMetadata(StreamHeader, "1");
    openCalls.Add(call->context, this);
    // Only ties the call to gRPC; it begins with `Start`, after all headers are added.
    _state->connection->Stub().PrepareBidiStreamingCall(&call->context, "/" + path, {}, call.get());
    call->Start();
    return std::make_shared<RpcStream>(std::move(call), options.token);
}

void RpcChannel::Shutdown() {
    // Canceling first keeps the wait short. No call should start meanwhile, as the wait would
    // include it.
    openCalls.Cancel(nullptr);
    openCalls.WaitForAll();
}

} // namespace engine
