#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/masters/TitleDisplayMaster.h"

namespace Zav {

class DownloadCharacterImageView;
class DownloadCircleGaugeModule;
class DownloadTipsView;
class DownloadUnitImageView;

/// The content of the download screen besides the progress gauge.
ENUM(DownloadUIType, Default, Unit, Character, Tips)

struct DownloadOptions {
    bool ShowUI = true;
    DownloadUIType UIType = DownloadUIType::Default;
    LoadingTipsTimingCategory TipsTiming = LoadingTipsTimingCategory::ALL; ///< for `DownloadUIType::Tips`
    int WorkerCount = 8;                                                   ///< files that are downloaded at once
    CancellationToken Cancellation = {};
};

/// Downloads files, either in the background or with a screen that it loads and unloads itself.
class DownloadModule : public FadeModuleBase {
  public:
    using Files = std::vector<Zarodor::AssetManagement::ResourceFile>;

    /// Completes when all files are downloaded, or skipped by the player after a failure, and the screen, if any, is
    /// closed. Throws the first error of a worker, and `OperationCanceled` when the token is cancelled or the player
    /// returns to the title because the storage is full.
    static Task<> DownloadAsync(Files targetFiles, DownloadOptions options = {});

    FIELDS(_circleGaugeParent, _squareGaugeParent, _unitView, _characterView, _tipsView)

  private:
    class Batch;

    static Task<> ShowProgressAsync(std::shared_ptr<Batch> batch, DownloadUIType uiType,
                                    LoadingTipsTimingCategory tipsTiming);
    /// Returns the type that is actually shown: `Default` if there is no suitable tip.
    DownloadUIType ShowViews(DownloadUIType uiType, LoadingTipsTimingCategory tipsTiming);
    Task<> FollowAsync(std::shared_ptr<Batch> batch, DownloadUIType uiType);

    Ptr<DownloadCircleGaugeModule> _circleGaugeParent, _squareGaugeParent;
    Ptr<DownloadUnitImageView> _unitView;
    Ptr<DownloadCharacterImageView> _characterView;
    Ptr<DownloadTipsView> _tipsView;
};

} // namespace Zav
