#pragma once
#include "client/ui/modules/ClubCharacter.h"
#include "client/ui/modules/ClubItemObject.h"
#include "engine/core/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/scene/IModule.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/player/Club.h"

namespace Zav {

class ClubCustomizeDisc;
class PreviewNoteManager;
struct Option;

/// The club with its items and characters, rendered in world space by a screen's camera. There is at most one instance,
/// which is kept when the screen changes.
class ClubBackgroundModule : public Zarodor::Scene::ModuleBase {
  public:
    static constexpr int DjBoothId = 21;
    /// The formation in which the characters leave the middle free.
    static constexpr int RaidFormationIndex = 2;

    static constexpr int StageId = 11, LeftDiscId = 22, RightDiscId = 23;
    static constexpr float AnimationDuration = 0.2f;
    static constexpr float DiscViewPosY = -3; ///< the camera's height while it looks at the discs

    using ItemPredicate = std::function<bool(const ClubItemObject&)>;

    /// Loads the module on first use, and shows it.
    static Task<Ptr<ClubBackgroundModule>> GetInstanceAsync();

    /// Sets up the club, and shows it when everything is loaded. The defaults are the player's main deck, the player's
    /// own club, and all effects enabled. The screen frame returns to its usual place. The latest call wins.
    Task<> SetAsync(std::vector<int> clothIds, std::shared_ptr<const Club> club,
                    Card::SDPose pose = Card::SDPose::Normal, ItemPredicate effectPredicate = nullptr);

    // ---- items. A spot shows either a sprite or an object; the DJ booth can show both.

    /// The latest call for a spot wins, also against `Remove`.
    Task<> AddAsync(int spotId, std::shared_ptr<ClubItem> item, ItemPredicate effectPredicate = nullptr);
    /// Restores the spot's default look.
    void Remove(int spotId);
    void Remove(const ItemPredicate& predicate, bool isDeleteDjBoothExpansionObject);
    void ToggleEffectAll(const ItemPredicate& predicate);
    /// Plays only the effect of this spot, or rotates its disc.
    void PlayEffectOneSpot(int spotId);
    std::vector<Ptr<ClubItemObject>> Objects() const;
    /// The sprite of a spot; null if it shows an object.
    std::shared_ptr<Sprite> GetCurrentSprite(int spotId) const;

    // ---- characters

    /// The first character is the DJ.
    const std::vector<Ptr<ClubCharacter>>& Characters() const { return _characters; }
    void SetActiveCharacters(bool isActive);
    Task<> FadeCharactersAsync(float alpha, float totalTime);
    void ApplyFormation(int index, float duration);

    // ---- views, shown through the caller's camera

    /// Hides the UI until the next tap. With a camera, the lanes and all effects are shown meanwhile.
    Task<> CheckClubAsync(Ptr<Transform> camera);
    /// Moves the camera down to the discs beside the lanes.
    Task<> DiscViewOpenAsync(Ptr<Transform> camera);
    Task<> DiscViewCloseAsync(Ptr<Transform> camera);
    /// Moves the camera vertically.
    Tween MoveCamera(Transform& camera, float height);
    /// The camera's height, or its target while it is moving.
    float GetCameraHeight(const Transform& camera) const;

    struct Visibility {
        bool Module, LiveView, StaticBackground;
    };
    /// Returns the previous state, so that it can be restored.
    Visibility SetActiveTemp(Visibility isActive);

    // ---- objects attached to the edges of the view

    void SetPositionScreenFrameParents();
    void UpdateScreenFramePosition(Vector3 moveDistance, float duration);
    void UpdateScreenFramePosition(const Camera& targetCamera, float duration);
    void ResetScreenFramePosition() { _screenFrame->SetPosition({}); }

    /// Covers the club with a still image, rendered by `targetCamera` or the main camera.
    void ActivateStaticBackground(Ptr<Camera> targetCamera = nullptr);
    void DeactivateStaticBackground();

