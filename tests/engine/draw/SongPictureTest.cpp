/*
 * Builds a piece of a song screen, renders it at 1280 x 720 and compares it with a kept picture.
 * The constructor of Song places the camera and hangs lanes, ribbons and notes under one
 * transform. Draw then paints from back to front: the blurred harbour, a dark veil, what the
 * camera sees, a glow and the texts. The camera has no background of its own, so what was painted
 * before it stays visible. Places on the canvas are given for 1920 x 1080 and scaled to the
 * screen.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/WorldRenderer.h"
#include "engine/text/TextMesh.h"
#include "tests/engine/PictureCheck.h"

using namespace engine;

namespace {

// A part of the song screen, built by hand: lanes in perspective over a blurred harbour, notes, a glow, texts with
// tags. Units are those of a screen of 1920 x 1080.

Color Hex(std::string_view text) { return Color::Parse(text).value(); }

/// A white shape: how far each pixel lies inside of it decides how much of the pixel is covered.
template <class F> std::shared_ptr<Sprite> Shape(int width, int height, F inside, Borders borders = {}) {
    // The function returns a depth in pixels: 1 or more covers a pixel fully, 0 or less not at
    // all, and what lies between makes a smooth edge. It is asked at the centre of each pixel,
    // hence the added halves.
    Bitmap bitmap(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            bitmap.At(x, y) = Color32::From({1, 1, 1, Clamp01(inside(float(x) + 0.5f, float(y) + 0.5f))});
    auto texture = std::make_shared<Texture>(std::move(bitmap));
    return std::make_shared<Sprite>(texture, Rect(0, 0, float(width), float(height)), Vector2(0.5f, 0.5f), 100,
                                    borders);
}

std::shared_ptr<Sprite> Pill(int width, int height) {
    return Shape(width, height, [=](float x, float y) {
        // Finds the nearest point on a segment along the middle and takes its distance from the
        // radius. For 208 x 64 the radius is 31 and the segment runs from x 32 to 176 at height
        // 32, which leaves a margin of one pixel. The added half makes a pixel on the rim half
        // covered.
        float radius = float(height) / 2 - 1;
        float along = std::clamp(x, radius + 1, float(width) - radius - 1);
        return radius - Vector2(x - along, y - radius - 1).Length() + 0.5f;
    });
}

std::shared_ptr<Texture> Harbour() {
    Bitmap bitmap(480, 270);
    for (int y = 0; y < 270; ++y)
        for (int x = 0; x < 480; ++x) {
            float height = float(y) / 270;
            Color color =
                height > 0.33f ? Lerp(Hex("#4B3BA6"), Hex("#14122B"), (height - 0.33f) / 0.5f) : Hex("#1D1840");
            // Integer division makes blocks of 37 pixels. The remainder runs through 0, 2, 4, 1,
            // 3, so neighbouring roofs differ and lie between 0.4 and 0.52 of the height.
            float roofs = 0.4f + 0.06f * float((x / 37 * 7) % 5) / 2;
            // Below the roofs, bright spots of 3 x 3 pixels sit on a grid of 11 x 9, and the
            // remainder by 7 picks about one cell in seven.
            if (height > 0.33f && height < roofs)
                color =
                    (x % 11 < 3 && y % 9 < 3 && (x / 11 * 5 + y / 9 * 3) % 7 == 0) ? Hex("#FFC857") : Hex("#1E1B3A");
            bitmap.At(x, y) = Color32::From(color);
        }
    return std::make_shared<Texture>(std::move(bitmap), "harbour");
}

class Song {
  public:
    Song() {
        // The lanes lie flat before the camera. The judgement line is 4.157 away, where a lane is 225 wide.
        camera = &GameObject::Create("Camera").AddComponent<Camera>();
        camera->transform().SetLocalEulerAngles({Pitch, 0, 0});
        camera->SetBackground(std::nullopt);
        // 872 counts from the top, but the screen from below, so the height is 1 - 872 / 1080 =
        // 0.19 of the screen. The lanes have their origin at this point.
        Vector3 line = camera->ScreenToWorld({Screen::Size().x / 2, Screen::Size().y * (1 - 872.f / 1080), 4.157f});
        lanes = &GameObject::Create("Lanes").transform();
        lanes->SetPosition(line);
        // Lays the lanes flat, so that their own y is the distance from the judgement line and x
        // counts in lanes.
        lanes->SetLocalEulerAngles({90, 0, 0});

        // Wider than the line, so that what is thinner than a pixel fades instead of breaking up.
        auto soft = Shape(32, 8, [](float x, float) { return 4.5f - std::abs(x - 16); });
        // Centred at 8.4 and 18.8 long, the ground reaches from 1 before the line to 17.8 behind
        // it. The last argument is the sorting order, by which the following pieces lie above one
        // another.
        Add(plain, {0, 8.4f}, {5, 18.8f}, Hex("#14122BD9"), 0);
        Add(plain, {0, 8.4f}, {1, 18.8f}, Hex("#2A245699"), 1);
        // Five lanes have six borders, from -2.5 to 2.5. The outer two are wider and stronger.
        // Only about a quarter of the sprite's width is covered, so a line looks thinner than the
        // size given here.
        for (int i = 0; i < 6; ++i) {
            bool edge = i == 0 || i == 5;
            Add(soft, {float(i) - 2.5f, 8.4f}, {edge ? 0.08f : 0.04f, 18.8f}, Hex(edge ? "#B9B3DA99" : "#B9B3DA38"), 2);
        }
        // These brighter pieces run along the outer borders from the judgement line to 3.2.
        for (float side : {-2.5f, 2.5f})
            Add(soft, {side, 1.6f}, {0.16f, 3.2f}, Hex("#FFC857"), 3);
        Add(plain, {0, 0}, {5, 0.035f}, Hex("#F7F5FF"), 4);

        // Both ends of each ribbon are places of notes in the list below, so a note and its ribbon
        // have to be changed together.
        Ribbon({-2, 3.2f}, {-2, 14}, Hex("#4FD1C5"));
        Ribbon({1, 0}, {1, 2.4f}, Hex("#4FD1C5"));
        Ribbon({0, 6.3f}, {2, 11}, Hex("#B58CFF"));
        struct Note {
            float lane, distance;
            const char* color;
        };
        for (Note note : {Note{-2, 14, "#4FD1C5"},
                          {2, 11, "#B58CFF"},
                          {0, 6.3f, "#B58CFF"},
                          {1, 7.4f, "#6FB7FF"},
                          {-1, 4.5f, "#6FB7FF"},
                          {-2, 3.2f, "#4FD1C5"},
                          {1, 2.4f, "#4FD1C5"},
                          {-1, 1.9f, "#FF6B8B"},
                          {-2, 0.7f, "#F7F5FF"},
                          {2, 0.7f, "#6FB7FF"},
                          {1, 0, "#4FD1C5"}}) {
            auto& shown = Add(pill, {note.lane, note.distance}, {0.93f, 0.29f}, Hex(note.color), 10);
            // Gives the note the rotation of the camera in place of that of the lanes, so it faces
            // the viewer instead of lying flat.
            shown.transform().SetRotation(camera->transform().Rotation());
        }
    }

    void Draw() {
        const float scale = Screen::Size().y / 1080;
        const Matrix canvas = Renderer::Flat(scale);
        const Rect all{0, 0, 1920, 1080}, whole{0, 0, 1, 1};
        static auto harbour = Harbour();
        auto stage = RenderTexture::Temporary(Screen::Width(), Screen::Height());
        // The small picture is first spread to the size of the screen, so that the radius of the
        // blur counts in screen pixels: 5 * 720 / 1080 = 3.3 here.
        Renderer::Blit(harbour, stage);
        Renderer::Draw(all, whole, canvas, Renderer::Blur(stage, 5 * scale));
        Renderer::Draw(all, whole, canvas, Texture::White(), nullptr, Color32::From(Hex("#14122B8C")));
        camera->Render();

        static const Material additive("UI/Additive");
        // The light falls from 1 in the middle to 0 at 32 pixels. Squaring makes it fade softly:
        // half way out it is 0.25.
        auto glow = Shape(64, 64, [](float x, float y) {
            float light = std::max(0.f, 1 - Vector2(x - 32, y - 32).Length() / 32);
            return light * light;
        });
        Renderer::Draw({1035, 58, 300, 300}, whole, canvas, glow->GetTexture(), &additive,
                       Color32::From(Hex("#4FD1C58C")));

        // Heights count from below, so 990 is near the upper edge.
        Text("612,480", {64, 990, 400, 50}, {.weight = 800, .size = 44}, Hex("#F7F5FF"));
        Text("<color=#B9B3DA>HP</color> 860 <color=#B9B3DA>/ 1000</color>", {1400, 990, 347, 50},
             {.weight = 700, .size = 24, .horizontal = HorizontalAlignment::Right}, Hex("#F7F5FF"));
        Text("247", {760, 480, 400, 96}, {.weight = 800, .size = 72, .horizontal = HorizontalAlignment::Center},
             Hex("#F7F5FF80"));
        Text("PERFECT", {760, 360, 400, 60}, {.weight = 800, .size = 40, .horizontal = HorizontalAlignment::Center},
             Hex("#FFC857"));
        // Mixes scripts, tags for colour and size, and a line break, so that the picture covers
        // them together.
        Text("夜空のメロディー <color=#FFC857>★12</color> <size=75%>Low Tide "
             "Signal</size>\n「星降る夜に、君と<color=#FF6B8B>歌う</color>。」",
             {64, 840, 560, 100}, {.weight = 500, .size = 30, .lineHeight = 44}, Hex("#F7F5FF"));
    }

  private:
    static constexpr float Pitch = 34.3f;

    SpriteRenderer& Add(const std::shared_ptr<Sprite>& sprite, Vector2 place, Vector2 size, Color color, int order) {
        auto& shown = GameObject::Create("Sprite", lanes).AddComponent<SpriteRenderer>();
        shown.SetSprite(sprite);
        shown.SetColor(color);
        shown.SetSortingOrder(order);
        shown.transform().SetLocalPosition(place);
        // The size wanted is divided by the sprite's own, so callers think in lane units: a sprite
        // 2 wide that should be 5 wide is scaled by 2.5. The bounds must not be zero.
        Vector2 bounds = sprite->Bounds().Size();
        shown.transform().SetLocalScale({size.x / bounds.x, size.y / bounds.y, 1});
        return shown;
    }

    void Ribbon(Vector2 from, Vector2 to, Color color) {
        auto& shown = GameObject::Create("Ribbon", lanes).AddComponent<MeshRenderer>();
        // Above the ground and its lines, which use 0 to 4, and below the notes with 10.
        shown.SetSortingOrder(5);
        // Two quads lie on each other. The wider one stays visible as a rim of 0.02 on each side,
        // and where both overlap they cover about 1 - 0.4 * 0.62 = 0.75.
        for (auto [half, alpha] : {std::pair(0.42f, 0.6f), std::pair(0.4f, 0.38f)}) {
            Color32 tint = Color32::From(color.WithAlpha(alpha));
            // The width is measured along x even if the ribbon is slanted, so its ends stay
            // parallel to the judgement line.
            Vector3 side{half, 0};
            shown.GetMesh().AddQuad({{Vector3(from) - side, {}, tint},
                                     {Vector3(to) - side, {}, tint},
                                     {Vector3(to) + side, {}, tint},
                                     {Vector3(from) + side, {}, tint}});
        }
    }

    void Text(const char* text, Rect place, const TextStyle& style, Color color) {
        TextLayout layout;
        layout.Set(text, style);
        layout.Fit(place.Size());
        // The text is laid out in canvas units, and only the matrix scales it. The corner has to
        // be scaled as well: at a height of 720, (64, 990) becomes (42.7, 660).
        TextMesh().Draw(layout, Renderer::Flat(Screen::Size().y / 1080, place.Min() * (Screen::Size().y / 1080)),
                        {.color = color});
    }

    Ptr<Camera> camera;
    Transform* lanes = nullptr;
    // This sprite and the next are initialised before the body of the constructor, which uses
    // both.
    std::shared_ptr<Sprite> plain =
        std::make_shared<Sprite>(Texture::White(), Rect(0, 0, 1, 1), Vector2(0.5f, 0.5f), 1);
    std::shared_ptr<Sprite> pill = Pill(208, 64);
};

TEST(SongPicture, MatchesTheReferenceImage) {
    Application application({.headless = true, .draw = true});
    // Has to come before Song is built, because its constructor derives the place of the lanes
    // from the size of the screen.
    Screen::SetResolution(1280, 720);
    Song song;
    Renderer::Clear(Color::Black);
    song.Draw();
    ExpectLikeKept(Screen::Target()->Read(), "draw/song.png");
    Screen::SetResolution(1920, 1080);
}

} // namespace
