#pragma once
#include "client/app/sound/CharacterVoicePlayer.h"
#include "engine/draw/Texture.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/SlotMasters.h"
#include "shared/player/Card.h"

namespace Zav {

/// A prize of the slot machine: its symbol on the reels, and what the effects of a spin show and say about it.
class SlotRewardData : public Retained {
  public:
    explicit SlotRewardData(SlotRewardMaster::Row master);
    ~SlotRewardData() override;

    const SlotRewardMaster::Row Master;
    std::shared_ptr<Shared::Card> Card; ///< null for a prize without a card
    StampMaster::Row Stamp;             ///< likewise

    std::shared_ptr<Texture> IconTexture; ///< the symbol
    std::shared_ptr<Texture> CardTexture, CardTransparentTexture, StampTexture;
    std::shared_ptr<CharacterVoicePlayer> VoicePlayer;
    std::shared_ptr<const CueSheet> FlavorTextAcb;

    /// Loads the symbol.
    Task<> LoadSymbolAsync();
    /// Loads everything else, once; later calls wait for the first. What cannot be loaded stays empty, and is tried
    /// again by the next call.
    Task<> LoadAsync();

    bool HasSameSymbol(const SlotRewardData& other) const;

  private:
    enum class State : uint8_t { Empty, Loading, Loaded };

    std::string FlavorTextSheet() const;
    Task<std::shared_ptr<const CueSheet>> LoadFlavorTextAsync();

    State _state = State::Empty;
};

} // namespace Zav
