#include "engine/draw/Renderer.h"

#include "engine/core/Error.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

/// Keeps its memory from frame to frame, and does not clear what is about to be written.
template <class T> class Store {
  public:
    T* Add(size_t count) {
        if (_count + count > _capacity) {
            _capacity = std::max<size_t>({1024, _capacity * 2, _count + count});
            std::unique_ptr<T[]> larger(new T[_capacity]);
            std::copy_n(_data.get(), _count, larger.get());
            _data = std::move(larger);
        }
        return &_data[std::exchange(_count, _count + count)];
    }
    const T* Data() const { return _data.get(); }
    size_t Count() const { return _count; }
    void Clear() { _count = 0; }

  private:
    std::unique_ptr<T[]> _data;
    size_t _count = 0, _capacity = 0;
};

struct Batch {
    std::shared_ptr<RenderTexture> target;
    std::shared_ptr<Texture> texture; // none: clears the target
    const Shader* shader = nullptr;
    uint64_t revision = 0;
    std::optional<Rect> clip;
    Color clearColor;
    size_t firstIndex = 0, indexCount = 0;
    size_t firstValue = 0, firstTexture = 0;
};

struct State {
    Store<Vertex> vertices;
    Store<uint32_t> indices;
    std::vector<Batch> batches;
    // The materials' settings at the time of drawing.
    std::vector<Vector4> values;
    std::vector<std::shared_ptr<Texture>> textures;

    std::shared_ptr<RenderTexture> target;
    std::optional<Rect> clip;
    uint32_t vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
};

// Never destroyed, because it holds textures.
State& Get() {
    static auto& state = *new State;
    return state;
}

