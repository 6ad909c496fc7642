#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/draw/Texture.h"
#include "engine/sound/CueSheet.h"
#include "shared/player/Card.h"

namespace Zav {

class PremiumCard;

/// A card announced on home, fully trained, with everything that the announcement shows. Create it by
/// `std::make_shared`.
class NewMemberAnimationModel : public Retained {
  public:
    explicit NewMemberAnimationModel(int cardId) : _card(Shared::Card::CreatePerfectCard(cardId)) {}

    const std::shared_ptr<Shared::Card>& Card() const { return _card; }
    bool HasPremiumCard() const { return _card->IllustType == CardIllustType::MaxLimitBreak; }
    bool HasVoice() const;
    std::string AcbName() const { return Format("voice/ondemand/gacha/gacha_{0:D9}", _card->Id); }
    std::string VoiceDownloadPath() const;
    /// The card's voice; null when the file is missing.
    std::shared_ptr<const CueSheet> Acb() const;

    /// Returns the files to download, except the voice.
    std::vector<std::string> GetDownloadPaths() const;

    /// Loads the textures. Returns the premium card, if there is one. It is hidden, and destroyed together with
    /// `context`.
    Task<Ptr<PremiumCard>> LoadAsync(Ptr<Component> context);
    /// The illustration.
    const std::shared_ptr<Texture>& CardLimitBreakTexture() const { return _cardLimitBreakTexture; }
    /// The rendered premium card, or null.
    const std::shared_ptr<Texture>& CardMaxLimitBreakTexture() const { return _cardMaxLimitBreakTexture; }

  private:
    std::shared_ptr<Shared::Card> _card;
    std::shared_ptr<Texture> _cardLimitBreakTexture, _cardMaxLimitBreakTexture;
};

} // namespace Zav
