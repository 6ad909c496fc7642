#pragma once
#include "client/scenes/map/objects/MapObject.h"
#include "client/scenes/map/objects/MapPath.h"
#include "engine/model/FigureGraphic.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/skeletal/UISpineController.h"

namespace Zav {

/// A speech balloon that is shown repeatedly for a few seconds.
class BaloonPanel : public Component {
  public:
    void SetActive(bool value) { gameObject().SetActive(value); }
    void SetColor(Color color);
    /// Runs until the balloon is destroyed.
    Task<> StartFadeAsync();

    FIELDS(_baloonImage, _triangleImage, own(_canvas))

  private:
    Ptr<Image> _baloonImage, _triangleImage;
    Ptr<CanvasGroup> _canvas;
};

/// The balloon of a passer-by, which opens a link. Its object also has a `RawImage` and a button.
class MapMobBalloon : public Component {
  public:
    Task<> SetBalloonAsync(MapMobBalloonMaster::Row balloonMaster);
};

/// An animated character in the town, with or without a story, or a passer-by.
class MapCharacterObject : public MapObject<MapCharacterData> {
  public:
    Task<> FadeAsync(float startValue, float endValue, float duration);
    /// Shows a short glow for gained experience.
    void PlayEffect();

    void Update() override;

    MORE_FIELDS(MapObject<MapCharacterData>, _eventText, _baloonPanel, _spineController, _spineRect, _canvasGroups,
                _skeleton, _particle, _newBadgeImage, _newBadgeSprites, _transitBalloon)

  protected:
    Task<> CreateAsync() override;

  private:
    Task<> InitializeCharacterAsync();
    Task<> InitializeMobAsync();
    void ShowEvent();
    void StartWalking();
    void SetMirrored(bool isMirrored);
    void SetAlpha(float alpha);

    Ptr<Label> _eventText;
    Ptr<BaloonPanel> _baloonPanel;
    Ptr<Zarodor::Spine::UISpineController> _spineController;
    Ptr<RectTransform> _spineRect;
    std::vector<Ptr<CanvasGroup>> _canvasGroups;
    Ptr<FigureGraphic> _skeleton;
    Ptr<Image> _particle, _newBadgeImage;
    std::vector<std::shared_ptr<Sprite>> _newBadgeSprites; ///< for normal and for special events
    Ptr<MapMobBalloon> _transitBalloon;

    float _baseAlpha = 1; ///< the alpha of the last fade; below 1 it replaces the fading at the ends of a path
    std::optional<MapPath> _path;
    double _walkedSeconds = 0; ///< negative while waiting to start
};

} // namespace Zav
