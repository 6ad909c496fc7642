/*
 * Asks the player what to do when the connection of a room breaks during a live, and carries out
 * the answer. The holder's interruption event starts the question, which stands still in time
 * until it is answered. Retiring leaves the scene; going on rewinds the song and plays it alone.
 */
#include "client/live/multi/MultiPauseManager.h"

#include "client/app/popups/Popup.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/play/SoundManager.h"
#include "engine/core/Time.h"

namespace Zav {

using Text = DefinedGameTextType;

std::shared_ptr<MultiPauseManager> MultiPauseManager::Create(Ptr<MultiConnectionHolderModule> holder,
                                                             CancellationToken token) {
    const auto manager = std::make_shared<MultiPauseManager>();
    manager->_holder = holder;
    // The subscription belongs to the holder, so it takes a weak pointer: the manager may be gone,
    // or its token canceled, when the event arrives.
    holder->OnInterruptLive()
        .Subscribe([weak = std::weak_ptr(manager), token] {
            if (const auto self = weak.lock(); self && !token.IsCanceled())
                self->AskToContinueAsync().Forget();
        })
        .AddTo(*holder);
    return manager;
}

Task<> MultiPauseManager::AskToContinueAsync() {
    if (_isFinished || IsExit)
        co_return;
    Time::SetScale(0);
    if (SoundManager && !SoundManager->IsFinished())
        SoundManager->TogglePause();
    const bool continues = co_await Popup().AskToGoOnAsync(Text::NetworkDisconnected, Text::Retire, Text::RestartAlone);
    // Time has to run again for both answers, as the scale is global and would outlast this scene.
    Time::SetScale(1);
    if (!continues) {
        // Set before the waits below, so that another interruption during them returns at the
        // first check.
        IsExit = true;
        co_await RefreshStaminaAsync(); // before the first note, the room returns the price
        co_await _holder->BackSceneAsync();
    } else if (SoundManager && !SoundManager->IsFinished())
        SoundManager->RewindAsync().Forget();
}

} // namespace Zav
