#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/RawImage.h"

namespace engine {
class ScrollView;
}

namespace Zav {

struct GradeSelectListCellModel;
struct GradeSelectListCellContext;

/// The background of the screens.
class BackgroundModule : public FadeModuleBase {
  public:
    NESTED_ENUM(Mode, Basic,
                Texture, ///< a downloaded image
                Live, GradeSelect,
                Keep, ///< keeps the current background
                None)

    /// With a path, that image is shown regardless of the mode, except for `Keep`. The latest call wins.
    Task<> ShowAsync(Mode mode, std::string texturePath = {});
    /// Scales the canvas by the screen's height instead of its width.
    void Rescale();

    // The layers for `Mode::GradeSelect`, which the grade screens fill and scroll.
    const Ptr<ScrollView>& GradeSkyBackground() const { return _gradeSkyBackground; }
    const Ptr<RectTransform>& GradeBuildingBackground() const { return _gradeBuildingBackground; }
    const Ptr<ScrollView>& GradeListBackground() const { return _gradeListBackground; }
    void SetGradeBackgroundView(const std::vector<std::shared_ptr<GradeSelectListCellModel>>& models,
                                std::shared_ptr<GradeSelectListCellContext> context);
    void UpdateTowerGraphic(const GradeSelectListCellModel& model);

    FIELDS(many(4, _objects), _image, _gradeSkyBackground, _gradeBuildingBackground, _gradeListBackground)

  private:
    std::vector<Ptr<GameObject>> _objects; ///< one for each mode that shows something
    Ptr<RawImage> _image;
    Ptr<ScrollView> _gradeSkyBackground, _gradeListBackground;
    Ptr<RectTransform> _gradeBuildingBackground;
    int _requests = 0;
};

} // namespace Zav
