#pragma once
#include "engine/core/Error.h"

#include <string>
#include <utility>

namespace engine {

/// An owned file descriptor, closed on destruction.
class FileHandle {
  public:
    FileHandle() = default;
    explicit FileHandle(int number) : _number(number) {}
    FileHandle(FileHandle&& other) noexcept : _number(std::exchange(other._number, -1)) {}
    FileHandle& operator=(FileHandle&& other) noexcept {
        std::swap(_number, other._number);
        return *this;
    }
    ~FileHandle();

    explicit operator bool() const { return _number >= 0; }
    int Get() const { return _number; }

  private:
    int _number = -1;
};

/// Builds an error from `errno`: "cannot read FILE: No such file or directory".
Error SystemError(const std::string& what);

} // namespace engine
