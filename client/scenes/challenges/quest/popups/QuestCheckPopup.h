#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/map/QuestMapModel.h"
#include "engine/ui/RawImage.h"

namespace Shared {
struct OptionPresetMaster;
}

namespace Zav {

class CardIcon;
class ClubBackgroundModule;
class ClubItemListPopUpItemCell;
class QuestMusicView;
class Tab;

/// Everything that a block of a tour determines: the song, the club, the members and the play options.
class QuestCheckPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed.
    Task<> ShowAsync(QuestBlockData quest);

    MORE_FIELDS(ZavPopupContentBase, _tab, _tabContents, _musicView, _clubImage, _musicInfoButton, _itemBase,
                _itemEmptyMessage, _cardIcons, _optionTitle, _optionDescription, _optionCategoryBase, _optionItemBase)

  private:
    using Cards = std::vector<std::shared_ptr<Card>>;

    void ShowTabs(const QuestBlockMaster& block);
    void ShowUnit(const Cards& cards);
    void ShowOptions(const OptionPresetMaster* preset);
    Task<> ShowClubAsync(Ptr<ClubBackgroundModule> club, std::vector<int> clothIds, std::shared_ptr<const Club> items,
                         std::string options);

    Ptr<Tab> _tab;
    std::vector<Ptr<GameObject>> _tabContents;
    Ptr<QuestMusicView> _musicView;
    Ptr<RawImage> _clubImage;
    Ptr<Button> _musicInfoButton;
    Ptr<ClubItemListPopUpItemCell> _itemBase;
    Ptr<GameObject> _itemEmptyMessage;
    std::vector<Ptr<CardIcon>> _cardIcons;
    Ptr<Label> _optionTitle, _optionDescription;
    Ptr<GameObject> _optionCategoryBase, _optionItemBase; ///< their first labels show the names
};

} // namespace Zav