const Shader plain("Sprite", {}, "vec4 Shade() { return Picture(uv) * color; }");
const Shader gaussian("Hidden/Blur", {Shader::Vector("_Step"), Shader::Number("_Deviation", 1)}, R"(
// One sample between two pixels reads both: 9 samples are 17 pixels.
vec4 Shade() {
    float falloff = -0.5 / (_Deviation * _Deviation), total = 1.0;
    vec4 sum = Picture(uv);
    for (float i = 1.0; i < 8.0; i += 2.0) {
        float near = exp(falloff * i * i), far = exp(falloff * (i + 1.0) * (i + 1.0));
        vec2 offset = _Step.xy * (i + far / (near + far)) * pixel;
        sum += (Picture(uv + offset) + Picture(uv - offset)) * (near + far);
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

    if (!state.batches.empty()) {
        Batch& last = state.batches.back();
        if (last.texture == texture && last.revision == look.Revision() && last.target == target &&
            last.clip == state.clip)
            return last;
    }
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
    state.values.insert(state.values.end(), look.Values().begin(), look.Values().end());
    state.textures.insert(state.textures.end(), look.Textures().begin(), look.Textures().end());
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
    glBindVertexArray(state.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state.indexBuffer);
    auto attribute = [](GLuint index, GLint size, GLenum type, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
    attribute(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    attribute(3, 3, GL_FLOAT, offsetof(Vertex, extra));
}

void SetScissor(const std::optional<Rect>& clip) {
    if (!clip)
        return glDisable(GL_SCISSOR_TEST);
    auto edge = [](float value) { return GLint(std::lround(value)); };
    GLint left = edge(clip->x), bottom = edge(clip->y);
    glEnable(GL_SCISSOR_TEST);
    glScissor(left, bottom, std::max(0, edge(clip->Max().x) - left), std::max(0, edge(clip->Max().y) - bottom));
}

void Execute(const State& state, const Batch& batch) {
    if (!batch.texture) {
        SetScissor(batch.clip);
        Color32 color = Color32::From(batch.clearColor);
        glClearColor(float(color.r) / 255, float(color.g) / 255, float(color.b) / 255, float(color.a) / 255);
        glClear(GL_COLOR_BUFFER_BIT);
        return;
    }
    if (!batch.shader->Use(batch.target->Size(), batch.texture->Size(), state.values.data() + batch.firstValue))
        return;
    GLenum unit = GL_TEXTURE0;
    size_t next = batch.firstTexture;
    for (const Shader::Property& property : batch.shader->Properties())
        if (property.kind == Shader::Kind::Texture) {
            glActiveTexture(++unit);
            glBindTexture(GL_TEXTURE_2D, state.textures[next++]->OnCard());
        }
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, batch.texture->OnCard());
    SetScissor(batch.clip); // bringing a texture to the card may have changed it
    glDrawElements(GL_TRIANGLES, GLsizei(batch.indexCount), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(batch.firstIndex * 4));
}

} // namespace

void Renderer::SetTarget(std::shared_ptr<RenderTexture> target) {
    State& state = Get();
    state.target = std::move(target);
    state.clip.reset();
}

Renderer::Into::Into(std::shared_ptr<RenderTexture> target) : _before(Get().target), _clip(Get().clip) {
    SetTarget(std::move(target));
}

Renderer::Into::~Into() {
    SetTarget(std::move(_before));
    SetClip(_clip);
}

const std::shared_ptr<RenderTexture>& Renderer::Target() {
    State& state = Get();
    return state.target ? state.target : Screen::Picture();
}

void Renderer::Clear(Color color) {
    State& state = Get();
    state.batches.push_back({.target = Target(), .clip = state.clip, .clearColor = color});
}

void Renderer::SetClip(std::optional<Rect> clip) { Get().clip = clip; }
const std::optional<Rect>& Renderer::Clip() { return Get().clip; }

void Renderer::Draw(const Mesh& mesh, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                    const Material* material, Color32 tint) {
    if (mesh.triangles.empty())
        return;
    Batch& batch = Continue(texture, material);
    State& state = Get();
    auto first = uint32_t(state.vertices.Count());
    Vertex* vertices = state.vertices.Add(mesh.vertices.size());
    for (const Vertex& vertex : mesh.vertices) {
        *vertices = vertex;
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
    Vector3 right = toTarget.Direction({place.width, 0}), up = toTarget.Direction({0, place.height});
    // The place in the rectangle is what masks ask for.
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
    uint32_t* index = state.indices.Add(size_t(count) * 6);
    batch.indexCount += size_t(count) * 6;
    for (int i = 0; i < count; ++i, corner += 4)
        for (uint32_t offset : {0, 1, 2, 0, 2, 3})
            *index++ = corner + offset;
    return state.vertices.Add(size_t(count) * 4);
}

void Renderer::Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                    const Material* material) {
    Into into(target);
    Clear(Color::Clear);
    Draw({0, 0, target->Size().x, target->Size().y}, {0, 0, 1, 1}, Flat(), source, material);
}

std::shared_ptr<RenderTexture> Renderer::Blur(const std::shared_ptr<Texture>& source, float radius) {
    // Halving blurs as well, and makes what is left to do cheap. Each step adds a quarter to the variance.
    auto halve = [](const std::shared_ptr<Texture>& texture) {
        auto half = RenderTexture::Temporary((texture->Width() + 1) / 2, (texture->Height() + 1) / 2);
        Blit(texture, half);
        return half;
    };
    std::shared_ptr<RenderTexture> small = halve(source);
    float variance = (radius * radius - 0.25f) / 4;
    for (; variance > 12; variance = (variance - 0.25f) / 4)
        small = halve(small);

    static auto& along = *new Material(gaussian);
    along.SetNumber("_Deviation", std::sqrt(std::max(variance, 0.01f)));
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
    glBindVertexArray(state.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, state.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(state.vertices.Count() * sizeof(Vertex)), state.vertices.Data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(state.indices.Count() * 4), state.indices.Data(), GL_STREAM_DRAW);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    RenderTexture* target = nullptr;
    for (const Batch& batch : state.batches) {
        if (batch.target.get() != target) {
            target = batch.target.get();
            target->BeginDrawing();
        }
        Execute(state, batch);
    }
    glFlush();
    Discard();
}

void Renderer::Discard() {
    State& state = Get();
    state.vertices.Clear();
    state.indices.Clear();
    state.batches.clear();
    state.values.clear();
    state.textures.clear();
}

void Renderer::DiscardScreen() {
    auto& batches = Get().batches;
    std::erase_if(batches, [](const Batch& batch) { return batch.target == Screen::Picture(); });
    if (batches.empty())
        Discard();
}

Renderer::Count Renderer::Waiting() {
    const State& state = Get();
    return {int(state.batches.size()), int(state.indices.Count() / 3)};
}

} // namespace engine
