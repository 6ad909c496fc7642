#pragma once
#include "engine/core/RectTransform.h"
#include "engine/draw/RenderTexture.h"

#include <vector>

namespace engine {

class Canvas;
class CanvasGroup;
class Graphic;
class Mask;
class RectMask;

/// A canvas's graphics in paint order, with the groups and masks that apply to each. It is rebuilt only when the tree's
/// structure changes.
class PaintList {
  public:
    void Update(const Canvas& canvas);

    /// Collects what to paint; the matrix transforms the world to the render target. Returns true when it completely
    /// hides what is behind it.
    bool Begin(const Canvas& canvas, const Matrix& worldToTarget);
    void Paint();

    /// Adds the hit targets along a ray, topmost first.
    void AddHits(const Ray& sight, std::vector<Ptr<Graphic>>& hits) const;
    /// Appends all graphics, from back to front.
    void AddGraphics(std::vector<Graphic*>& graphics) const;

  private:
    /// The group or mask that one object applies to its descendants.
    struct Layer {
        int parent;
        const Transform* place;
        const CanvasGroup* group = nullptr;
        const RectMask* rectMask = nullptr;
        Graphic* shape = nullptr; // the mask's graphic

        // Recomputed every frame.
        float alpha = 1;
        Rect visible;  // pixels of the target
        int soft = -1; // the nearest soft mask, including itself
    };
    struct Item {
        Graphic* graphic;
        const Mask* mask; // on the same object
        int layer;
        bool isBackdrop;
    };
    /// An open soft mask, whose content is being drawn into its own texture.
    struct Opened {
        int layer;
        Matrix worldToTarget;
        Vector2 origin;
        std::shared_ptr<RenderTexture> below, content;
    };

    void Gather(const Transform& node, int layer, bool isRoot);
    void ResolveLayers(const Matrix& worldToTarget);
    void ClipTo(const Layer& layer) const;
    /// Closes and opens soft masks until the given one is open; -1 closes all.
    void MoveTo(int soft);
    void Open(int layer);
    void Close();

    uint32_t _treeVersion = 0;
    std::vector<Layer> _layers;
    std::vector<Item> _items;
    size_t _first = 0; ///< what comes before it is hidden

    Matrix _worldToTarget;
    Vector2 _origin; // the current target's origin, in pixels of the outermost one
    std::vector<Opened> _opened;
};

} // namespace engine
