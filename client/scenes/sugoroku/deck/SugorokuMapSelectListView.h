#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/SugorokuPlay.h"
#include "shared/masters/SugorokuMasters.h"

namespace Zav {

struct SugorokuMapSelectListContext {
    std::vector<int> PlayingMapIds; ///< the maps on which a run waits
};

/// A map: whether it is a lap or has a goal, until when it is open, and who cannot take part.
class SugorokuMapSelectListCell
    : public Zarodor::List::ListItemViewBase<SugorokuMapMaster::Row, SugorokuMapSelectListContext> {
  public:
    static constexpr int MaxCharacterIconNumber = 4;

    void UpdateData(const SugorokuMapMaster::Row& mapMaster) override;
    const Event<>& OnSelected() const { return _entryButton->OnClick(); }
    void Awake() override;

    FIELDS(_mapImage, _lapsIcon, _strategyIcon, _playingIcon, _mapName, _mapDescription, _mapPeriodText, _entryButton,
           _admissionIconRoot, _infoButton, copied(_characterIconPrefab))

  private:
    void ShowExcluded(const std::vector<int>& characterIds);

    Ptr<RawImage> _mapImage;
    Ptr<GameObject> _lapsIcon, _strategyIcon, _playingIcon;
    Ptr<Label> _mapName, _mapDescription, _mapPeriodText;
    Ptr<Button> _entryButton;
    Ptr<GameObject> _admissionIconRoot; ///< contains the following
    Ptr<Button> _infoButton;            ///< in place of more than four icons
    Ptr<RawImage> _characterIconPrefab;

    std::vector<int> _excludedIds;
    std::vector<Ptr<RawImage>> _characterIcons;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

class SugorokuMapSelectListView
    : public SelectableVerticalGridListManager<SugorokuMapSelectListCell, SugorokuMapMaster::Row,
                                               SugorokuMapSelectListContext> {
  public:
    const Stream<SugorokuMapMaster::Row>& OnClickEntryButton() const { return OnSelected(); }
};

/// A character who cannot take part on a map.
class SugorokuConstrainedCharacterIcon : public Component {
  public:
    Task<> SetDataAsync(int characterId);

    FIELDS(_icon, _characterNameText)

  private:
    Ptr<RawImage> _icon;
    Ptr<Label> _characterNameText;
};

/// Lists the characters who cannot take part on a map.
class SugorokuConstrainedCharacterConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(std::vector<int> characterIds);

    MORE_FIELDS(ZavPopupContentBase, _descriptionText, copied(_iconPrefab))

  private:
    Ptr<Label> _descriptionText;
    Ptr<SugorokuConstrainedCharacterIcon> _iconPrefab;
};

} // namespace Zav
