/*
 * Turns image and material files into assets and registers the readers by file extension. An image
 * can be loaded as a texture or as a sprite; a sprite decodes its own texture and takes its
 * borders from a settings file in the folders above it. A material is read entry by entry: the
 * first names the shader, whose properties then decide how the later values are read.
 */
#include "engine/core/Log.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/ValueReader.h"

// Reads textures, sprites and materials from their files.

namespace engine {
namespace {

using std::filesystem::path;

std::shared_ptr<Texture> ReadTexture(const AssetFile& file) {
    return std::make_shared<Texture>(Bitmap::Decode(file.content, file.name), path(file.path).stem());
}

/// The borders of a sprite, from the nearest "sprites.yaml" in its folder or those above it.
Borders FindBorders(const AssetFile& file) {
    path folder = path(file.path).parent_path();
    // Expects relative paths, whose last parent is empty. For "icons/star.png" it tries
    // "icons/sprites.yaml" and then stops, without looking beside "icons".
    while (!folder.empty() && !file.files->Has(folder / "sprites.yaml"))
        folder = folder.parent_path();
    if (folder.empty())
        return {};
    AssetFile sheet = file.files->Read(folder / "sprites.yaml");
    // Sprites are listed by their path from the sheet, without extension: "icons/ui/star.png" is
    // "ui/star" in "icons/sprites.yaml". If the nearest sheet does not list it, sheets farther up
    // are not consulted.
    path name = path(file.path).lexically_relative(folder).replace_extension();
    const TextNode text = ParseTextTree(sheet.content, sheet.name);
    const TextNode* sprite = text.Find(name.native());
    if (!sprite)
        return {};
    for (const TextEntry& entry : sprite->value.items)
        if (entry.name == "border") {
            Vector2 border; // left and right, top and bottom
            ValueReader().Read(entry.value, TypeOf<Vector2>(), &border);
            // A pair of 8 and 4 becomes 8, 4, 8, 4.
            return {border.x, border.y, border.x, border.y};
        }
    return {};
}

std::shared_ptr<Asset> ReadSprite(const AssetFile& file) {
    auto texture = ReadTexture(file);
    return std::make_shared<Sprite>(texture, Rect{0, 0, texture->Size().x, texture->Size().y}, Vector2(0.5f, 0.5f), 100,
                                    FindBorders(file));
}

/// Reads a material: `shader = UI/Shine` and values for its properties. Texture paths refer to the same asset store.
std::shared_ptr<Asset> ReadMaterial(const AssetFile& file) {
    std::shared_ptr<Material> material;
    const TextNode text = ParseTextTree(file.content, file.name);
    for (const TextEntry& entry : text.entries) {
        try {
            if (!material) {
                if (entry.name != "shader")
                    throw Error("a material begins with its shader");
                material = std::make_shared<Material>(entry.value.text);
                continue;
            }
            auto& properties = material->GetShader().Properties();
            auto property = std::find_if(properties.begin(), properties.end(), [&](const Shader::Property& candidate) {
                return candidate.name == entry.name;
            });
            // The argument provides both the type to read and the initial value: `read(false)`
            // reads a bool, `read(0.f)` a float.
            auto read = [&]<class T>(T value) {
                ValueReader().Read(entry.value, TypeOf<T>(), &value);
                return value;
            };
            // Has to come first, since the other branches dereference `property`.
            if (property == properties.end())
                throw Error("the shader has no such property");
            else if (property->kind == Shader::Kind::Texture)
                material->SetTexture(entry.name, ReadTexture(file.files->Read(entry.value.text)));
            else if (property->kind == Shader::Kind::Keyword)
                material->SetEnabled(entry.name, read(false));
            else if (property->kind == Shader::Kind::Color)
                material->SetColor(entry.name, read(Color()));
            else if (property->kind == Shader::Kind::Vector)
                material->SetVector(entry.name, read(Vector4()));
            else
                material->SetNumber(entry.name, read(0.f));
        } catch (const std::exception& error) {
            std::string message =
                file.name + ":" + std::to_string(entry.value.line) + ": " + entry.name + ": " + error.what();
            // Without a shader no later entry could be understood, so loading fails. After that, a
            // bad entry is logged and the remaining ones are still read.
            if (!material)
                throw Error(message);
            Log::Error(message);
        }
    }
    // Reached when the file has no entries at all; a wrong first entry has already thrown.
    if (!material)
        throw Error(file.name + ": there is no shader in it");
    return material;
}

} // namespace
} // namespace engine

// The lambda converts the result to a pointer to Asset. ReadTexture keeps the more specific type
// because ReadSprite needs the size of the texture.
ASSET(engine::Texture, {{"png", "jpg"}, [](const engine::AssetFile& file) -> std::shared_ptr<engine::Asset> {
                            return engine::ReadTexture(file);
                        }})
ASSET(engine::Sprite, {{"png", "jpg"}, engine::ReadSprite})
ASSET(engine::Material, {{"material"}, engine::ReadMaterial})
