#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "engine/draw/Texture.h"

namespace Zav {

class StaffCreditScroller;
class StaffCreditView;

/// The credits of one season. They scroll automatically, and start images and music at certain lines.
class StaffCreditPresenter : public FadeModuleBase {
  public:
    MODULES(FadeModuleBase, _backButtonModule)

    using FadeModuleBase::InitializeAsync;
    /// With `backTitle` the back button returns to the title.
    Task<> InitializeAsync(int seasonId, bool backTitle = false);
    Task<> CloseAsync() override;

    FIELDS(_scroller, _creditView)

  private:
    struct Picture {
        std::shared_ptr<Texture> texture;
        Vector2 offset;
    };

    Task<> LoadPictureAsync(int line, std::string path, Vector2 offset);
    void ReachLine(int line);

    Ptr<BackButtonModule> _backButtonModule;
    Ptr<StaffCreditScroller> _scroller;
    Ptr<StaffCreditView> _creditView;
    // By the text line that starts them, which is the one after their row:
    std::map<int, Picture> _imageData;
    std::map<int, std::string> _bgmData;
};

} // namespace Zav
