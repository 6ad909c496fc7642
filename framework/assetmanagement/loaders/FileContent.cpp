#include "framework/assetmanagement/loaders/FileContent.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/TextAsset.h"
#include "engine/storage/Files.h"

namespace Zarodor::AssetManagement {
namespace {

constexpr std::string_view OfThisDevice = "file://";

template <class T> bool IsFor(const AssetRequest& request) { return request.type->id == typeid(std::shared_ptr<T>); }

std::shared_ptr<Asset> MakeAsset(std::string content, const std::string& address, const AssetRequest& request) {
    if (IsFor<TextAsset>(request))
        return std::make_shared<TextAsset>(std::move(content));
    try {
        auto texture = std::make_shared<Texture>(Bitmap::Decode(content, address),
                                                 std::filesystem::path(request.path).stem().string());
        if (IsFor<Texture>(request))
            return texture;
        return std::make_shared<Sprite>(std::move(texture));
    } catch (const Error& error) {
        Log::Error(error.what());
        return nullptr;
    }
}

} // namespace

Task<std::shared_ptr<Asset>> LoadFileAsync(std::string address, AssetRequest request,
                                           std::function<std::string(std::string_view)> decipher) {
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
    co_return co_await Background::Run(
        "file " + address, [=, content = std::move(fromWeb)]() mutable -> std::shared_ptr<Asset> {
            const std::filesystem::path file = address.substr(std::min(address.size(), OfThisDevice.size()));
            std::error_code error;
            if (!content && !is_regular_file(file, error))
                return nullptr;
            if (!content)
                content = ReadFile(file);
            if (decipher)
                content = decipher(*content);
            auto asset = MakeAsset(std::move(*content), address, request);
            if (asset)
                asset->SetPath(request.path);
            return asset;
        });
}

} // namespace Zarodor::AssetManagement
