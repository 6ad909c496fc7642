/*
 * Plays the carousel sounds, which keeps the sound player's header out of the carousel templates.
 */
#include "client/ui/controls/Carousel.h"

#include "client/app/sound/SoundPlayer.h"

namespace Zav::detail {

void PlayCarouselScrollSound() { SoundPlayer::SE().Play(OutgameSE::Scroll); }
void PlayCarouselClickSound() { SoundPlayer::SE().Play(OutgameSE::OK); }

} // namespace Zav::detail
