/*
 * Answers gRPC calls by handing them to plain functions chosen by path. The service gives a call
 * whose path has a stream handler to a stream reactor, and any other to a unary one, which reads
 * one request, runs the handler and ends with its response. A stream reactor reads and writes
 * independently: its outgoing messages and its end pass through one queue under a mutex.
 * Exceptions from handlers are turned into error responses, and reactors stay alive until gRPC
 * reports that a call is done.
 */
#include "engine/net/RpcServer.h"

#include "engine/core/Log.h"
#include "engine/net/Grpc.h"

#include <deque>
#include <mutex>

namespace engine {
namespace {

using Context = grpc::GenericCallbackServerContext;

/// "/IMusicService/GetAsync" without the slash.
std::string PathOf(const Context& context) {
    const std::string& method = context.method();
    // The comparison is 1 or 0 and serves as the offset: "/A/Get" becomes "A/Get", while "A/Get"
    // stays whole.
    return method.substr(method.starts_with('/'));
}

RpcRequest MakeRequest(const Context& context) {
    return {.path = PathOf(context), .headers = FromMetadata(context.client_metadata())};
}

grpc::Status ApplyEnd(Context& context, const RpcResponse& response) {
    for (const auto& [name, value] : response.trailers)
        context.AddTrailingMetadata(name, value);
    return {grpc::StatusCode(response.code), response.detail};
}

/// Runs a handler, which may return nothing. An exception becomes an error response instead of ending the server.
template <class F> RpcResponse Guard(const std::string& path, F handle) {
    try {
        if constexpr (std::is_void_v<std::invoke_result_t<F&>>) {
            handle();
            return {};
        } else {
            RpcResponse response = handle();
            CheckHeaders(response.headers);
            CheckHeaders(response.trailers);
            return response;
        }
    } catch (const std::exception& error) {
        Log::Warning("the server failed at " + path + ": " + error.what());
        return {.code = RpcResponse::Internal, .detail = "the server failed"};
    }
}

class UnaryReactor final : public grpc::ServerGenericBidiReactor {
  public:
    UnaryReactor(const RpcServer::Handlers& handlers, Context& context) : _handlers(handlers), _context(context) {
        // The service found no stream handler for this path, so a call marked as a stream is
        // refused before anything is read.
        if (context.client_metadata().contains(StreamHeader))
            Finish({grpc::StatusCode::UNIMPLEMENTED, "there is no such stream"});
        else
            StartRead(&_read);
    }

  private:
    void OnReadDone(bool ok) override {
        if (!ok)
            return Finish({grpc::StatusCode::INTERNAL, "a call without a request"});
        RpcRequest request = MakeRequest(_context);
        request.body = FromBuffer(_read);
        RpcResponse response = Guard(request.path, [&] { return _handlers.call(request); });
        // Headers must be added before the first write or finish, which sends them.
        for (const auto& [name, value] : response.headers)
            _context.AddInitialMetadata(name, value);
        grpc::Status status = ApplyEnd(_context, response);
        if (!status.ok())
            return Finish(status);
        _written = ToBuffer(response.body);
        StartWriteAndFinish(&_written, {}, status);
    }

    // gRPC calls this last, so nothing uses the reactor afterwards.
    void OnDone() override { delete this; }

