#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/story/AdvPlayer.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Asks whether to read an episode, with or without voices, and shows how much would be downloaded.
class ReadEpisodeConfirmPopup final : public ZavPopupContentBase {
  public:
    using Resources = std::shared_ptr<AdvPlayer::EpisodeResourceManager>;
    enum class PlayType { Cancel, WithoutVoice, WithVoice };
    struct Answer {
        PlayType Type;
        bool IsContinuouslyPlay;
    };

    /// Completes when the popup has closed. If a size could not be calculated, its files remain unset.
    Task<Answer> ShowAsync(std::string episodeTitle, bool canContinuouslyPlay, Resources singlePlayRes,
                           Resources continuouslyPlayRes);
    Task<> UpdateDownloadSizeAsync(Resources resourceManager);

    MORE_FIELDS(ZavPopupContentBase, _text, _continuouslyPlay, _downloadSize)

  private:
    Ptr<Label> _text;
    Ptr<Toggle> _continuouslyPlay;
    Ptr<Label> _downloadSize;
    bool _isContinuouslyPlay = false;
};

} // namespace Zav
