#pragma once
#include <string>

namespace engine {

/// The socket through which a second instance forwards its deep link to the running one.
class LinkSocket {
  public:
    /// Returns false when no instance runs with this home.
    static bool Send(const std::string& link);

    /// Listens, unless another program with this home does.
    static void Open();
    /// Publishes received links to `ApplicationEvents`. It is cheap when there are none.
    static void Receive();
    static void Close();
};

} // namespace engine