    // ---- live preview: the club behind the lanes, with a note that moves down repeatedly

    /// Shows the preview in an image. It has the aspect ratio of the screen and fits into the image, or fills its
    /// height with `isPreLive`. `option` replaces the player's current options.
    Task<> StartCheckLiveAsync(Ptr<RawImage> targetImage, bool isPreLive,
                               std::shared_ptr<const Option> option = nullptr);
    /// Call after changing the current options.
    void UpdateCheckLiveOption();
    void EndCheckLive();

    /// Shows the default stage.
    Task<> InitializeAsync() override;
    void Awake() override;
    void Update() override;

    FIELDS(optional(_characters), optional(_configs), _formations, optional(_screenFramePositions), _previewCamera,
           _screenFrame, _staticBackgroundSprite, _liveViewObject, _leftDisc, _rightDisc, optional(_orderSettings))

  private:
    struct SpotConfig {
        int SpotId = 0;
        Ptr<SpriteRenderer> Renderer;
        std::shared_ptr<Sprite> DefaultSprite; ///< set for spots that show sprites
        Ptr<GameObject> DefaultObject;

        FIELDS(SpotId, optional(Renderer), DefaultSprite, optional(DefaultObject))
    };
    struct Formation {
        std::vector<Vector3> Positions; ///< by character

        FIELDS(Positions)
    };
    /// Renderers whose sorting order comes from the tables.
    struct OrderSetting {
        CommonValueType _type{};
        std::vector<Ptr<SpriteRenderer>> _renderers;
        void Apply() const;
        FIELDS(_type, optional(_renderers))
    };
    struct SetItem {
        int ItemId, EffectIndex;
        bool operator==(const SetItem&) const = default;
    };

    /// The loaded content for a spot.
    struct Delivery {
        int SpotId = 0;
        std::shared_ptr<ClubItem> Item; ///< null to clear the spot
        CancellationToken IsOutdated;   ///< cancelled when the spot will show something else
        std::shared_ptr<Texture> Picture;
        std::shared_ptr<const Template> Object;
    };

    /// Returns an empty one for a spot without a configuration.
    SpotConfig GetConfig(int spotId) const;
    Task<Delivery> LoadItemAsync(int spotId, std::shared_ptr<ClubItem> item);
    void Place(const Delivery& delivery, const ItemPredicate& effectPredicate);
    void Clear(int spotId);
    void ShowLiveView(bool isShown);

    std::vector<Ptr<ClubCharacter>> _characters;
    std::vector<SpotConfig> _configs;
    std::vector<Formation> _formations;
    std::vector<OrderSetting> _orderSettings;
    std::vector<Ptr<Transform>> _screenFramePositions; ///< clockwise, starting at the top
    Ptr<Camera> _previewCamera;                        ///< only renders the club
    Ptr<Transform> _screenFrame;
    Ptr<SpriteRenderer> _staticBackgroundSprite;
    Ptr<PreviewNoteManager> _previewNoteManager; ///< on the root of the preview; null when there is none

    Ptr<GameObject> _liveViewObject; ///< contains the discs, and the lanes after they were first shown
    Ptr<ClubCustomizeDisc> _leftDisc, _rightDisc;
    bool _isCheckView = false;
    // While screens change, each has a camera of its own.
    Ptr<Transform> _discViewCamera; ///< the one that looks at the discs; null when none does
    float _discViewDefaultCameraPosY = 0;
    Ptr<Transform> _movedCamera;
    Tween _cameraMove;
    float _cameraHeight = 0; ///< the target of the camera's movement

    int _playingEffectSpotId = 0; ///< 0 while `_restorePredicate` determines the effects
    ItemPredicate _restorePredicate;

    Zarodor::AutoCancellationTokenSource _setCanceller;
    // By spot:
    std::map<int, Zarodor::AutoCancellationTokenSource> _loads;
    std::map<int, Ptr<ClubItemObject>> _objects;
    std::map<int, SetItem> _setItems;
};

} // namespace Zav
