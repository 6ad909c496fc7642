#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class TutorialNavigator;

/// The player's progress in an audition, and a button to its results.
class GachaTopAuditionView : public Component {
  public:
    /// Hidden for other gachas.
    void Render(GachaDrawMaster::Row master, const GachaAuditionCount& count);
    Stream<GachaDrawMaster::Row> OnClickResult() const;
    /// Explains auditions the first time. `gachaMaster` may be null.
    static Task<> ShowDescriptionPopupAsync(GachaMaster::Row gachaMaster);
    void ShowTutorialNavigator();

    void Awake() override;
    void OnDestroy() override;

    FIELDS(_textLeftLimit, _objLeftLimit, _gachaResultButton)

  private:
    Ptr<Label> _textLeftLimit;
    Ptr<GameObject> _objLeftLimit;
    Ptr<Button> _gachaResultButton;
    GachaDrawMaster::Row _master;
    Ptr<TutorialNavigator> _navigator;
};

} // namespace Zav
