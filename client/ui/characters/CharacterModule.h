#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

namespace Zav {

class HoldButton;

ENUM(Live2DUIPosition, Center, Left, Right, MiddleLeft, MiddleRight)

/// The animated character beside the content of a screen, with a speech bubble. It keeps its model from screen to
/// screen. The newest show and the newest line win; a superseded one ends quietly.
class CharacterModule final : public FadeModuleBase {
  public:
    /// A screen derives from this when lines show no speech bubble unless `TalkAsync` asks for one.
    struct HideMessageWindowAttribute {};
    /// A screen derives from this when taps and holds on the character do nothing.
    struct ProhibitButtonAttribute {};

    /// A character in a costume; cloth 0 is the street clothes.
    struct Appearance {
        RowOf<CharacterMaster> Character;
        int ClothId = 0;

        bool operator==(const Appearance& other) const;
    };
    using Category = std::optional<Live2DUIChatCategory>;

    /// Moves the character who is there, or brings in a favourite. `reloadSpecialCharacter` replaces the café's people.
    Task<> ShowRandomAsync(Live2DUIPosition position, bool reloadSpecialCharacter = false);
    /// A favourite card of this character, or of any character for 0.
    Task<> ShowAsync(int characterId, Category chatCategory, Live2DUIPosition position);
    Task<> ShowAsync(FavoriteCardHelper::Candidate data, Category chatCategory, Live2DUIPosition position);
    /// A character who is already there only moves, and says nothing.
    Task<> ShowAsync(Appearance loadingCharacter, Category chatCategory, Live2DUIPosition position);
    /// Brings in a character who greets the player and takes no taps. The result is the running task of the greeting.
    Task<Task<>> ShowLoginBonusAsync();
    Task<> MoveAsync(Live2DUIPosition position, CancellationToken cancellationToken = {});
    /// Without a token it also ends the running show and line.
    Task<> HideAsync(CancellationToken cancellationToken = {});

    /// While a line is being typed, this only completes it, unless `forcePlayNext` is set.
    Task<> TalkAsync(Live2DUIChatCategory chatCategory, bool forcePlayNext = false,
                     std::optional<bool> showWindow = {});
    Task<> HideMessageWindowAsync(CancellationToken cancellationToken = {});
    bool IsMessagePlaying() const { return _messageTween.IsPlaying(); }

    /// Until the next show.
    void SetSortOrder(int sortOrder) { _canvas->SetSortingOrder(sortOrder); }
    const Ptr<CanvasGroup>& MessageCanvasGroup() const { return _messageCanvasGroup; }
    const std::optional<Appearance>& LoadedCharacter() const { return _loadedCharacter; }
    /// The latest request.
    const std::optional<Appearance>& LoadingCharacter() const { return _loadingCharacter; }

    // The camera of the costume screen, which calls `SwipeMove` and `PinchScaleCharacter` once a frame.
    /// Fits the model to an upright screen, or undoes that. Call it after every turn.
    void RescaleCharacterSize();
    void SwipeMove();
    void PinchScaleCharacter();
    void ResetCamera();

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

    Ptr<RectTransform> _characterPanel, _talkFramePanel;
    Ptr<Live2DCharacter> _character;
    Ptr<Label> _characterName, _message;
    Ptr<CanvasGroup> _messageCanvasGroup;
    Ptr<Canvas> _canvas;
    Ptr<GameObject> _messageTail;
    /// Only in the centre is there room beside the face; elsewhere the screen's content or its edge is there.
    Vector2 _windowBesideFace, _windowOverChest;

    std::optional<Appearance> _loadedCharacter, _loadingCharacter;
    bool _isDismissed = false; ///< the latest request was to hide
    Tween _messageTween, _windowTween, _moveTween;
    int _messageLength = 0;
    Zarodor::AutoCancellationTokenSource _showCanceller{*this}, _talkCanceller{*this};

    Ptr<HoldButton> _holdButton;
    Ptr<Camera> _live2DCamera;
    float _cameraInitPosY = 0, _defaultOrthographicSize = 0;
    float _characterSwipeMovePreviousPosY = 0;
    std::optional<Vector2> _positionInLandscape;       ///< while the model is scaled for an upright screen
    float _swipeUnderHeight = 0, _swipeOverHeight = 0; ///< the camera's upper and lower bound
};

} // namespace Zav
