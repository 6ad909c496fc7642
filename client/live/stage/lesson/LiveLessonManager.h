#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Shared {
struct ChartLessonMaster;
}

namespace Zav {

class CameraAdjuster;

/// Shows the explanations of lesson charts during a live. Does nothing for other charts.
class LiveLessonManager : public Component {
  public:
    Task<> InitializeAsync(int chartId);
    /// Call once per frame. Shows the explanation for the measure when it begins.
    void UpdateView(int measureIndex);
    /// Restarts with the first explanation.
    void Reset();

    FIELDS(link(_cameraAdjuster), _textContainer, _text, optional(_images))

  private:
    struct Entry {
        std::shared_ptr<const ChartLessonMaster> Row;
        std::vector<std::shared_ptr<Texture>> Textures; ///< by slot; null for an empty slot
    };

    Ptr<CameraAdjuster> _cameraAdjuster;
    Ptr<RectTransform> _textContainer;
    Ptr<Label> _text;
    std::vector<Ptr<RawImage>> _images;

    std::vector<Entry> _entries;
    size_t _shownCount = 0;
};

} // namespace Zav
