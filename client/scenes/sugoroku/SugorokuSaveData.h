#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// How the player plays a card.
ENUM(SugorokuActionCardSelectType, DoubleTap, Flick)
/// Whether stories are told on the board.
ENUM(SugorokuADVSkipType, None, Skip)

/// The settings of the board game, and what it remembers on this device.
class SugorokuSaveData : public Zarodor::SaveData::SaveData<SugorokuSaveData> {
  public:
    /// One half of the deck that the player chose last for a map, by slot.
    struct DeckSaveData {
        int MapId = 0;
        std::vector<int> CardIds;

        FIELDS(MapId, CardIds)
    };

    SugorokuActionCardSelectType ActionCardSelectType = SugorokuActionCardSelectType::DoubleTap;
    SugorokuADVSkipType ADVSkipType = SugorokuADVSkipType::None;
    bool DisplayModifyMemberConfirmSkip = false;
    bool DisplayChangeHandConfirmSkip = false;
    bool DisplayUseItemConfirmSkip = false; ///< for the other items
    int CurrentMapShrinkLevel = 0;

    // These save the record.

    const std::vector<DeckSaveData>& MainDeckByMap() const { return _mainDeckByMap; }
    const std::vector<DeckSaveData>& SupportDeckByMap() const { return _supportDeckByMap; }
    void SetMainDeckByMap(int mapId, std::vector<int> cardIds);
    void SetSupportDeckByMap(int mapId, std::vector<int> cardIds);
    /// Forgets the decks for all other maps.
    void RemoveInvalidTermDeckData(std::span<const int> mapIds);

    void SetPlayedMovie(int mapId);
    bool IsPlayedMovie(int mapId) const;

    /// By main slot.
    const std::array<bool, 4>& GetIsOpenBalloons() const { return _isOpenBalloons; }
    void SaveIsOpenBalloon(int index, bool isOpen);

    FIELDS(ActionCardSelectType, ADVSkipType, _playedMovieMapIds, _isOpenBalloons, DisplayModifyMemberConfirmSkip,
           DisplayChangeHandConfirmSkip, DisplayUseItemConfirmSkip, _mainDeckByMap, _supportDeckByMap,
           CurrentMapShrinkLevel)

  private:
    std::vector<int> _playedMovieMapIds;
    std::array<bool, 4> _isOpenBalloons{true, true, true, true};
    std::vector<DeckSaveData> _mainDeckByMap, _supportDeckByMap;
};

} // namespace Zav
