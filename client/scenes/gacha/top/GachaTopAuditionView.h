#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class TutorialNavigator;

/// How far the player is in an audition, and the way to its results.
class GachaTopAuditionView : public Component {
  public:
    /// Hides itself for other gachas.
    void Render(GachaDrawMaster::Row master, const GachaAuditionCount& count);
    Stream<GachaDrawMaster::Row> OnClickResult() const;
    /// Explains auditions once. The gacha may be null.
    static Task<> ShowDescriptionPopupAsync(GachaMaster::Row gachaMaster);
    void ShowTutorialNavigator();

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
