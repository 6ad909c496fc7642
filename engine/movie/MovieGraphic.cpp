/*
 * Uploads each new movie frame as three grey textures, which a shader combines into RGB while
 * drawing. Update fetches the due frame from the player and makes the textures and material when
 * there are none or the size has changed. The brightness plane serves as the image's own texture,
 * so having a texture means that a frame has arrived.
 */
#include "engine/movie/MovieGraphic.h"

#include "engine/core/Time.h"

COMPONENT(engine::MovieGraphic)

namespace engine {
namespace {

// `_Weights` are the contributions of red, green and blue to the luminance.
const Shader movie("Hidden/Movie", {Shader::Texture("_Blue"), Shader::Texture("_Red"), Shader::Vector("_Weights")}, R"(
vec4 Shade() {
    float light = (SampleTexture(uv).r * 255.0 - 16.0) / 219.0;
    vec2 redBlue = (vec2(texture(_Red, uv).r, texture(_Blue, uv).r) * 255.0 - 128.0) / 112.0 * (1.0 - _Weights.rb);
    vec3 rgb = light + vec3(redBlue.x, -dot(redBlue, _Weights.rb) / _Weights.g, redBlue.y);
    return vec4(clamp(rgb, 0.0, 1.0), 1.0) * color;
})");

// Each set adds up to 1, which lets the shader derive green from the other two. With BT.601, a red
// sample of 240 adds 0.701 to red and takes 0.701 * 0.299 / 0.587, about 0.357, from green.
constexpr Vector4 Bt601{0.299f, 0.587f, 0.114f}, Bt709{0.2126f, 0.7152f, 0.0722f};

} // namespace

void MovieGraphic::Update() {
    MovieFrame* picture = _player.Advance(Time::RealDelta());
    if (!picture)
        return;
    const MovieInfo& info = *_player.Info();
    if (!Texture() || Texture()->Width() != info.width || Texture()->Height() != info.height)
        MakePlanes(info);
    for (size_t plane = 0; plane < _planes.size(); ++plane)
        _planes[plane]->Exchange(picture->planes[plane]);
    // Follows MakePlanes, which may have replaced the material, and is repeated because the colour
    // standard is stored with each frame.
    Material()->SetVector("_Weights", picture->isHighDefinition ? Bt709 : Bt601);
}

void MovieGraphic::MirrorTo(RawImage& image) const {
    // Shares the texture and material, both of which MakePlanes replaces when the size changes.
    image.SetTexture(Texture());
    image.SetMaterial(Material());
    image.SetColor(Texture() ? Color() : engine::Color::Clear);
}

void MovieGraphic::OnEnable() { _player.SetHidden(false); }

void MovieGraphic::OnDisable() { _player.SetHidden(true); }

void MovieGraphic::MakePlanes(const MovieInfo& info) {
    for (size_t plane = 0; plane < _planes.size(); ++plane)
        _planes[plane] = std::make_shared<GreyTexture>(MovieFrame::SideOf(plane, info.width),
                                                       MovieFrame::SideOf(plane, info.height), "movie");
    SetMaterial(std::make_shared<engine::Material>(movie));
    Material()->SetTexture("_Blue", _planes[1]);
    Material()->SetTexture("_Red", _planes[2]);
    SetTexture(_planes[0]);
}

void MovieGraphic::Fill(Mesh& mesh) const {
    // Leaves the mesh untouched before the first frame.
    if (Texture())
        RawImage::Fill(mesh);
}

} // namespace engine
