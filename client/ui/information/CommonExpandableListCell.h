/*
 * Lets notices, FAQ entries and help rows share one expandable cell by converting each to a title
 * and a list of contents. UpdateData keeps the item and sets just the title; the contents are
 * rendered from the kept item when SetExpandDataAsync runs.
 */
#pragma once
#include "client/ui/information/InformationContentsView.h"
#include "client/ui/lists/ExpandableVerticalListManager.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// The data that a `CommonExpandableListCell` shows. Each item type converts to it.
struct ICommonExpandableListCellData {
    ICommonExpandableListCellData(const Information& notice) : Title(notice.Title), Contents(notice.Contents) {}
    ICommonExpandableListCellData(const FAQ& faq) : Title(faq.Title()), Contents(faq.Contents()) {}
    ICommonExpandableListCellData(const HelpMaster::Row& help)
        : Title(help->Title), Contents(InformationContent::Create(help->Content, help->ImageUrl)) {}

    std::string Title;
    std::vector<InformationContent> Contents;
};

/// A row with a title that expands to show texts and images.
template <class T> class CommonExpandableListCell : public ExpandableVerticalListItemViewBase<T> {
  public:
    static constexpr std::string_view TemplatePath = "ui/information/ExpandableCell";

    void UpdateData(const T& data) override {
        _data = data;
        _title->SetText(ICommonExpandableListCellData(data).Title);
    }

    MORE_FIELDS(ExpandableItem, _title, _content)

  protected:
    Task<> SetExpandDataAsync() override {
        // Before the first UpdateData there is nothing to render, so the task is already done. The
        // converted contents are moved out of a temporary into RenderAsync's by-value parameter.
        return _data ? _content->RenderAsync(ICommonExpandableListCellData(*_data).Contents) : Done();
    }

    std::optional<T> _data;

  private:
    Ptr<Label> _title;
    Ptr<InformationContentsView> _content;
};

} // namespace Zav
