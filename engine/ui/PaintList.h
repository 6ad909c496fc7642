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

/// What a canvas paints, in order, with the groups and masks that hold for each graphic. It is gathered anew only when
/// something in the tree came, went or changed its order.
class PaintList {
  public:
    void Update(const Canvas& canvas);

    /// Finds what there is to paint; the matrix leads from the world to the renderer's target. True when nothing can be
    /// seen of what lies behind it.
    bool Begin(const Canvas& canvas, const Matrix& worldToTarget);
    void Paint();

    /// Adds the graphics that take touches on a line of sight, the topmost first.
    void AddHits(const Ray& sight, std::vector<Ptr<Graphic>>& hits) const;
    /// Appends all graphics, from back to front.
    void AddGraphics(std::vector<Graphic*>& graphics) const;

  private:
    /// What one object does to everything below it.
    struct Layer {
        int parent;
        const Transform* place;
        const CanvasGroup* group = nullptr;
        const RectMask* rectMask = nullptr;
        Graphic* shape = nullptr; // of a mask

        // Found anew for every picture.
        float alpha = 1;
        Rect visible;  // pixels of the target
        int soft = -1; // the nearest that is soft, counting itself
    };
    struct Item {
        Graphic* graphic;
        const Mask* mask; // on the same object
        int layer;
        bool isBackdrop;
    };
    /// A soft mask is open: what it masks is drawn into a texture of its own.
    struct Opened {
        int layer;
        Matrix worldToTarget;
        Vector2 origin;
        std::shared_ptr<RenderTexture> below, content;
    };

    void Gather(const Transform& node, int layer, bool isRoot);
    void ResolveLayers(const Matrix& worldToTarget);
    void ClipTo(const Layer& layer) const;
    /// Closes and opens soft masks until that one is open, or none for -1.
    void MoveTo(int soft);
    void Open(int layer);
    void Close();

    uint32_t _treeVersion = 0;
    std::vector<Layer> _layers;
    std::vector<Item> _items;
    size_t _first = 0; ///< what comes before it is hidden

    Matrix _worldToTarget;
    Vector2 _origin; // of the target in the pixels of the first one
    std::vector<Opened> _opened;
};

} // namespace engine
