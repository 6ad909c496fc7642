#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"

namespace Zav {

/// A member of the deck as an animated model: all that cut-ins know of such models.
///
/// The engine cannot deform them yet. Until it can, this is the picture of the card, which knows no motions and nods
/// while it speaks.
class CutinModel : public Component {
  public:
    /// In a costume. It is hidden, and at rest.
    Task<> LoadAsync(int live2dId, std::shared_ptr<Sprite> cardPicture);

    void Show(Transform& container, float fadeTime);
    void Hide(float fadeTime);
    void PlayAnimation(const std::string& /*motion*/) {}
    /// How loud its voice is. Null while it says nothing.
    void SetRmsGetter(std::function<float()> getter) { _rmsGetter = std::move(getter); }
    /// A model costs time while it moves; at rest it looks as it last did.
    void SetLive2DCameraActive(bool isActive) { SetEnabled(isActive); }

    void Update() override;

    FIELDS(_picture)

  private:
    void FadeTo(float alpha, float seconds);

    Ptr<Image> _picture;
    std::function<float()> _rmsGetter;
    Tween _fade;
};

} // namespace Zav
