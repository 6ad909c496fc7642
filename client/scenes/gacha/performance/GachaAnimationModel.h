#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "engine/draw/Texture.h"
#include "engine/sound/CueSheet.h"
#include "shared/player/Card.h"

namespace Zav {

/// Special rarity ids. Normal cards have 1 to 4.
struct GachaAnimationConstValues {
    static constexpr int CpRarityId = 5;
    static constexpr int NavigationRarityId = 6;
    static constexpr int AnniversaryRarityId = 7;
};

/// The colours of a character's anniversary card. A missing or invalid code yields white.
struct GachaAnimationCharacterColorData {
    std::string mainColorCode, charaColorCode, charaBlackColorCode, charaWhiteColorCode, flareColorCode,
        particleColorCode;

    // Parsed on first use.
    Color MainColor() const { return Parsed(_mainColor, mainColorCode); }
    Color CharaColor() const { return Parsed(_charaColor, charaColorCode); }
    Color CharaBlackColor() const { return Parsed(_charaBlackColor, charaBlackColorCode); }
    Color CharaWhiteColor() const { return Parsed(_charaWhiteColor, charaWhiteColorCode); }
    Color FlareColor() const { return Parsed(_flareColor, flareColorCode); }
    Color ParticleColor() const { return Parsed(_particleColor, particleColorCode); }

    FIELDS(mainColorCode, charaColorCode, charaBlackColorCode, charaWhiteColorCode, flareColorCode, particleColorCode)

  private:
    static Color Parsed(std::optional<Color>& cache, const std::string& code);

    mutable std::optional<Color> _mainColor, _charaColor, _charaBlackColor, _charaWhiteColor, _flareColor,
        _particleColor;
};

/// A drawn card with everything that its animations show. Create it by `std::make_shared`.
class GachaAnimationModel : public Retained {
  public:
    GachaAnimationModel(int cardId, bool isNew, bool isPickup);

    /// Only the id is set.
    const std::shared_ptr<Shared::Card>& Card() const { return _card; }
    int RarityId() const { return _rarityId; }
    /// The number of times that the animation will still increase the displayed rarity.
    int RankUpCount = 0;
    bool IsNew() const { return _isNew; }
    bool UpdateNewFlag(bool isNew) { return _isNew = isNew; }
    bool IsPickup() const { return _isPickup; }
    /// In capitals, with a line for each part of the name.
    const std::string& CharacterName() const { return _characterName; }

    // `LoadAsync` sets these if the card's rarity needs them. Null when the file is missing.

    /// The illustration shown in the reveal.
    const std::shared_ptr<Texture>& CharaTexture() const { return _charaTexture; }
    const std::shared_ptr<Texture>& CharaSilhouette() const { return _charaSilhouette; }
    const std::shared_ptr<Texture>& AnnivCharaTexture0() const { return _annivCharaTexture0; }
    const std::shared_ptr<Texture>& AnnivCharaTexture1() const { return _annivCharaTexture1; }
    /// The character without background.
    const std::shared_ptr<Texture>& CharaTransparent() const { return _charaTransparent; }
    /// The card's voice.
    const std::shared_ptr<const CueSheet>& Acb() const { return _acb; }
    const std::shared_ptr<GachaAnimationCharacterColorData>& AnniversaryColorData() const {
        return _anniversaryColorData;
    }

    // For previews.
    void SetAnniversaryColorData(std::shared_ptr<GachaAnimationCharacterColorData> value) {
        _anniversaryColorData = std::move(value);
    }
    void SetAnnivCharaTexture0(std::shared_ptr<Texture> value) { _annivCharaTexture0 = std::move(value); }
    void SetAnnivCharaTexture1(std::shared_ptr<Texture> value) { _annivCharaTexture1 = std::move(value); }

    std::string AcbName() const;
    std::string CharaSilhouettePath() const;
    std::string AnnivCharaPath(int index) const;
    std::string AnnivColorPath() const;

    /// The files that `LoadAsync` reads, by their names in the resource list. The list of asset bundles must be loaded.
    std::vector<std::string> GetDownloadPaths() const;
    /// Loads the files, which must have been downloaded.
    Task<> LoadAsync();

  private:
    int BaseCharacterId() const;

    std::shared_ptr<Shared::Card> _card;
    int _rarityId;
    bool _isNew, _isPickup;
    std::string _characterName;
    std::shared_ptr<Texture> _charaTexture, _charaSilhouette, _annivCharaTexture0, _annivCharaTexture1,
        _charaTransparent;
    std::shared_ptr<const CueSheet> _acb;
    std::shared_ptr<GachaAnimationCharacterColorData> _anniversaryColorData;
};

} // namespace Zav
