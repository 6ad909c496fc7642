#pragma once
#include "engine/core/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// How a material colours its pixels: a few lines of GLSL and the properties that they read, found by name. Shaders are
/// global constants, which register themselves; any room may bring its own:
///
///     const Shader glow("Game/Glow", {Shader::Number("_Strength", 1)}, R"(
///         vec4 Shade() { return Picture(uv) * color * _Strength; })");
///
/// `Shade` gives a premultiplied colour. It finds `uv`, `color` and `extra` of the place, `Picture(uv)` of the drawn
/// texture and `pixel`, the size of one of its pixels, its properties by their names, and `Straight`, `Premultiplied`
/// and `Luminance` of a colour.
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
    /// A switch, off at first.
    static Property Keyword(std::string name) { return {Kind::Keyword, std::move(name), {}}; }
    /// White at first. In GLSL it is a sampler.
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

    /// Makes it what the graphics card draws with. Only the renderer calls it.
    void Use(Vector2 targetSize, Vector2 textureSize, const Vector4* values) const;

  private:
    void Build() const;

    std::string _name;
    std::vector<Property> _properties;
    std::string _code;

    mutable uint32_t _program = 0;
    mutable int _target = -1, _pixel = -1, _values = -1;
};

} // namespace engine
