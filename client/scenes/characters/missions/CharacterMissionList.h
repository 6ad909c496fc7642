#pragma once
#include "client/scenes/characters/missions/CharacterMissionPopup.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"

namespace Zav {

class RewardIcon;
class UsingNumberGauge;

struct CharacterMissionListContext {
    std::function<void()> OnSceneMove; ///< called when the details of a mission open another screen
    std::function<void()> OnReceived;
};

/// A tap on the row opens the details of the mission, except while its reward can be collected.
class CharacterMissionCell : public SelectableListItemViewBase<CharacterMissionItem, CharacterMissionListContext> {
  public:
    void UpdateData(const CharacterMissionItem& item) override;

    void Awake() override;

    MORE_FIELDS(SelectableListItemViewBase, _rewardIcon, _description, _gauge, _receiveButton)

  private:
    Task<> ShowDetailAsync();
    Task<> ReceiveAsync();

    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _description;
    Ptr<UsingNumberGauge> _gauge;
    Ptr<Button> _receiveButton;

    CharacterMissionItem _item;
    bool _isReceiving = false;
};

class CharacterMissionListView : public SelectableVerticalGridListManager<CharacterMissionCell, CharacterMissionItem,
                                                                          CharacterMissionListContext> {};

} // namespace Zav
