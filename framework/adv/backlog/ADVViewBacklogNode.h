#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/adv/backlog/BacklogData.h"

#include <memory>
#include <vector>

namespace Zarodor::ADV {

/// The row of a message.
class ADVViewBacklogNode : public Component {
  public:
    void Initialize(const BacklogData& data);
    const Event<>& OnClickVoiceIcon() const { return _voiceIcon->OnClick(); }

    // Optional because the row of a branch point has none of them.
    FIELDS(optional(_name), optional(_nameView), optional(_message), optional(_icon), optional(_voiceIcon))

  private:
    Task<> LoadIconAsync(int characterId);

    Ptr<Label> _name;
    Ptr<GameObject> _nameView;
    Ptr<Label> _message;
    Ptr<Image> _icon;
    Ptr<Button> _voiceIcon;
};

/// One option in the row of a branch point; checked if it was picked, and covered if another one was.
class ADVViewBacklogSelectionLog : public Component {
  public:
    void Initialize(std::shared_ptr<SelectionData> selection, bool isPicked);
    const std::shared_ptr<SelectionData>& Data() const { return _data; }

    FIELDS(_message, _check, _cover)

  private:
    Ptr<Label> _message;
    Ptr<GameObject> _check, _cover;
    std::shared_ptr<SelectionData> _data;
};

/// The row of a branch point.
class ADVViewBacklogSelectionNode : public ADVViewBacklogNode {
  public:
    void Initialize(const std::vector<std::shared_ptr<SelectionData>>& selections, bool isAlternativeEnd);

    MORE_FIELDS(ADVViewBacklogNode, _selectionParent, copied(_selectionLogPrefab), copied(_altSelectionLogPrefab),
                _altWarningMessage)

  private:
    Ptr<Transform> _selectionParent;
    Ptr<ADVViewBacklogSelectionLog> _selectionLogPrefab, _altSelectionLogPrefab;
    Ptr<GameObject> _altWarningMessage;
};

} // namespace Zarodor::ADV