    const RpcServer::Handlers& _handlers;
    Context& _context;
    grpc::ByteBuffer _read, _written;
};

class StreamReactor final : public grpc::ServerGenericBidiReactor,
                            public RpcServer::Stream,
                            public std::enable_shared_from_this<StreamReactor> {
  public:
    explicit StreamReactor(Context& context) : _context(&context), _path(PathOf(context)) {}

    template <class Handler> void Start(const Handler& handler) {
        // Not possible in the constructor, where no shared pointer owns the object yet. From here
        // on the reactor survives the caller's pointer, even if the handler drops its own.
        _self = shared_from_this();
        RpcResponse end = Guard(_path, [&] { handler(MakeRequest(*_context), _self); });
        if (end.code != RpcResponse::Ok)
            Finish(std::move(end));
        StartSendInitialMetadata();
        StartRead(&_read);
    }

    void Send(std::string message) override {
        std::lock_guard lock(_mutex);
        _toSend.push_back(std::move(message));
        SendNext();
    }

    void Finish(RpcResponse end) override {
        std::lock_guard lock(_mutex);
        // The first end wins: when a handler has failed, the client's later end of messages does
        // not turn it into a success.
        if (!_end)
            _end = std::move(end);
        SendNext();
    }

  private:
    void OnReadDone(bool ok) override {
        if (!ok) // the client has sent its last message
            return Finish({});
        RpcResponse end = Guard(_path, [&] {
            if (onMessage)
                onMessage(FromBuffer(_read));
        });
        if (end.code != RpcResponse::Ok)
            Finish(std::move(end));
        StartRead(&_read);
    }

    void OnWriteDone(bool ok) override {
        std::lock_guard lock(_mutex);
        _isSending = false;
        // After a failed write no later one can succeed, so only the end remains.
        if (!ok)
            _toSend.clear();
        SendNext();
    }

    void OnCancel() override {
        std::lock_guard lock(_mutex);
        _toSend.clear();
        // Replaces even an end that is still waiting, because the client can no longer receive it.
        _end = RpcResponse{.code = RpcResponse::Canceled};
        SendNext();
    }

    void OnDone() override {
        // Moved to a local pointer, so that the reactor lives until this method returns, even when
        // a callback drops the last other one.
        auto self = std::move(_self);
        Guard(_path, [&] {
            if (onClosed)
                onClosed();
        });
        onMessage = nullptr; // the callbacks may hold the stream
        onClosed = nullptr;
    }

    // Call it with the mutex held. gRPC allows one write at a time: of three quick messages the
    // first is written now, and each `OnWriteDone` starts the next. The end follows when the queue
    // is empty.
    void SendNext() {
        if (_isSending || _isOver)
            return;
        if (!_toSend.empty()) {
            _written = ToBuffer(_toSend.front());
            _toSend.pop_front();
            _isSending = true;
            StartWrite(&_written);
        } else if (_end) {
            _isOver = true;
            // Qualified, because this class's own `Finish` only queues the end.
            ServerBidiReactor::Finish(ApplyEnd(*_context, *_end));
        }
    }

    Context* _context;
    std::string _path;
    std::shared_ptr<StreamReactor> _self; ///< until the end, while gRPC has a pointer
    grpc::ByteBuffer _read, _written;

    std::mutex _mutex;
    std::deque<std::string> _toSend;
    std::optional<RpcResponse> _end;
    bool _isSending = false, _isOver = false;
};

class Service final : public grpc::CallbackGenericService {
  public:
    explicit Service(RpcServer::Handlers handlers) : _handlers(std::move(handlers)) {}

    grpc::ServerGenericBidiReactor* CreateReactor(Context* context) override {
        auto stream = _handlers.streams.find(PathOf(*context));
        if (stream == _handlers.streams.end())
            return new UnaryReactor(_handlers, *context);
        auto reactor = std::make_shared<StreamReactor>(*context);
        reactor->Start(stream->second);
        // Valid after the local pointer is gone, because `Start` made the reactor hold itself.
        return reactor.get();
    }

  private:
    RpcServer::Handlers _handlers;
};

} // namespace

// Members are destroyed in reverse order, so the server goes before the service it calls.
struct RpcServer::State {
    explicit State(Handlers handlers) : service(std::move(handlers)) {}

    Service service;
    int port = 0;
    std::unique_ptr<grpc::Server> server;
};

RpcServer::RpcServer(Handlers handlers, int port) {
    KeepLibrary();
    _state = std::make_unique<State>(std::move(handlers));
    grpc::ServerBuilder builder;
    builder.RegisterCallbackGenericService(&_state->service);
    builder.SetMaxReceiveMessageSize(LargestMessage);
    builder.AddChannelArgument(GRPC_ARG_ALLOW_REUSEPORT, 0);        // fail if the port is already in use
    builder.AddChannelArgument(GRPC_ARG_HTTP2_MAX_PING_STRIKES, 0); // allow clients to ping every second
    builder.AddListeningPort("127.0.0.1:" + std::to_string(port), grpc::InsecureServerCredentials(), &_state->port);
    _state->server = builder.BuildAndStart();
    // gRPC reports a failure to start by a null server, and the port stays 0 when it could not be
    // bound.
    if (!_state->server || _state->port == 0)
        throw Error("cannot answer calls on port " + std::to_string(port));
}

RpcServer::~RpcServer() {
    _state->server->Shutdown(std::chrono::system_clock::now());
    _state->server->Wait();
}

int RpcServer::Port() const { return _state->port; }

} // namespace engine
