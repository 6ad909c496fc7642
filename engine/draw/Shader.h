#pragma once
#include "engine/core/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A fragment shader: a few lines of GLSL and the named properties they read. Shaders are self-registering global
/// constants, and any module may define its own:
///
///     const Shader glow("Game/Glow", {Shader::Number("_Strength", 1)}, R"(
///         vec4 Shade() { return SampleTexture(uv) * color * _Strength; })");
///
/// `Shade` returns a premultiplied colour. It can use the interpolated `uv`, `color` and `extra`, `SampleTexture(uv)`
/// to sample the texture, `pixel` for the texel size, its properties by name, and the colour functions `Straight`,
/// `Premultiplied` and `Luminance`.
class Shader {
  public:
    enum class Kind { Number, Color, Vector, Keyword, Texture, Global };
    struct Property {
        Kind kind;
        std::string name;
        Vector4 initial;
    };

    static Property Number(std::string name, float initial = 0) { return {Kind::Number, std::move(name), {initial}}; }
    static Property Color(std::string name, engine::Color initial = engine::Color::White) {
        return {Kind::Color, std::move(name), {initial.r, initial.g, initial.b, initial.a}};
    }
    static Property Vector(std::string name, Vector4 initial = {}) { return {Kind::Vector, std::move(name), initial}; }
    /// A boolean property, off by default.
    static Property Keyword(std::string name) { return {Kind::Keyword, std::move(name), {}}; }
    /// A sampler property, white by default.
    static Property Texture(std::string name) { return {Kind::Texture, std::move(name), {}}; }
    /// A number that all materials share: see `Material::SetGlobal`. "_Time" counts the seconds of game time.
    static Property Global(std::string name) { return {Kind::Global, std::move(name), {}}; }

    Shader(std::string name, std::vector<Property> properties, std::string code);
    Shader(const Shader&) = delete;
    Shader& operator=(const Shader&) = delete;

    /// Null when no shader has that name.
    static const Shader* Find(std::string_view name);

    const std::string& Name() const { return _name; }
    const std::vector<Property>& Properties() const { return _properties; }

    static const std::vector<const Shader*>& All();

    /// Binds the shader. Returns false if it does not compile, which is logged once. Only the renderer calls it.
    bool Use(Vector2 targetSize, Vector2 textureSize, const Vector4* values) const;

  private:
    void Build() const;

    std::string _name;
    std::vector<Property> _properties;
    std::string _code;

    mutable bool _isBuilt = false;
    mutable uint32_t _program = 0;
    mutable int _target = -1, _pixel = -1, _values = -1;
};

} // namespace engine
