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

/// The club room with its equipment and characters, rendered in the world by a screen's camera. There is at most one,
/// and it survives screen changes.
class ClubBackgroundModule : public Zarodor::Scene::ModuleBase {
  public:
    static constexpr int DjBoothId = 21;
    /// Everybody stands aside, and leaves the middle free.
    static constexpr int RaidFormationIndex = 2;

    static constexpr int StageId = 11, LeftDiscId = 22, RightDiscId = 23;
    static constexpr float AnimationDuration = 0.2f;
    static constexpr float DiscViewPosY = -3; ///< the camera's height while it looks at the discs

    using ItemPredicate = std::function<bool(const ClubItemObject&)>;

    /// Loads it on first use, and shows it.
    static Task<Ptr<ClubBackgroundModule>> GetInstanceAsync();

    /// Furnishes the room, all at once when everything is loaded. Without clothes its people are the player's main
    /// deck, without a club it is the player's, and without a predicate all effects are on.
    Task<> SetAsync(std::vector<int> clothIds, std::shared_ptr<const Club> club,
                    Card::SDPose pose = Card::SDPose::Normal, ItemPredicate effectPredicate = nullptr);

    // ---- equipment. A spot shows either a picture or an object; the DJ's booth may have both.

    /// The latest call for a spot wins, also against `Remove`.
    Task<> AddAsync(int spotId, std::shared_ptr<ClubItem> item, ItemPredicate effectPredicate = nullptr);
    /// The spot looks again as it does without an item.
    void Remove(int spotId);
    void Remove(const ItemPredicate& predicate, bool isDeleteDjBoothExpansionObject);
    void ToggleEffectAll(const ItemPredicate& predicate);
    /// Only this spot's effect plays, or its disc turns. It starts again when the item's effect is changed.
    void PlayEffectOneSpot(int spotId);
    std::vector<Ptr<ClubItemObject>> Objects() const;
    /// Of a spot that shows a picture.
    std::shared_ptr<Sprite> GetCurrentSprite(int spotId) const;

    // ---- people

    /// The DJ is the first.
    const std::vector<Ptr<ClubCharacter>>& Characters() const { return _characters; }
    void SetActiveCharacters(bool isActive);
    Task<> FadeCharactersAsync(float alpha, float totalTime);
    void ApplyFormation(int index, float duration);

    // ---- views, through the caller's camera

    /// Hides the interface until the next tap. With a camera, it also shows the lanes and all effects meanwhile.
    Task<> CheckClubAsync(Ptr<Transform> camera);
    /// Lowers the camera to the discs beside the lanes.
    Task<> DiscViewOpenAsync(Ptr<Transform> camera);
    Task<> DiscViewCloseAsync(Ptr<Transform> camera);
    /// Moves it up or down.
    Tween MoveCamera(Transform& camera, float height);
    /// Where it stands, or will stand when it is moving.
    float GetCameraHeight(const Transform& camera) const;

    struct Visibility {
        bool Module, LiveView, StaticBackground;
    };
    /// Returns the previous state, for restoring it.
    Visibility SetActiveTemp(Visibility isActive);

    // ---- what hangs on the edges of the view

    void SetPositionScreenFrameParents();
    void UpdateScreenFramePosition(Vector3 moveDistance, float duration);
    void UpdateScreenFramePosition(const Camera& targetCamera, float duration);
    void ResetScreenFramePosition() { _screenFrame->SetPosition({}); }

    /// Covers the room with a picture of it, as that camera or else the main one sees it now.
    void ActivateStaticBackground(Ptr<Camera> targetCamera = nullptr);
    void DeactivateStaticBackground();

    // ---- the preview of a live: the room behind lanes, down which a note falls again and again

    /// Shows it in an image, which it fits into with the shape of the screen. `isPreLive` fills its height instead.
    Task<> StartCheckLiveAsync(Ptr<RawImage> targetImage, bool isPreLive);
    /// After the current options have changed.
    void UpdateCheckLiveOption();
    void EndCheckLive();

    /// Puts up the stage that stands while the player has chosen none.
    Task<> InitializeAsync() override;
    void Awake() override;
    void Update() override;

    FIELDS(optional(_characters), optional(_configs), _formations, optional(_screenFramePositions), _previewCamera,
           _screenFrame, _staticBackgroundSprite, _liveViewObject, _leftDisc, _rightDisc, optional(_orderSettings))

  private:
    struct SpotConfig {
        int SpotId = 0;
        Ptr<SpriteRenderer> Renderer;
        std::shared_ptr<Sprite> DefaultSprite; ///< a spot that has one shows pictures
        Ptr<GameObject> DefaultObject;

        FIELDS(SpotId, optional(Renderer), DefaultSprite, optional(DefaultObject))
    };
    struct Formation {
        std::vector<Vector3> Positions; ///< by character

        FIELDS(Positions)
    };
    /// Renderers whose sorting order the server's tables decide.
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

    /// What was loaded for a spot.
    struct Delivery {
        int SpotId = 0;
        std::shared_ptr<ClubItem> Item; ///< null to clear the spot
        CancellationToken IsOutdated;   ///< once the spot is to show something else
        std::shared_ptr<Texture> Picture;
        std::shared_ptr<const Template> Object;
    };

    /// An empty one for a spot that has none.
    SpotConfig GetConfig(int spotId) const;
    Task<Delivery> LoadItemAsync(int spotId, std::shared_ptr<ClubItem> item);
    void Place(const Delivery& delivery, const ItemPredicate& effectPredicate);
    void Clear(int spotId);
    void ShowLiveView(bool isShown);

    std::vector<Ptr<ClubCharacter>> _characters;
    std::vector<SpotConfig> _configs;
    std::vector<Formation> _formations;
    std::vector<OrderSetting> _orderSettings;
    std::vector<Ptr<Transform>> _screenFramePositions; ///< from the top, clockwise
    Ptr<Camera> _previewCamera;                        ///< sees the room and nothing else
    Ptr<Transform> _screenFrame;
    Ptr<SpriteRenderer> _staticBackgroundSprite;
    Ptr<PreviewNoteManager> _previewNoteManager; ///< on the root of the preview, while there is one

    Ptr<GameObject> _liveViewObject; ///< the discs, and the lanes once they have been shown
    Ptr<ClubCustomizeDisc> _leftDisc, _rightDisc;
    bool _isCheckView = false, _isDiscView = false;
    float _discViewDefaultCameraPosY = 0;
    Tween _cameraMove;
    float _cameraHeight = 0; ///< at its end

    int _playingEffectSpotId = 0; ///< 0 while `_restorePredicate` decides
    int _playingEffectIndex = 0;
    ItemPredicate _restorePredicate;

    // By spot
    std::map<int, Zarodor::AutoCancellationTokenSource> _loads;
    std::map<int, Ptr<ClubItemObject>> _objects;
    std::map<int, SetItem> _setItems;
};

} // namespace Zav
