#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/animation/Animation.h"
#include "engine/animation/AnimationEvent.h"
#include "engine/ui/RawImage.h"

// Functions for the templates of town objects. Clips and `MapObjectButton`s call them by name.

namespace Zav {

/// Sends animation events when its button is clicked, and plays the object's animation if it has one:
///
///     @MapObjectButton  events=[{operation: PlayMapSound, argument: 1}]
class MapObjectButton : public Component {
  public:
    void Awake() override;

    FIELDS(own(_button), _events)

  private:
    Ptr<Button> _button;
    std::vector<AnimationEvent> _events;
};

class MapObjectBehaviour : public Component {
  public:
    NESTED_ENUM(LoadSceneType, None, Quest, Tower)
    struct LoadSceneData {
        LoadSceneType SceneType = LoadSceneType::None;
        int Id = 0; ///< the id of the tour or tower

        FIELDS(SceneType, Id)
    };

    void ShowLoadSceneSelectPopup();
    void PlayMapSound(int soundId);
    // Unknown ids are ignored.
    void PlayStampVoice(int stampId);
    void PlayOutGameSE(int soundId);
    /// Does nothing yet, because no supported device has a vibration motor.
    void Vibrate() {}

    FIELDS(_loadScenes, _popupTitles)

  private:
    std::vector<LoadSceneData> _loadScenes;
    std::vector<std::string> _popupTitles; ///< by language
};

class MapLoadSceneSelectCellView : public Component {
  public:
    using Destination = MapObjectBehaviour::LoadSceneData;

    /// The banner's path and the label.
    static std::pair<std::string, std::string> GetContext(const Destination& destination);
    void Setup(const Destination& destination);
    const Stream<Destination>& OnClick() const { return _onClick; }

    FIELDS(_bannerImage, own(_button), _text)

  private:
    Ptr<RawImage> _bannerImage;
    Ptr<Button> _button;
    Ptr<Label> _text;
    Subject<Destination> _onClick;
};

/// Lists the tours and towers linked to an object.
class MapLoadSceneSelectPopup : public ZavPopupContentBase {
  public:
    using Destination = MapObjectBehaviour::LoadSceneData;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed.
    Task<> ShowAsync(std::string title, std::vector<Destination> destinations);
    static Task<> LoadSceneAsync(Destination destination);

    MORE_FIELDS(ZavPopupContentBase, copied(_viewBase))

  private:
    Task<> ChooseAsync(Destination destination);

    Ptr<MapLoadSceneSelectCellView> _viewBase;
};

/// Counts taps for an achievement, across program starts. The count is reported at `TriggerCount`, or earlier if the
/// object is destroyed or the game is paused.
class MapObjectTapCountBehaviour : public Component {
  public:
    int AchievementId = 0;
    int TriggerCount = 0;

    void IncrementCount();
    /// If the event has ended, the player is only told and sent home when the report was triggered by a tap.
    Task<> SaveAndRequestTapCountAsync(bool isFromTap = false);

    void Start() override;
    void OnDestroy() override { ReportProgress(); }

    FIELDS(AchievementId, TriggerCount)

  private:
    void ReportProgress();

    bool _isInitialized = false;
    int _totalCount = 0;
    bool _isFinished = false;
};

} // namespace Zav
