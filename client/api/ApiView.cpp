/*
 * Keeps the view that server calls use for their messages, creating a silent one on demand, and
 * provides the plain download without progress display.
 */
#include "client/api/ApiView.h"

#include "engine/app/ScopedState.h"

namespace Zav {
namespace {

PerApplication<std::shared_ptr<ApiView>> current;

} // namespace

ApiView& ApiView::Current() {
    if (!*current)
        current = std::make_shared<ApiView>();
    return **current;
}

std::shared_ptr<ApiView> ApiView::SetCurrent(std::shared_ptr<ApiView> view) {
    return std::exchange(*current, std::move(view));
}

Task<> ApiView::DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) {
    // All downloads are collected first and awaited together, so this completes only when the
    // whole list has.
    std::vector<Task<bool>> downloads;
    for (auto& file : files)
        downloads.push_back(Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(std::move(file.Path)));
    co_await WhenAll(std::move(downloads));
}

} // namespace Zav
