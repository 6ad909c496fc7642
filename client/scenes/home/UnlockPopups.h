#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/cards/CardMarks.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EpisodeMaster.h"

// Popups that announce something new and offer to open it. Each `ShowAsync` completes when the player closes the popup,
// and throws `OperationCanceled` when the player opens another screen.

namespace Zav {

class UnlockPopupBase : public ZavPopupContentBase {
  protected:
    Task<> OfferAsync(GameText title, GameText buttonText, std::function<void()> onTap);
};

class SupportMemberUnlockPopup : public UnlockPopupBase {
  public:
    Task<> ShowAsync(int beforeNum, int afterNum);

    MORE_FIELDS(ZavPopupContentBase, _beforeNum, _afterNum)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<Label> _beforeNum, _afterNum;
};

/// Every episode must have a row in `UnitEpisodeMaster`.
class EpisodeUnlockPopupBase : public UnlockPopupBase {
  protected:
    Task<> SetupAsync(std::function<void()> onTapStory) {
        return OfferAsync(DefinedGameTextType::EpisodeUnlock, DefinedGameTextType::ToStory, std::move(onTapStory));
    }
};

class EpisodeUnlockPopup : public EpisodeUnlockPopupBase {
  public:
    Task<> ShowAsync(EpisodeMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _thumbnail, _unitInfo, _description)

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<RawImage> _thumbnail;
    Ptr<UnitLogo> _unitInfo;
    Ptr<Label> _description; ///< its text has placeholders for the unit and the title
};

class EpisodeUnlockListNode : public Component {
  public:
    /// Adds a copy of this row for the episode, and loads its image.
    Task<> CreateInstanceAsync(const EpisodeMaster& master) const;

    FIELDS(_thumbnail, _unitLogo, _title)

  private:
    Ptr<RawImage> _thumbnail;
    Ptr<UnitLogo> _unitLogo;
    Ptr<Label> _title;
};

class EpisodeUnlockListPopup : public EpisodeUnlockPopupBase {
  public:
    Task<> ShowAsync(std::vector<EpisodeMaster::Row> masters);

    MORE_FIELDS(ZavPopupContentBase, copied(_nodeBase))

  private:
    using ZavPopupContentBase::ShowAsync;

    Ptr<EpisodeUnlockListNode> _nodeBase;
};

} // namespace Zav
