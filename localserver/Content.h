#pragma once
#include "localserver/Namespace.h"

#include <filesystem>

namespace LocalServer {

/// What the clients download: enciphered copies of the files of a folder, and the list that names them.
class Content {
  public:
    /// Brings the copies in `published` to the state of `source`, and gives its revision. It grows with every change,
    /// and files that have not changed keep theirs.
    static uint32_t Publish(const std::filesystem::path& source, const std::filesystem::path& published);
};

} // namespace LocalServer
