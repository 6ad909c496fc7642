#pragma once
#include <exception>
#include <stdexcept>
#include <string>

namespace engine {

/// The base of every exception in this project, with a readable message.
class Error : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

/// Thrown from a cancelled wait. Screens let it propagate, and it is never logged.
class OperationCanceled : public Error {
  public:
    OperationCanceled() : Error("operation canceled") {}
};

/// Thrown when a handle to a destroyed object is used.
class DestroyedError : public Error {
  public:
    DestroyedError() : Error("the object was destroyed") {}
};

/// The message of an exception of any type.
std::string Describe(const std::exception_ptr& error);

} // namespace engine
