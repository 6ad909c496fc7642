#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace engine {
class ScrollView;
}

namespace Zav {

class Tab;
class TextLinkNotifier;

/// A downloaded document with clickable links.
class LongTextContent : public Component {
  public:
    /// `contentPath` is the document's name, without folder or extension.
    Task<> SetDataAsync(std::string contentPath);
    engine::RectTransform& RectTransform() const { return gameObject().rect(); }

    FIELDS(own(_text), own(_linkNotifier))

  private:
    Ptr<Label> _text;
    Ptr<TextLinkNotifier> _linkNotifier;
};

/// Shows several documents, each on a tab.
class VariousNotationsPopup : public ZavPopupContentBase {
  public:
    /// Pairs of a tab's label and a document's name.
    using ContentData = std::vector<std::pair<std::string, std::string>>;

    /// Makes a click on the event's button open the popup.
    static void SetFileTrigger(const Event<>& event, std::string title, ContentData contentData);

    using ZavPopupContentBase::ShowAsync;
    /// Completes when all documents are loaded.
    Task<> ShowAsync(std::string title, ContentData contentData);
    /// Scrolls to the beginning of that document.
    void SelectContent(int index);

    MORE_FIELDS(ZavPopupContentBase, _tab, copied(_contentPrefab), _scrollRect)

  private:
    Ptr<Tab> _tab;
    Ptr<LongTextContent> _contentPrefab;
    Ptr<ScrollView> _scrollRect;
    std::vector<Ptr<LongTextContent>> _contents;
};

} // namespace Zav
