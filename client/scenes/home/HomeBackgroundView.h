#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/saves/HomeBackgroundSaveData.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/NavigationCardMasters.h"

namespace Zav {

class CharacterModule;
class PremiumCard;

/// The background of home: a favourite card's illustration, or its character in front of a background. A swipe steps
/// through the favourites. A navigation card also speaks, when tapped and on its own.
class HomeBackgroundView : public Component, public PressHandler {
  public:
    using Mode = HomeBackgroundMode;

    static constexpr int UpdateIntervalMilliseconds = 300;
    /// The time until the next line, by the number of lines said.
    static constexpr std::array IntervalSeconds{1, 30, 30};

    Task<> InitializeAsync(Ptr<CharacterModule> characterModule);
    /// Shows the current card in the current mode; the first show is silent. A failed load is logged.
    Task<> ShowAsync(bool isFirst);
    /// Lets the character greet the player.
    void OnHomeFinishOpen();

    /// Contains no card if the player has none.
    FavoriteCardHelper::Candidate CurrentCard() const;

    Stream<> OnPushHideUIButton() const { return _hideUIButton->OnClick(); }
    /// Hides everything in front of the background until the next tap.
    Task<> HideUiAsync();

    void OnPointerUp(const PointerEvent& event) override;
    void OnDestroy() override { ReleaseVoice(); }

    FIELDS(_cardImageBack, _cardImageFront, _live2dBackground, _cardFrameImage, link(_toggleButton),
           link(_hideUIButton), own(_myCanvasGroup), link(_uiCanvasGroup))

  private:
    using Line = NavigationCardVoiceMaster::Row;

    void ToggleMode();
    void ListenToSwipesOfCharacter();
    Task<> GreetAsync();
    Task<> ShowCardAsync(std::shared_ptr<Shared::Card> card);
    Task<std::shared_ptr<Texture>> LoadPremiumCardAsync(std::shared_ptr<Shared::Card> card);
    void SetPremiumCard(Ptr<PremiumCard> premiumCard);
    Task<> ShowLive2DAsync(bool isFirst);
    /// Keeps the current image if the path is empty or has no file.
    Task<> ShowLive2DBackgroundAsync(std::string path);
    Task<> FadeAsync(Ptr<RawImage> image, float targetAlpha);

    /// The current card if it is a navigation card in its top illustration, else null.
    std::shared_ptr<Shared::Card> GetSpeakingCard() const;
    Task<> LoadVoiceAsync(std::shared_ptr<Shared::Card> card);
    void ReleaseVoice();
    Task<> StartIntervalTimer();
    void ResetIntervalTime(bool isResetCount);
    Task<> UpdateIntervalAsync();
    Line TakeIdleLine(const Shared::Card& card);
    /// Cancellation ends the wait without an exception.
    Task<> PlayNavigationVoiceAsync(Line master, CancellationToken cancellationToken);

    Ptr<RawImage> _cardImageBack, _cardImageFront; ///< the back one keeps the previous image during a cross-fade
    Ptr<RawImage> _live2dBackground, _cardFrameImage;
    Ptr<Button> _toggleButton; ///< disabled while a card is being shown; touches are then ignored
    Ptr<Button> _hideUIButton;
    Ptr<CanvasGroup> _myCanvasGroup, _uiCanvasGroup;

    Mode _mode = Mode::Live2D;
    std::vector<FavoriteCardHelper::Candidate> _cards;
    int _cardIndex = 0;
    Ptr<PremiumCard> _premiumCard;
    Ptr<CharacterModule> _live2d;
    Task<bool> _appearance = Done(true); ///< of the first character, while home already opens

    std::unique_ptr<Zarodor::Sound::VoicePlayer> _voicePlayer;
    double _navigationIntervalTime = 0; ///< on the clock `Time::RealNow`
    std::set<int> _playedIdleVoiceIds;
    int _intervalCount = 0;
    bool _isPlayingTimeSignalVoice = false;
    Zarodor::AutoCancellationTokenSource _voiceCanceller{*this}, _greetingCanceller{*this};
};

} // namespace Zav
