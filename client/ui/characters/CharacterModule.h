#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "framework/scene/IRestorableModule.h"

namespace Zav {

class HoldButton;

ENUM(Live2DUIPosition, Center, Left, Right, MiddleLeft, MiddleRight)

/// The animated character beside the content of a screen, with a speech bubble. Its model is kept between screens. The
/// newest requests to show and to speak win; superseded ones end without an exception.
class CharacterModule final : public FadeModuleBase, public Zarodor::Scene::IRestorableModule {
  public:
    /// Marker base for screens on which lines have no speech bubble, unless `TalkAsync` requests one.
    struct HideMessageWindowAttribute {};
    /// Marker base for screens on which the character does not react to touches.
    struct ProhibitButtonAttribute {};

    /// A character in a costume; cloth 0 is the casual outfit.
    struct Appearance {
        RowOf<CharacterMaster> Character;
        int ClothId = 0;

        bool operator==(const Appearance& other) const;
    };
    using Category = std::optional<Live2DUIChatCategory>;

    /// Moves the current character. If there is none, or only one of the café's staff, it shows a favourite.
    Task<> ShowRandomAsync(Live2DUIPosition position);
    /// Shows a favourite card of this character, or of any character for 0.
    Task<> ShowAsync(int characterId, Category chatCategory, Live2DUIPosition position);
    Task<> ShowAsync(FavoriteCardHelper::Candidate data, Category chatCategory, Live2DUIPosition position);
    /// If the character is already visible, it only moves and does not speak.
    Task<> ShowAsync(Appearance loadingCharacter, Category chatCategory, Live2DUIPosition position);
    /// Shows a character who greets the player and does not react to touches. Returns the running task of the greeting.
    Task<Task<>> ShowLoginBonusAsync();
    Task<> MoveAsync(Live2DUIPosition position, CancellationToken cancellationToken = {});
    /// Without a token it also cancels the running show and line.
    Task<> HideAsync(CancellationToken cancellationToken = {});

    /// While a line is being typed, this only completes its text, unless `forcePlayNext` is set.
    Task<> TalkAsync(Live2DUIChatCategory chatCategory, bool forcePlayNext = false,
                     std::optional<bool> showWindow = {});
    Task<> HideMessageWindowAsync(CancellationToken cancellationToken = {});
    bool IsMessagePlaying() const { return _messageTween.IsPlaying(); }

    /// Applies until the next show.
    void SetSortOrder(int sortOrder) { _canvas->SetSortingOrder(sortOrder); }
    const Ptr<CanvasGroup>& MessageCanvasGroup() const { return _messageCanvasGroup; }
    const std::optional<Appearance>& LoadedCharacter() const { return _loadedCharacter; }
    /// The most recently requested character.
    const std::optional<Appearance>& LoadingCharacter() const { return _loadingCharacter; }

    // For the costume screen, which calls `SwipeMove` and `PinchScaleCharacter` once per frame:
    /// Adjusts the model to portrait orientation, or restores it. Call it after every rotation.
    void RescaleCharacterSize();
    void SwipeMove();
    void PinchScaleCharacter();
    void ResetCamera();

    std::function<void()> SaveState() override;

    Vector3 MessageWindowMaxSize{0.67f, 0.67f, 0.67f};

    FIELDS(_characterPanel, _talkFramePanel, _character, _characterName, _message, _messageCanvasGroup, own(_canvas),
           MessageWindowMaxSize, optional(_messageTail), _windowBesideFace, _windowOverChest)

  private:
    static Appearance ToLoadingCharacter(const FavoriteCardHelper::Candidate& data);
    static float GetPositionValue(Live2DUIPosition position);

    Task<> CreateAsync(Appearance appearance, CancellationToken cancellationToken);
    void ConnectModel();
    void OnHold();
    bool IsModelPressed() const;

    Transform& MessageWindow() const { return *_message->transform().Parent(); }
    Tween& ScaleMessageWindow(Vector3 scale);
    void PlaceMessageWindow(Vector2 position);

    Ptr<RectTransform> _characterPanel, _talkFramePanel;
    Ptr<Live2DCharacter> _character;
    Ptr<Label> _characterName, _message;
    Ptr<CanvasGroup> _messageCanvasGroup;
    Ptr<Canvas> _canvas;
    Ptr<GameObject> _messageTail;
    /// The position beside the face is only free when the character is in the centre; otherwise the bubble covers the
    /// chest.
    Vector2 _windowBesideFace, _windowOverChest;

    std::optional<Appearance> _loadedCharacter, _loadingCharacter;
    bool _isDismissed = false; ///< whether the latest request was to hide
    Live2DUIPosition _position = Live2DUIPosition::Center;
    Tween _messageTween, _windowTween, _moveTween;
    int _messageLength = 0;
    bool _isWindowOpen = false;
    Zarodor::AutoCancellationTokenSource _showCanceller{*this}, _talkCanceller{*this};

    Ptr<HoldButton> _holdButton;
    Ptr<Camera> _live2DCamera;
    float _cameraInitPosY = 0, _defaultOrthographicSize = 0;
    float _characterSwipeMovePreviousPosY = 0;
    std::optional<Vector2> _positionInLandscape;       ///< set while the model is scaled for portrait orientation
    float _swipeUnderHeight = 0, _swipeOverHeight = 0; ///< the camera's upper and lower bound
};

} // namespace Zav
