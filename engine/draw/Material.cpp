/*
 * Keeps values and textures for the properties of one shader, found by name through linear
 * searches. Setters that alter something end in Changed, which takes a new revision from a counter
 * shared by all materials. Global values sit in a separate list and leave the revisions alone.
 */
#include "engine/draw/Material.h"

#include "engine/core/Error.h"
#include "engine/core/Time.h"

namespace engine {
namespace {

std::atomic<uint64_t> lastRevision; // files are read on other threads
std::vector<std::pair<std::string, float>> globals;

const Shader& Required(std::string_view name) {
    if (const Shader* shader = Shader::Find(name))
        return *shader;
    throw Error("no shader has the name " + std::string(name));
}

} // namespace

// Every property gets a value slot, even a texture, while `_textures` has slots for textures only,
// so the two need different indices.
Material::Material(const Shader& shader) : _shader(&shader), _revision(++lastRevision) {
    for (const Shader::Property& property : shader.Properties()) {
        _values.push_back(property.initial);
        if (property.kind == Shader::Kind::Texture)
            _textures.push_back(Texture::White());
    }
}

Material::Material(std::string_view shader) : Material(Required(shader)) {}

int Material::Find(std::string_view name) const {
    auto& properties = _shader->Properties();
    auto found = std::ranges::find(properties, name, &Shader::Property::name);
    return found == properties.end() ? -1 : int(found - properties.begin());
}

// Counts texture properties only: in the order number, texture, number, texture, the last has
// index 1 here but 3 in Find.
int Material::FindTexture(std::string_view name) const {
    int index = 0;
    for (const Shader::Property& property : _shader->Properties())
        if (property.kind == Shader::Kind::Texture) {
            if (property.name == name)
                return index;
            ++index;
        }
    return -1;
}

Vector4 Material::Value(std::string_view property) const {
    int index = Find(property);
    return index < 0 ? Vector4() : _values[size_t(index)];
}

void Material::SetValue(std::string_view property, Vector4 value) {
    int index = Find(property);
    // An equal value keeps the revision, so the renderer still sees an unchanged material.
    if (index < 0 || _values[size_t(index)] == value)
        return;
    _values[size_t(index)] = value;
    Changed();
}

Color Material::GetColor(std::string_view property) const {
    Vector4 value = Value(property);
    return {value.x, value.y, value.z, value.w};
}

void Material::SetTexture(std::string_view property, std::shared_ptr<Texture> texture) {
    if (!texture)
        texture = Texture::White();
    int index = FindTexture(property);
    if (index < 0 || _textures[size_t(index)] == texture)
        return;
    _textures[size_t(index)] = std::move(texture);
    Changed();
}

void Material::SetMainTexture(std::shared_ptr<Texture> texture) {
    _mainTexture = std::move(texture);
    Changed();
}

// Adding 1 to the own revision would not do: two copies at revision 5 could both reach 6 with
// different values.
void Material::Changed() { _revision = ++lastRevision; }

void Material::SetGlobal(std::string_view name, float value) {
    auto found = std::ranges::find(globals, name, &std::pair<std::string, float>::first);
    if (found == globals.end())
        globals.emplace_back(name, value);
    else
        found->second = value;
}

float Material::GetGlobal(std::string_view name) {
    // Computed on each call; a value set under this name is never read.
    if (name == "_Time")
        return float(Time::Now());
    auto found = std::ranges::find(globals, name, &std::pair<std::string, float>::first);
    return found == globals.end() ? 0 : found->second;
}

} // namespace engine
