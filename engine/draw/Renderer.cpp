/*
 * Draw calls only append to one queue: vertices are transformed on the CPU, and consecutive draws
 * that agree in texture, material, target and clip share a batch. Flush then plans which areas of
 * the targets have changed, uploads the vertices and indices once, and runs the batches in queue
 * order, once per changed area, with the scissor as the limit. Target and clip are state that each
 * new batch copies, so they can change freely between draws.
 */
#include "engine/draw/Renderer.h"

#include "engine/core/Error.h"
#include "engine/draw/RepaintPlan.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/StaticLayers.h"
#include "engine/draw/Window.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

using Batch = DrawBatch;

struct State : DrawQueue {
    StaticLayers layers;
    RepaintPlan plan;

    std::shared_ptr<RenderTexture> target;
    std::optional<Rect> clip;
    // Zero until the first flush that has a window and something queued. MakeBuffers makes all
    // three together, so Flush tests only the vertex array.
    uint32_t vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
};

// Never destroyed, because it holds textures.
State& Get() {
    static auto& state = *[] {
        constexpr size_t UsualBatches = 1024; // so that a song's effects need no more memory
        auto* made = new State;
        made->batches.reserve(UsualBatches);
        made->values.reserve(8 * UsualBatches);
        made->textures.reserve(2 * UsualBatches);
        return made;
    }();
    return state;
}

const Shader plain("Sprite", {}, "vec4 Shade() { return SampleTexture(uv) * color; }");
// With a deviation of 1 and i = 1, near is 0.61 and far 0.14, so one sample at 1 + 0.14 / 0.74 =
// 1.18 pixels with weight 0.74 stands for both pixels. This relies on linear filtering.
const Shader gaussian("Hidden/Blur", {Shader::Vector("_Step"), Shader::Number("_Deviation", 1)}, R"(
// One sample between two pixels reads both: 9 samples are 17 pixels.
vec4 Shade() {
    float falloff = -0.5 / (_Deviation * _Deviation), total = 1.0;
    vec4 sum = SampleTexture(uv);
    for (float i = 1.0; i < 8.0; i += 2.0) {
        float near = exp(falloff * i * i), far = exp(falloff * (i + 1.0) * (i + 1.0));
        vec2 offset = _Step.xy * (i + far / (near + far)) * pixel;
        sum += (SampleTexture(uv + offset) + SampleTexture(uv - offset)) * (near + far);
        total += 2.0 * (near + far);
    }
    return sum / total * color;
})");

const Material& PlainMaterial() {
    static const Material material(plain);
    return material;
}

/// The batch that the following triangles belong to.
Batch& Continue(const std::shared_ptr<Texture>& wanted, const Material* material) {
    State& state = Get();
    const Material& look = material ? *material : PlainMaterial();
    const std::shared_ptr<Texture>& texture = wanted               ? wanted
                                              : look.MainTexture() ? look.MainTexture()
                                                                   : Texture::White();
    const std::shared_ptr<RenderTexture>& target = Renderer::Target();

    // Only the last batch can grow, because blending depends on the drawing order. This also keeps
    // the indices of a batch contiguous. A clear has no texture, so nothing joins it.
    if (!state.batches.empty()) {
        Batch& last = state.batches.back();
        if (last.texture == texture && last.revision == look.Revision() && last.target == target &&
            last.clip == state.clip)
            return last;
    }
    // Sampling the texture that is being drawn to is undefined in OpenGL. A batch that was joined
    // above has passed this test already.
    if (texture == target || std::ranges::find(look.Textures(), target) != look.Textures().end())
        throw Error("texture " + target->Name() + " is drawn into itself");

    Batch& batch = state.batches.emplace_back(Batch{.target = target,
                                                    .texture = texture,
                                                    .shader = &look.GetShader(),
                                                    .revision = look.Revision(),
                                                    .clip = state.clip,
                                                    .firstIndex = state.indices.Count(),
                                                    .firstValue = state.values.size(),
                                                    .firstTexture = state.textures.size()});
    // Values are copied, so the caller may change the material after this call, as Blur does
    // between its two passes.
    state.values.insert(state.values.end(), look.Values().begin(), look.Values().end());
    state.textures.insert(state.textures.end(), look.Textures().begin(), look.Textures().end());
    // The value of property i is at firstValue + i. Globals are read when the batch starts, and
    // draws that join it share that reading.
    auto& properties = look.GetShader().Properties();
    for (size_t i = 0; i < properties.size(); ++i)
        if (properties[i].kind == Shader::Kind::Global)
            state.values[batch.firstValue + i].x = Material::GetGlobal(properties[i].name);
    return batch;
}

