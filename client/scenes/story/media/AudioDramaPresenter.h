#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class AudioDramaListView;

/// Lists the audio dramas. The screen has no music, so that they can be heard.
class AudioDramaPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;
    Task<> FinishOpenAsync() override;
    Task<> CloseAsync() override;
    void SetSceneContentActive(bool active);

    MORE_FIELDS(StandardSceneBase, _listView, _frame, _ownedOnly)

  private:
    Ptr<AudioDramaListView> _listView;
    Ptr<GameObject> _frame, _ownedOnly;
};

} // namespace Zav
