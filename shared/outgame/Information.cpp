/*
 * Turns an optional text and an optional image path into a content list; when both are empty, the
 * list is empty.
 */
#include "shared/outgame/Information.h"

namespace Shared {

std::vector<InformationContent> InformationContent::Create(const std::string& text, const std::string& imagePath) {
    std::vector<InformationContent> contents;
    if (!imagePath.empty())
        contents.push_back({InformationContentType::Image, imagePath});
    if (!text.empty())
        contents.push_back({InformationContentType::Text, text});
    return contents;
}

} // namespace Shared