void MakeBuffers(State& state) {
    glGenVertexArrays(1, &state.vertexArray);
    glGenBuffers(1, &state.vertexBuffer);
    glGenBuffers(1, &state.indexBuffer);
    // The vertex array records the attribute pointers and the index buffer, but not the
    // GL_ARRAY_BUFFER binding, which is why Flush binds that one again.
    glBindVertexArray(state.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state.indexBuffer);
    auto attribute = [](GLuint index, GLint size, GLenum type, size_t offset) {
        glEnableVertexAttribArray(index);
        // Bytes are normalized, so a color of 255 arrives in the shader as 1.0.
        glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    attribute(3, 3, GL_FLOAT, offsetof(Vertex, extra));
}

void SetScissor(const Rect& area, const std::optional<Rect>& clip) {
    auto edge = [](float value) { return GLint(std::lround(value)); };
    GLint left = edge(area.x), bottom = edge(area.y), right = edge(area.Max().x), top = edge(area.Max().y);
    if (clip) {
        left = std::max(left, edge(clip->x));
        bottom = std::max(bottom, edge(clip->y));
        right = std::min(right, edge(clip->Max().x));
        top = std::min(top, edge(clip->Max().y));
    }
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, std::max(0, right - left), std::max(0, top - bottom));
}

bool Bind(const State& state, const Batch& batch) {
    if (!batch.shader->Use(batch.target->Size(), batch.texture->Size(), state.values.data() + batch.firstValue))
        return false;
    GLenum unit = GL_TEXTURE0;
    for (const auto& texture : state.TexturesOf(batch)) {
        // Incremented first, because unit 0 is for the batch's main texture; the material's
        // textures start at unit 1.
        glActiveTexture(++unit);
        glBindTexture(GL_TEXTURE_2D, texture->GpuTexture());
    }
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, batch.texture->GpuTexture());
    return true;
}

void Execute(const State& state, const Batch& batch, std::span<const Rect> areas, const Rect& bounds) {
    // Binding waits for the first area that the batch touches, so a batch outside all areas costs
    // no state changes.
    bool isBound = false;
    for (const Rect& area : areas) {
        if (!bounds.Overlaps(area))
            continue;
        if (!batch.texture) {
            // glClear obeys the scissor, so only the changed area within the clip is cleared.
            SetScissor(area, batch.clip);
            Color32 color = Color32::From(batch.clearColor);
            glClearColor(float(color.r) / 255, float(color.g) / 255, float(color.b) / 255, float(color.a) / 255);
            glClear(GL_COLOR_BUFFER_BIT);
            continue;
        }
        if (!isBound && !Bind(state, batch))
            return;
        isBound = true;
        SetScissor(area, batch.clip); // after binding, which may upload a texture and change it
        (batch.replaces ? glDisable : glEnable)(GL_BLEND);
        // The offset is in bytes: a batch that starts at index 6 starts at byte 24.
        glDrawElements(GL_TRIANGLES, GLsizei(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<void*>(batch.firstIndex * 4));
    }
}

} // namespace

void Renderer::SetTarget(std::shared_ptr<RenderTexture> target) {
    State& state = Get();
    state.target = std::move(target);
    // The clip was in pixels of the old target. Callers that want one set it after the target.
    state.clip.reset();
}

