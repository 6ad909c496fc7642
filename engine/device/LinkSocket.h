#pragma once
#include <string>

namespace engine {

/// Where a second start of the program leaves the link that it was started with, so that the one that runs opens it.
class LinkSocket {
  public:
    /// Answers false when no program runs with this home.
    static bool Send(const std::string& link);

    /// Listens, unless another program with this home does.
    static void Open();
    /// Tells the application's events what has come. Costs next to nothing when nothing has.
    static void Receive();
    static void Close();
};

} // namespace engine
