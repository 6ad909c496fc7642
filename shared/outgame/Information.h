#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "shared/outgame/Enums.h"

// Messages for players: notices, popups and FAQ entries.

namespace Shared {

struct InformationContent {
    InformationContentType Type = InformationContentType::Text;
    std::string Data; ///< the text, or the path of an image

    /// The image, then the text, each unless it is empty.
    static std::vector<InformationContent> Create(const std::string& text, const std::string& imagePath);

    FIELDS(Type, Data)
};

struct PopupButtonData {
    std::string Text;
    std::string CustomHref; ///< a link command, or empty
    bool IsPrimary = false;

    FIELDS(Text, CustomHref, IsPrimary)
};

struct Information {
    int64_t Id = 0;
    InformationCategory Category = InformationCategory::Information;
    std::string Title;
    std::string BannerUrl;  ///< the path of an image, or empty
    std::string CustomHref; ///< a link command, or empty
    DateTime StartDate;
    std::vector<InformationContent> Contents;
    std::vector<PopupButtonData> Buttons;

    FIELDS(Id, Category, Title, BannerUrl, CustomHref, StartDate, Contents, Buttons)
};

/// A popup defined by the server.
struct GenericPopupData {
    std::string Title;
    std::vector<InformationContent> Contents;
    std::vector<PopupButtonData> Buttons;

    FIELDS(Title, Contents, Buttons)
};

struct FAQ {
    int Id = 0;
    DateTime UpdateDate;
    std::string Category;
    std::string QuestionTitle;
    std::string Question;
    std::string AnswerTitle;
    std::string Answer;
    bool IsImportant = false;
    int RecentAccessCount = 0;

    // The same accessors as those of `Information`, because both appear in the same lists.
    const std::string& Title() const { return QuestionTitle; }
    std::vector<InformationContent> Contents() const { return {}; }

    FIELDS(Id, UpdateDate, Category, QuestionTitle, Question, AnswerTitle, Answer, IsImportant, RecentAccessCount)
};

struct SupportData {
    std::vector<Information> Topics;
    std::vector<FAQ> FAQs;

    FIELDS(Topics, FAQs)
};

} // namespace Shared
