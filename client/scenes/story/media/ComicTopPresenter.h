#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class ComicListView;

/// The grid of comics, newest first. Load it without an initializer.
class ComicTopPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;

    MORE_FIELDS(StandardSceneBase, _thumbnailListView)

  private:
    Ptr<ComicListView> _thumbnailListView;
};

/// A screen with the comics' header only. No other screen leads to it.
class ComicViewPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override;
};

} // namespace Zav
