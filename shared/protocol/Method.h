#pragma once
#include "engine/core/Task.h"
#include "shared/Arguments.h"

#include <memory>

// An interface of the contract is a struct with a line for each method: its name, its result and its arguments.
//
//     struct IMusicService : Interface {
//         static constexpr std::string_view Name = "IMusicService";
//
//         METHOD(GetMyMusicWishListAsync, std::vector<int>())
//         COMMAND(SetMusicWishlistAsync, void(int musicId, bool status))
//     };
//
// Both sides use it. The client constructs one over a `Caller` and calls its methods as functions:
//
//     std::vector<int> wishes = co_await IMusicService{caller}.GetMyMusicWishListAsync();
//
// The server registers a handler with `Answers` for `&IMusicService::GetMyMusicWishListAsync`.

namespace Shared {

struct FNV1A32 {
    static constexpr int32_t GetHashCode(std::string_view bytes) {
        uint32_t hash = 2166136261;
        for (char byte : bytes)
            hash = (hash ^ uint8_t(byte)) * 16777619;
        return int32_t(hash);
    }
};

struct MethodInfo {
    std::string_view Interface, Name;
    /// The call changes state and must not run twice. It carries a token by which the server recognises a retry.
    bool UseRequestToken = false;
    /// The call shows no indicator and blocks no input, because it is sent during play.
    bool IsQuiet = false;

    /// The path of a service method.
    std::string Path() const { return std::string(Interface) + '/' + std::string(Name); }
    /// The id of a hub method.
    constexpr int32_t Id() const { return FNV1A32::GetHashCode(Name); }
};

/// The transport of an interface's calls.
class Caller : public Retained {
  public:
    /// Completes after `read` has parsed the response. `read` throws a `WireError` for a damaged one.
    virtual Task<> CallAsync(MethodInfo method, std::string arguments,
                             std::function<void(std::string_view answer)> read) = 0;
};

/// Base of all interfaces.
class Interface {
  public:
    Interface() = default;
    template <std::derived_from<Caller> T> Interface(std::shared_ptr<T> caller) : _caller(std::move(caller)) {}
    Interface(const Interface&) = delete;
    Interface& operator=(const Interface&) = delete;

  private:
    template <class Signature> friend class Method;
    template <class T> friend std::vector<MethodInfo> MethodsOf();
    Interface(std::vector<MethodInfo>& list) : _list(&list) {}

    std::shared_ptr<Caller> _caller;
    std::vector<MethodInfo>* _list = nullptr;
};

/// All methods of an interface, in the order of their declaration.
template <class T> std::vector<MethodInfo> MethodsOf() {
    std::vector<MethodInfo> list;
    [[maybe_unused]] const T interface{list};
    return list;
}

template <class Signature> class Method;

template <class R, class... Args> class Method<R(Args...)> {
  public:
    Method(const Interface& owner, MethodInfo info) : Info(info), _owner(owner) {
        if (owner._list)
            owner._list->push_back(info);
    }
    Method(const Method&) = delete;
    Method& operator=(const Method&) = delete;

    /// The call outlives the interface that it was made through.
    Task<R> operator()(Args... arguments) const {
        return CallAsync(_owner._caller, Info, PackArguments<Args...>(arguments...));
    }

    const MethodInfo Info;

  private:
    static Task<R> CallAsync(std::shared_ptr<Caller> caller, MethodInfo method, std::string arguments) {
        if constexpr (std::is_void_v<R>)
            co_await caller->CallAsync(method, std::move(arguments), [](std::string_view) {});
        else {
            R result{};
            co_await caller->CallAsync(method, std::move(arguments),
                                       [&](std::string_view answer) { result = FromMessagePack<R>(answer); });
            co_return result;
        }
    }

    const Interface& _owner;
};

} // namespace Shared

/// A read-only or idempotent method.
#define METHOD(name, ...) CONTRACT_METHOD(name, false, false, __VA_ARGS__)
/// A method that changes something: sent with a request token.
#define COMMAND(name, ...) CONTRACT_METHOD(name, true, false, __VA_ARGS__)
// The quiet forms of both, for calls sent during play.
#define QUIET_METHOD(name, ...) CONTRACT_METHOD(name, false, true, __VA_ARGS__)
#define QUIET_COMMAND(name, ...) CONTRACT_METHOD(name, true, true, __VA_ARGS__)

#define CONTRACT_METHOD(name, useRequestToken, isQuiet, ...)                                                           \
    const ::Shared::Method<__VA_ARGS__> name{*this, {Name, #name, useRequestToken, isQuiet}};
