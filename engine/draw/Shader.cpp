/*
 * Registers shaders as they are constructed and turns each into a GL program on first use. The
 * constructor makes no GL call, so a shader can be a global constant made before there is a
 * context. `Use` calls `Build` once, which joins the common prelude, the property declarations and
 * the shader's own code, then caches the program and its uniform locations in mutable members. If
 * that throws, the program stays 0 and `Use` returns false from then on.
 */
#include "engine/draw/Shader.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/draw/ShaderProgram.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

// Shaders are made before `main`, in any order.
std::vector<const Shader*>& Registered() {
    static std::vector<const Shader*> all;
    return all;
}

// After the division by w, x becomes x / z * 2 / width - 1. On a target 800 wide, x = 400 with z =
// 1 gives 0, the centre.
constexpr const char* VertexCode = R"(#version 300 es
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 vertexUv;
layout(location = 2) in vec4 vertexColor;
layout(location = 3) in vec3 vertexExtra;
uniform vec2 target;
out vec2 uv;
out vec4 color;
out vec3 extra;
void main() {
    gl_Position = vec4(position.xy * target - position.z, 0.0, position.z);
    uv = vertexUv;
    color = vertexColor;
    extra = vertexExtra;
}
)";

constexpr const char* FragmentCode = R"(#version 300 es
precision highp float;
in vec2 uv;
in vec4 color;
in vec3 extra;
uniform sampler2D picture;
uniform vec2 pixel;
out vec4 shaded;
// Samples slightly sharper than the GPU default, because most textures are drawn somewhat smaller than they are.
vec4 SampleTexture(vec2 place) { return texture(picture, place, -0.5); }
vec3 Straight(vec4 c) { return c.a > 0.0 ? c.rgb / c.a : vec3(0.0); }
vec4 Premultiplied(vec3 c, float alpha) { return vec4(c * alpha, alpha); }
float Luminance(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }
)";

} // namespace

Shader::Shader(std::string name, std::vector<Property> properties, std::string code)
    : _name(std::move(name)), _properties(std::move(properties)), _code(std::move(code)) {
    Registered().push_back(this);
}

const std::vector<const Shader*>& Shader::All() { return Registered(); }

const Shader* Shader::Find(std::string_view name) {
    // If two shaders share a name, the one registered first is found.
    auto found = std::ranges::find(All(), name, &Shader::Name);
    return found == All().end() ? nullptr : *found;
}

void Shader::Build() const {
    // All properties except textures are passed in one array. Each name becomes a macro for its element.
    static constexpr const char* Part[] = {".x", "", "", ".x > 0.0", "", ".x"};
    std::string code = FragmentCode;
    if (!_properties.empty())
        code += "uniform vec4 values[" + std::to_string(_properties.size()) + "];\n";
    // A texture leaves its array element unused, so that element i still belongs to property i. A
    // keyword `_K` at index 1 becomes `#define _K (values[1].x > 0.0)`. The suffixes in `Part`
    // must follow the order of `Kind`.
    for (size_t i = 0; i < _properties.size(); ++i) {
        const Property& property = _properties[i];
        if (property.kind == Kind::Texture)
            code += "uniform sampler2D " + property.name + ";\n";
        else
            code +=
                "#define " + property.name + " (values[" + std::to_string(i) + "]" + Part[int(property.kind)] + ")\n";
    }
    // Restarts the line numbers, so that the driver's messages count from the first line of the
    // shader's own code.
    code += "#line 1\n" + _code + "\nvoid main() { shaded = Shade(); }\n";

    const uint32_t program = LinkProgram(VertexCode, code, _name);
    _program = program;
    _target = glGetUniformLocation(program, "target");
    _pixel = glGetUniformLocation(program, "pixel");
    _values = glGetUniformLocation(program, "values");
    // `glUniform1i` below acts on the current program, so this has to come first.
    glUseProgram(program);
    int unit = 0; // unit 0 is the main texture
    for (const Property& property : _properties)
        if (property.kind == Kind::Texture)
            glUniform1i(glGetUniformLocation(program, property.name.c_str()), ++unit);
}

bool Shader::Use(Vector2 targetSize, Vector2 textureSize, const Vector4* values) const {
    if (!std::exchange(_isBuilt, true))
        try {
            Build();
        } catch (const Error& error) {
            Log::Error(error.what());
        }
    if (!_program)
        return false;
    glUseProgram(_program);
    glUniform2f(_target, 2 / targetSize.x, 2 / targetSize.y);
    if (_pixel >= 0)
        glUniform2f(_pixel, 1 / textureSize.x, 1 / textureSize.y);
    // The location is -1 when the linked program does not use the array. Otherwise `values` must
    // hold one Vector4 per property, textures included.
    if (_values >= 0)
        glUniform4fv(_values, GLsizei(_properties.size()), &values->x);
    return true;
}

} // namespace engine
