#include "client/live/notes/Designs.h"

#include "engine/core/Format.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

Task<std::shared_ptr<const Template>> LoadDesignAsync(std::string prefix, int design, const ComponentClass& root) {
    return Hold([prefix = std::move(prefix), design, &root](Held) -> Task<std::shared_ptr<const Template>> {
        for (int number : {design + 1, 1})
            if (auto text =
                    co_await AssetStore::BuiltIn()->LoadAsync<Template>(Format("live/{0}{1:D2}", prefix, number)))
                co_return Template::WithRoot(std::move(text), root);
        throw Error("there is no design " + prefix + "01");
    });
}

void DrawAhead(const Component& root) {
    constexpr Rect Pixel = {0, 0, 1, 1};
    const Renderer::Into unseen(RenderTexture::Temporary(1, 1));
    for (const Ptr<WorldRenderer>& part : root.GetComponentsInChildren<WorldRenderer>(true)) {
        part->Draw(Renderer::Flat());
        Renderer::Draw(Pixel, Pixel, Renderer::Flat(), nullptr, part->GetMaterial().get()); // a band has no shape yet
    }
}

} // namespace Zav
