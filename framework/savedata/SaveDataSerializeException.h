#pragma once
#include "engine/core/Error.h"
#include "framework/Namespace.h"

namespace Zarodor::SaveData {

/// Thrown when a saved record cannot be read or written. The message is that of the underlying error.
class SaveDataSerializeException : public Error {
  public:
    SaveDataSerializeException(std::string saveDataKey, std::exception_ptr innerException)
        : Error(Describe(innerException)), _saveDataKey(std::move(saveDataKey)),
          _innerException(std::move(innerException)) {}

    const std::string& SaveDataKey() const { return _saveDataKey; }
    const std::exception_ptr& InnerException() const { return _innerException; }

  private:
    std::string _saveDataKey;
    std::exception_ptr _innerException;
};

} // namespace Zarodor::SaveData
