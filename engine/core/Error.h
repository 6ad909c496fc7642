#pragma once
#include <exception>
#include <stdexcept>
#include <string>

namespace engine {

/// An error that a person can read. Everything that this project raises derives from it.
class Error : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

/// Raised in whoever waits when a wait is cancelled. Screens let it pass; nobody reports it.
class OperationCanceled : public Error {
  public:
    OperationCanceled() : Error("operation canceled") {}
};

/// Raised when a handle to a destroyed object is used.
class DestroyedError : public Error {
  public:
    DestroyedError() : Error("the object was destroyed") {}
};

/// Thrown by `NotBuilt`.
class NotBuiltError : public Error {
  public:
    using Error::Error;
};

/// Ends a member whose neighbour does not exist yet. `grep NotBuilt` lists what is left to build.
[[noreturn]] void NotBuilt(const char* what);

/// The text of an error, whatever its type.
std::string Describe(const std::exception_ptr& error);

} // namespace engine
