#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

namespace Shared {
struct ChartLessonMaster;
}

namespace Zav {

class CameraAdjuster;

/// What lesson charts explain while they are played. Other charts show nothing.
class LiveLessonManager : public Component {
  public:
    Task<> InitializeAsync(int chartId);
    /// Once a frame: shows the next explanation when its measure has come.
    void UpdateView(int measureIndex);
    /// They begin again with the first.
    void Reset();

    FIELDS(link(_cameraAdjuster), _textContainer, _text, optional(_images))

  private:
    struct Entry {
        std::shared_ptr<const ChartLessonMaster> Row;
        std::vector<std::shared_ptr<Texture>> Textures; ///< by slot; null for none
    };

    Ptr<CameraAdjuster> _cameraAdjuster;
    Ptr<RectTransform> _textContainer;
    Ptr<Label> _text;
    std::vector<Ptr<RawImage>> _images;

    std::vector<Entry> _entries;
    size_t _shownCount = 0;
};

} // namespace Zav
