#pragma once
#include "engine/draw/Shader.h"
#include "engine/draw/Texture.h"

namespace engine {

/// A shader with its property values. Materials are shared: copy one before changing it for a single object.
///
/// Properties that the shader lacks are ignored and read as 0, so code can set "_Weight" without knowing the shader.
class Material : public Asset {
  public:
    explicit Material(const Shader& shader);
    /// Throws when no shader has that name; check with `Shader::Find`.
    explicit Material(std::string_view shader);

    const Shader& GetShader() const { return *_shader; }
    bool Has(std::string_view property) const { return Find(property) >= 0; }

    float GetNumber(std::string_view property) const { return Value(property).x; }
    void SetNumber(std::string_view property, float value) { SetValue(property, {value}); }
    Color GetColor(std::string_view property) const;
    void SetColor(std::string_view property, Color value) { SetValue(property, {value.r, value.g, value.b, value.a}); }
    void SetVector(std::string_view property, Vector4 value) { SetValue(property, value); }
    bool IsEnabled(std::string_view keyword) const { return Value(keyword).x > 0; }
    void SetEnabled(std::string_view keyword, bool enabled) { SetValue(keyword, {enabled ? 1.f : 0.f}); }
    void SetTexture(std::string_view property, std::shared_ptr<Texture> texture);

    /// The texture for graphics that have none of their own.
    const std::shared_ptr<Texture>& MainTexture() const { return _mainTexture; }
    void SetMainTexture(std::shared_ptr<Texture> texture);

    /// Sets a global shader value, such as "_MeasurePosition" for effects that follow the music.
    static void SetGlobal(std::string_view name, float value);
    static float GetGlobal(std::string_view name);

    // For the renderer: materials with equal revisions are identical.
    uint64_t Revision() const { return _revision; }
    const std::vector<Vector4>& Values() const { return _values; }
    const std::vector<std::shared_ptr<Texture>>& Textures() const { return _textures; }

  private:
    int Find(std::string_view property) const;
    int FindTexture(std::string_view property) const;
    Vector4 Value(std::string_view property) const;
    void SetValue(std::string_view property, Vector4 value);
    void Changed();

    const Shader* _shader;
    uint64_t _revision;
    std::vector<Vector4> _values;                    // one per property
    std::vector<std::shared_ptr<Texture>> _textures; // in the order of the texture properties
    std::shared_ptr<Texture> _mainTexture;
};

} // namespace engine
