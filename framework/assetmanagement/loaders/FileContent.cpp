/*
 * Turns an address into a texture, sprite or text. LoadFileAsync fetches web content itself, then
 * has a background job run ReadAsset, which reads local files, decrypts if asked and calls
 * MakeAsset. Damage is reported where it is found, and RetryIfDamagedAsync wraps the whole job.
 */
#include "framework/assetmanagement/loaders/FileContent.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/TextAsset.h"
#include "engine/storage/Files.h"
#include "framework/assetmanagement/DamagedFiles.h"

namespace Zarodor::AssetManagement {
namespace {

constexpr std::string_view OfThisDevice = "file://";

// Matches the exact type; a class derived from T does not count.
template <class T> bool IsFor(const AssetRequest& request) { return request.type->id == typeid(std::shared_ptr<T>); }

using Decrypt = std::function<std::string(std::string_view)>;

/// Other files that are loaded as a `TextAsset` contain bytes.
bool IsText(const AssetRequest& request) {
    return IsFor<TextAsset>(request) && (request.path.ends_with(".txt") || request.path.ends_with(".json"));
}

// A type of its own lets LoadFileAsync turn a bad image into null while other damage errors
// propagate.
struct UndecodablePicture : DamagedFileError {
    using DamagedFileError::DamagedFileError;
};

// Text is wrapped without decoding. Anything else is decoded as an image named after the file's
// stem, so "ui/icon.png" becomes "icon".
std::shared_ptr<Asset> MakeAsset(std::string content, const std::filesystem::path& file, const AssetRequest& request) {
    if (IsFor<TextAsset>(request))
        return std::make_shared<TextAsset>(std::move(content));
    try {
        auto texture = std::make_shared<Texture>(Bitmap::Decode(content, file.string()),
                                                 std::filesystem::path(request.path).stem().string());
        if (IsFor<Texture>(request))
            return texture;
        return std::make_shared<Sprite>(std::move(texture));
    } catch (const Error& error) {
        ReportDamagedFile(file);
        throw UndecodablePicture(file, error.what());
    }
}

/// Reads the file unless its content is given.
std::shared_ptr<Asset> ReadAsset(const std::filesystem::path& file, std::optional<std::string> content,
                                 const AssetRequest& request, const Decrypt& decrypt) {
    std::error_code error;
    // The error code overload makes an inaccessible path count as missing instead of throwing.
    if (!content && !is_regular_file(file, error))
        return nullptr;
    if (!content)
        content = ReadFile(file);
    if (decrypt)
        content = ReadOrReportDamage(file, [&] {
            std::string plain = decrypt(*content);
            // Catches a decryption that raised no error but produced garbage. Only .txt and .json
            // are checked, since other files may hold arbitrary bytes.
            if (IsText(request) && RepairUtf8(plain) != plain)
                throw Error("its text is not UTF-8");
            return plain;
        });
    auto asset = MakeAsset(std::move(*content), file, request);
    asset->SetPath(request.path);
    return asset;
}

} // namespace

Task<std::shared_ptr<Asset>> LoadFileAsync(std::string address, AssetRequest request,
                                           std::function<std::string(std::string_view)> decrypt) {
    // Unsupported types are turned away before any network or disk access.
    if (!IsFor<TextAsset>(request) && !IsFor<Texture>(request) && !IsFor<Sprite>(request))
        co_return nullptr;
    std::optional<std::string> fromWeb;
    if (!address.starts_with(OfThisDevice)) {
        try {
            HttpResponse response = co_await HttpClient::Send({.url = address});
            if (response.status >= 400)
                co_return nullptr;
            fromWeb = std::move(response.body);
        } catch (const HttpError&) {
            co_return nullptr;
        }
    }
    const std::filesystem::path file = fromWeb ? address : address.substr(OfThisDevice.size());
    // Captures by copy and moves nothing out, so the job can be started more than once.
    auto load = [=] {
        return Background::Run("file " + address, [=] { return ReadAsset(file, fromWeb, request, decrypt); });
    };
    try {
        co_return co_await RetryIfDamagedAsync(load);
    } catch (const UndecodablePicture& error) {
        Log::Error(error.what());
        co_return nullptr;
    }
}

} // namespace Zarodor::AssetManagement
