#pragma once
// Code shared by the gRPC client and server. Only RpcChannel.cpp and RpcServer.cpp include it.
#include "engine/net/Rpc.h"

// gRPC's status enum ends at 16. Our codes go beyond that, which works but trips the sanitizer.
#pragma clang attribute push(__attribute__((no_sanitize("enum"))), apply_to = function)
#include <grpc/grpc.h>
#include <grpc/slice.h>
#include <grpcpp/create_channel.h>
#include <grpcpp/generic/async_generic_service.h>
#include <grpcpp/generic/generic_stub.h>
#include <grpcpp/server.h>
#include <grpcpp/server_builder.h>
#pragma clang attribute pop

namespace engine {

/// Keeps gRPC initialized. It would otherwise shut down with the last channel, which is slow and loses its caches.
inline void KeepLibrary() {
    static const bool kept = (grpc_init(), true);
    (void)kept;
}

constexpr int LargestMessage = 64 << 20;

/// Tells a server that no request follows. Without it, a server would wait for one on a path that has no stream.
constexpr const char* StreamHeader = "opens-stream";

inline grpc::ByteBuffer ToBuffer(const std::string& bytes) {
    grpc::Slice slice(bytes);
    return grpc::ByteBuffer(&slice, 1);
}

inline std::string FromBuffer(const grpc::ByteBuffer& buffer) {
    grpc::Slice slice;
    if (!buffer.Valid() || !buffer.DumpToSingleSlice(&slice).ok())
        return {};
    return {reinterpret_cast<const char*>(slice.begin()), slice.size()};
}

template <class Metadata> RpcHeaders FromMetadata(const Metadata& metadata) {
    RpcHeaders headers;
    for (const auto& [name, value] : metadata)
        headers.emplace_back(std::string(name.data(), name.size()), std::string(value.data(), value.size()));
    return headers;
}

/// gRPC aborts the process on illegal header characters, so they are checked first.
inline void CheckHeaders(const RpcHeaders& headers) {
    for (const auto& [name, value] : headers) {
        if (!grpc_header_key_is_legal(grpc_slice_from_static_buffer(name.data(), name.size())) ||
            (!name.ends_with("-bin") &&
             !grpc_header_nonbin_value_is_legal(grpc_slice_from_static_buffer(value.data(), value.size()))))
            throw Error("a call cannot have the header \"" + name + "\" with this value");
    }
}

} // namespace engine
