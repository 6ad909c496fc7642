/*
 * Holds the data, the cell and the list of a gacha's odds. A caller builds one GachaMemberData per
 * row and passes them to DisplayList, which hands them to the grid list. The list's cells then
 * show them through UpdateData. Row data has no setters, so a changed rate needs a new row.
 */
#pragma once
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/LoopText.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"

namespace Shared {
// Declarations are enough here, because the rows only refer to these types. The source file
// includes their definitions.
struct AttributeMaster;
struct CardMaster;
} // namespace Shared

namespace Zav {

/// A row in a gacha's odds: a card or another reward, with its rate.
class GachaMemberData {
  public:
    GachaMemberData(const CardMaster& card, std::string rate);
    // For rewards without a card row. The attribute may be null, and the card id stays 0.
    GachaMemberData(std::string name, std::string cardTitle, std::string rate, std::string rarityName,
                    RowOf<AttributeMaster> attribute);

    const std::string& Name() const { return _name; }
    const std::string& CardTitle() const { return _cardTitle; } ///< may be empty
    const std::string& Rate() const { return _rate; }
    const std::string& RarityName() const { return _rarityName; }
    const RowOf<AttributeMaster>& CardAttribute() const { return _cardAttribute; } ///< null for other rewards
    int CardId() const { return _cardId; }                                         ///< 0 for other rewards

  private:
    std::string _name, _cardTitle, _rate, _rarityName;
    RowOf<AttributeMaster> _cardAttribute;
    int _cardId = 0;
};

// Empty, because the cells need nothing beyond their row, but the list templates take a context
// type.
struct GachaMemberContext {};

class GachaMemberCell : public Zarodor::List::ListItemViewBase<GachaMemberData, GachaMemberContext> {
  public:
    void UpdateData(const GachaMemberData& data) override;

    FIELDS(_attributeIcon, _title, _name, _rarity, _rate)

  private:
    Ptr<AttributeIcon> _attributeIcon;
    Ptr<LoopText> _title;
    Ptr<Label> _name, _rarity, _rate;
    Zarodor::AutoCancellationTokenSource _titleLoopTextCanceller{*this};
};

class GachaMemberListManager
    : public Zarodor::List::VerticalGridListManager<GachaMemberCell, GachaMemberData, GachaMemberContext> {
  public:
    // Takes the rows by value, so a caller that no longer needs them can move them in.
    void DisplayList(std::vector<GachaMemberData> datas) { SetList(std::move(datas)); }
};

} // namespace Zav
