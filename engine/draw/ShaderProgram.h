#pragma once
#include <cstdint>
#include <string>

namespace engine {

/// Compiles and links a program. Throws an error that names it if the driver refuses.
uint32_t LinkProgram(const std::string& vertexCode, const std::string& fragmentCode, const std::string& name);

} // namespace engine
