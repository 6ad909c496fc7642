#pragma once
#include "engine/draw/WorldRenderer.h"
#include "engine/ui/PaintList.h"

#include <optional>

namespace engine {

/// Where a canvas lies.
ENUM(CanvasSpace,
     Screen, ///< on the screen, before everything that cameras see; places in its world are pixels of the screen
     Camera, ///< across the picture of its camera, among what that one sees
     World)  ///< where its transform puts it; cameras see it

/// The root of a piece of the interface. Every `Graphic` below it is painted, parents before their children and
/// siblings in their order. Canvases are painted by sorting order, then in the order in which they stand in the scenes.
///
/// A canvas below another one belongs to its picture. It is painted at its own place in the tree unless it has a
/// sorting order of its own.
class Canvas final : public Visible {
  public:
    CanvasSpace Space() const { return _space; }
    void SetSpace(CanvasSpace value);

    /// The one whose picture it fills, at a distance; in the world, the one through which it is touched. The main
    /// camera unless another one was set.
    Ptr<engine::Camera> Camera() const;
    void SetCamera(Ptr<engine::Camera> value, float distance = 100);

    /// Of a canvas below another one: that of the other, unless it has its own.
    int SortingOrder() const override;
    /// Gives a canvas below another one an order of its own.
    void SetSortingOrder(int value);

    /// The screen for which it was laid out: one unit is one of its pixels.
    Vector2 ReferenceSize() const { return _referenceSize; }
    void SetReferenceSize(Vector2 value);
    /// On a screen of another shape the whole reference screen stays visible, and there is more around it. With this
    /// the height always fits, and a narrow screen cuts off the sides.
    void SetMatchesHeight(bool value);

    /// The canvas on an object or nearest above it.
    static Ptr<Canvas> Of(const Transform& object);
    /// The one that is not below another.
    Canvas& Root() const;

    // Places. A point of the screen is counted in pixels from its lower left corner.

    /// Where a point of the screen lies in a rectangle of any canvas, relative to its pivot. Nothing when the line of
    /// sight misses the rectangle's plane.
    static std::optional<Vector2> ToLocal(Vector2 screenPoint, const Transform& rect);
    static std::optional<Vector2> ToLocal(const Ray& sight, const Transform& rect);
    /// Where a place of an object is seen.
    static Vector2 ToScreen(const Transform& object, Vector3 localPoint = {});

    /// What takes touches at a point of the screen, the topmost first. Masks hide what they cut off, and groups may let
    /// touches through. Holds until the next call.
    static const std::vector<Ptr<Graphic>>& HitsAt(Vector2 screenPoint);
    /// The active graphics of all canvases that end up on the screen, from back to front.
    static std::vector<Graphic*> AllGraphics();

    // Steps of a frame. Only the frame loop calls them.

    /// Fits canvases to the screen and to their cameras.
    static void FitAll();
    /// Paints those that lie on the screen. Cameras paint the others.
    static void PaintAll();

    /// Whether it has no place in the picture of a canvas above it.
    bool IsPaintedApart() const;
    bool IsSeenBy(const engine::Camera& camera) const override;
    void Draw(const Matrix& worldToTarget) override;

    void OnEnable() override;
    void OnDisable() override;
    void FieldsChanged() override;

    FIELDS(_space, optional(_camera), _distance, _sortingOrder, _hasOwnOrder, _referenceSize, _matchesHeight)

  private:
    /// Those that are painted apart, from back to front.
    static const std::vector<Canvas*>& InOrder();

    Ptr<Canvas> Above() const;
    /// The camera that sees it; none on the screen.
    Ptr<engine::Camera> Eye() const;
    /// What lies under a point of the screen, as a line in the world of this canvas.
    Ray SightAt(Vector2 screenPoint) const;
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