// Both members are saved before the body runs, since SetTarget clears the clip. A null target is
// saved as null, so the destructor goes back to the screen.
Renderer::TargetScope::TargetScope(std::shared_ptr<RenderTexture> target) : _before(Get().target), _clip(Get().clip) {
    SetTarget(std::move(target));
}

Renderer::TargetScope::~TargetScope() {
    SetTarget(std::move(_before));
    // Has to come second, because SetTarget clears the clip.
    SetClip(_clip);
}

// The reference can be to the current target's own pointer, which changes with the next SetTarget.
// Copy it to keep the texture.
const std::shared_ptr<RenderTexture>& Renderer::Target() {
    State& state = Get();
    return state.target ? state.target : Screen::Target();
}

void Renderer::Clear(Color color) {
    State& state = Get();
    // The missing texture marks the batch as a clear for Execute and RepaintPlan.
    state.batches.push_back({.target = Target(), .clip = state.clip, .clearColor = color});
}

void Renderer::SetClip(std::optional<Rect> clip) { Get().clip = clip; }

void Renderer::Draw(const Mesh& mesh, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                    const Material* material, Color32 tint) {
    // Tested before Continue, so an empty mesh starts no batch.
    if (mesh.triangles.empty())
        return;
    Batch& batch = Continue(texture, material);
    State& state = Get();
    // Mesh indices count from 0, so they are shifted: with 100 vertices queued, corner 2 becomes
    // 102.
    auto first = uint32_t(state.vertices.Count());
    Vertex* vertices = state.vertices.Add(mesh.vertices.size());
    for (const Vertex& vertex : mesh.vertices) {
        *vertices = vertex;
        // Transforming here lets draws with different matrices share a batch.
        vertices->position = toTarget.Point(vertex.position);
        if (tint != Color32::White)
            vertices->color = vertex.color * tint;
        ++vertices;
    }
    uint32_t* indices = state.indices.Add(mesh.triangles.size());
    for (uint32_t corner : mesh.triangles)
        *indices++ = first + corner;
    batch.indexCount += mesh.triangles.size();
}

void Renderer::Draw(Rect place, Rect uv, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                    const Material* material, Color32 tint) {
    Vertex* corner = AddQuads(1, texture, material);
    Vector3 start = toTarget.Point({place.x, place.y});
    // Sums of one point and two directions give the other corners. That holds in perspective too,
    // as the division by depth comes later.
    Vector3 right = toTarget.Direction({place.width, 0}), up = toTarget.Direction({0, place.height});
    // Masks need the normalized position within the rectangle.
    corner[0] = {start, uv.Min(), tint, {0, 0}};
    corner[1] = {start + up, {uv.x, uv.Max().y}, tint, {0, 1}};
    corner[2] = {start + up + right, uv.Max(), tint, {1, 1}};
    corner[3] = {start + right, {uv.Max().x, uv.y}, tint, {1, 0}};
}

void Renderer::Draw(const Sprite& sprite, const Matrix& toTarget, const Material* material, Color32 tint) {
    Draw(sprite.Bounds(), sprite.Uv(), toTarget, sprite.GetTexture(), material, tint);
}

Vertex* Renderer::AddQuads(int count, const std::shared_ptr<Texture>& texture, const Material* material) {
    Batch& batch = Continue(texture, material);
    State& state = Get();
    auto corner = uint32_t(state.vertices.Count());
    // Two triangles share the diagonal from corner 0 to corner 2: with 100 vertices queued, the
    // first quad gets 100, 101, 102 and 100, 102, 103.
    uint32_t* index = state.indices.Add(size_t(count) * 6);
    batch.indexCount += size_t(count) * 6;
    for (int i = 0; i < count; ++i, corner += 4)
        for (uint32_t offset : {0, 1, 2, 0, 2, 3})
            *index++ = corner + offset;
    return state.vertices.Add(size_t(count) * 4);
}

