/*
 * Finds the designs of notes and their effects, and does the costly first work on a component's
 * tree ahead of time. A design is looked up among the built-in assets first and then in the
 * bundles.
 */
#include "client/live/notes/Designs.h"

#include "engine/animation/Animation.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/Graphic.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

namespace Zav {
namespace {

/// Returns null when the design does not exist or cannot be loaded, so that the live can start anyway.
Task<std::shared_ptr<const Template>> FindDesignAsync(std::string name) {
    if (auto design = co_await AssetStore::BuiltIn()->LoadAsync<Template>("live/" + name))
        co_return design;
    try {
        co_return co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->LoadAsync<Template>(name);
    } catch (const OperationCanceled&) {
        // A cancellation has to reach the caller. Treated like the errors below, it would look
        // like a missing design and start the search for the first one.
        throw;
    } catch (const Error& error) {
        Log::Warning("the design " + name + " cannot be loaded: " + error.what());
    }
    co_return nullptr;
}

} // namespace

Task<std::shared_ptr<const Template>> LoadDesignAsync(std::string prefix, int design, const ComponentClass& root) {
    // The root is held by reference and used after the loading, so it must outlive the task.
    return Hold([prefix = std::move(prefix), design, &root](Held) -> Task<std::shared_ptr<const Template>> {
        // With the prefix "slide_line_", design 4 tries "slide_line_05" and then "slide_line_01".
        for (int number : {design + 1, 1})
            if (auto text = co_await FindDesignAsync(Format("{0}{1:D2}", prefix, number)))
                co_return Template::WithRoot(std::move(text), root);
        throw Error("there is no design " + prefix + "01");
    });
}

void DrawAhead(const Component& root) {
    constexpr Rect Pixel = {0, 0, 1, 1};
    // One pixel is enough, since the draw calls matter and not their picture.
    const Renderer::TargetScope unseen(RenderTexture::Temporary(1, 1));
    for (const Ptr<WorldRenderer>& part : root.GetComponentsInChildren<WorldRenderer>(true)) {
        part->Draw(Renderer::Flat());
        // A `NoteLine` has no mesh yet.
        Renderer::Draw(Pixel, Pixel, Renderer::Flat(), nullptr, part->GetMaterial().get());
    }
}

void PrepareToAppear(const Component& root) {
    for (const Ptr<Graphic>& graphic : root.GetComponentsInChildren<Graphic>(true))
        graphic->Prepare();
    for (const Ptr<Animation>& animation : root.GetComponentsInChildren<Animation>(true))
        animation->Prepare();
}

} // namespace Zav
