#pragma once
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/PaintList.h"

#include <optional>

namespace engine {

/// Where a canvas is rendered.
ENUM(CanvasSpace,
     Screen, ///< over everything that cameras render; its world units are screen pixels
     Camera, ///< filling its camera's view, sorted among that camera's objects
     World)  ///< at its transform in the world, rendered by cameras

/// The root of a UI tree. It paints every `Graphic` below it, parents before children and siblings in order. Canvases
/// are painted by sorting order, then in scene order.
///
/// A nested canvas is painted in its place in the outer canvas's tree, unless it has its own sorting order.
class Canvas final : public Visible {
  public:
    void SetSpace(CanvasSpace value);

    /// The camera whose view it fills or, for a world canvas, through which it is touched. Defaults to the main camera.
    Ptr<engine::Camera> Camera() const;
    void SetCamera(Ptr<engine::Camera> value, float distance = 100);

    /// A nested canvas inherits the outer one's order unless it has its own.
    int SortingOrder() const override;
    /// Gives a nested canvas its own sorting order.
    void SetSortingOrder(int value);

    /// The reference resolution: one unit is one of its pixels.
    Vector2 ReferenceSize() const { return _referenceSize; }
    void SetReferenceSize(Vector2 value);
    /// By default the whole reference area stays visible at any aspect ratio. With this the height always fits, and a
    /// narrow screen crops the sides.
    void SetMatchesHeight(bool value);

    /// The canvas on the object or its nearest ancestor.
    static Ptr<Canvas> Of(const Transform& object);
    /// The outermost canvas.
    Canvas& Root() const;
    /// Transforms its world to the render target.
    Matrix WorldToTarget() const;

    // Coordinate conversion. Screen points are pixels from the lower left corner.

    /// Converts a screen point to a rectangle's local coordinates, relative to its pivot. Returns nothing when the ray
    /// misses the rectangle's plane.
    static std::optional<Vector2> ToLocal(Vector2 screenPoint, const Transform& rect);
    static std::optional<Vector2> ToLocal(const Ray& sight, const Transform& rect);
    /// Converts an object's local point to the screen.
    static Vector2 ToScreen(const Transform& object, Vector3 localPoint = {});

    /// The hit targets at a screen point, topmost first, honouring masks and canvas groups. The result is valid until
    /// the next call.
    static const std::vector<Ptr<Graphic>>& HitsAt(Vector2 screenPoint);
    /// The active graphics of all canvases that end up on the screen, from back to front.
    static std::vector<Graphic*> AllGraphics();

    // Steps of a frame. Only the frame loop calls them.

    /// Fits canvases to the screen and to their cameras.
    static void FitAll();
    /// Paints the screen-space canvases. Cameras paint the others.
    static void PaintAll();

    /// Whether it is painted separately from any outer canvas.
    bool IsPaintedSeparately() const;
    bool IsSeenBy(const engine::Camera& camera) const override;
    void Draw(const Matrix& worldToTarget) override;

    void OnEnable() override;
    void OnDisable() override;
    void FieldsChanged() override;

    FIELDS(_space, optional(_camera), _distance, _sortingOrder, _hasOwnOrder, _referenceSize, _matchesHeight)

  private:
    /// The canvases that are painted separately, from back to front.
    static const std::vector<Canvas*>& InOrder();

    Ptr<Canvas> Above() const;
    /// The camera that renders it; none for screen space.
    Ptr<engine::Camera> RenderingCamera() const;
    /// The ray through a screen point, in this canvas's world.
    Ray RayAt(Vector2 screenPoint) const;
    void Fit();

    CanvasSpace _space = CanvasSpace::Screen;
    Ptr<engine::Camera> _camera;
    float _distance = 100;
    int _sortingOrder = 0;
    bool _hasOwnOrder = false;
    Vector2 _referenceSize{1920, 1080};
    bool _matchesHeight = false;

    PaintList _list;
};

} // namespace engine