void Renderer::Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material) {
    TargetScope into(target);
    // Covers the whole target, because the new scope has no clip. The result then doesn't depend
    // on what the target held.
    Clear(Color::Clear);
    Draw({0, 0, target->Size().x, target->Size().y}, {0, 0, 1, 1}, Flat(), source, material);
}

std::shared_ptr<RenderTexture> Renderer::Blur(const std::shared_ptr<Texture>& source, float radius) {
    // Halving the size also blurs, and makes the remaining passes cheap. Each step adds a quarter to the variance.
    auto halve = [](const std::shared_ptr<Texture>& texture) {
        // Rounds up, so a size of 1 stays 1 rather than becoming 0.
        auto half = RenderTexture::Temporary((texture->Width() + 1) / 2, (texture->Height() + 1) / 2);
        Blit(texture, half);
        return half;
    };
    std::shared_ptr<RenderTexture> small = halve(source);
    // Halving the size divides the variance by 4. A radius of 10 leaves (100 - 0.25) / 4 = 24.9,
    // which is above 12, so the loop halves once more and leaves 6.2, a deviation of 2.5.
    float variance = (radius * radius - 0.25f) / 4;
    // The shader reaches 8 pixels, which is 2.3 deviations at a variance of 12. Of a wider curve,
    // more would be cut off.
    for (; variance > 12; variance = (variance - 0.25f) / 4)
        small = halve(small);

    static auto& along = *new Material(gaussian);
    // A small radius can make the variance negative: 0 gives -0.06. The lower limit keeps the root
    // real and the shader's divisor above zero.
    along.SetNumber("_Deviation", std::sqrt(std::max(variance, 0.01f)));
    // A Gaussian separates into one pass along each axis, which takes 9 + 9 samples per pixel in
    // place of 81.
    for (Vector4 step : {Vector4{1, 0}, Vector4{0, 1}}) {
        along.SetVector("_Step", step);
        auto blurred = RenderTexture::Temporary(small->Width(), small->Height());
        Blit(small, blurred, &along);
        small = blurred;
    }
    return small;
}

void Renderer::Flush() {
    if (!Window::IsOpen())
        return Discard();
    GlName::FreeAbandoned();
    State& state = Get();
    if (state.batches.empty())
        return;
    if (!state.vertexArray)
        MakeBuffers(state);
    // Comes before the plan, which keeps its results by batch index: the list of batches must not
    // change after Make.
    state.layers.Use(state);
    state.plan.Make(state);
    if (!state.plan.IsNeeded())
        return Discard();
    // Make has stored the new hashes in the targets, so the areas it found must be drawn now; the
    // next plan takes them as up to date.
    glBindVertexArray(state.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(state.vertices.Count() * sizeof(Vertex)), state.vertices.Data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(state.indices.Count() * 4), state.indices.Data(), GL_STREAM_DRAW);
    // This blend mode expects colors that are already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    RenderTexture* target = nullptr;
    for (size_t i = 0; i < state.batches.size(); ++i) {
        const Batch& batch = state.batches[i];
        const std::span<const Rect> areas = state.plan.Areas(i);
        if (areas.empty())
            continue;
        // BeginDrawing runs once for consecutive batches with the same target, and again when the
        // queue comes back to it.
        if (batch.target.get() != target) {
            target = batch.target.get();
            target->BeginDrawing(areas);
        }
        Execute(state, batch, areas, state.plan.Bounds(i));
    }
    glFlush();
    Discard();
}

void Renderer::Discard() { Get().Clear(); }

void Renderer::DiscardScreen() {
    auto& batches = Get().batches;
    // Only batches are removed. Their vertices and indices stay, since the firstIndex of the
    // remaining batches counts them.
    std::erase_if(batches, [](const Batch& batch) { return batch.target == Screen::Target(); });
    if (batches.empty())
        Discard();
}

Renderer::Count Renderer::Waiting() {
    const State& state = Get();
    return {int(state.batches.size()), int(state.indices.Count() / 3)};
}

} // namespace engine
