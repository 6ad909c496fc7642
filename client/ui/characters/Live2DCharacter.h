#pragma once
#include "client/ui/characters/Live2DCharacterChatSaveData.h"
#include "client/ui/characters/Live2DCharacterManager.h"

namespace Shared {
struct CardMaster;
}

namespace Zav {

using Zarodor::Addons::Live2D::Live2DCharacterController;
using Zarodor::Addons::Live2D::Live2DCharacterManager;

/// An animated character on a screen, who speaks short lines from the chat table.
class Live2DCharacter final : public Component {
  public:
    struct Speech {
        RowOf<Live2DUIChatMaster> Line; ///< null if there was no line
        engine::Playback Playback;
    };

    /// The casual outfit for a `clothId` below 1, otherwise the costume of that card.
    static std::string ModelName(int characterId, int clothId);

    /// Returns the existing model, whichever character it shows; otherwise creates a hidden one. Null when there is no
    /// such model, or when the request was cancelled or superseded.
    Task<Ptr<Live2DCharacterController>> CreateAsync(RowOf<CharacterMaster> character, int clothId,
                                                     CancellationToken cancellationToken = {});
    /// Creates the model if necessary. Completes when its fade-in has started.
    Task<> ShowAsync(RowOf<CharacterMaster> character, int clothId, float fadeTime,
                     CancellationToken cancellationToken = {});
    Task<> ShowAsync(const CardMaster& card, float fadeTime, CancellationToken cancellationToken = {});
    /// `Controller` stays set until the model is destroyed, and permanently if the removal is cancelled or superseded.
    Task<> RemoveAsync(float fadeTime, CancellationToken cancellationToken = {});

    /// Plays the motion and the voice of a line. Prefers lines that expire soon and were not heard today.
    Speech Talk(Live2DUIChatCategory category);

    const Ptr<Live2DCharacterController>& Controller() const { return _controller; }
    bool IsLoaded() const { return bool(_controller); }

    FIELDS(own(_characterManager))

  private:
    RowOf<Live2DUIChatMaster> ChooseLine(Live2DUIChatCategory category) const;

    Ptr<Live2DCharacterManager> _characterManager;

    Ptr<Live2DCharacterController> _controller;
    int _characterId = 0, _clothId = 0; ///< of the model
    RowOf<Live2DUIChatMaster> _latestChat;
    Live2DCharacterChatSaveData _chatSaveData;
    CancellationSource _creation;
};

} // namespace Zav
