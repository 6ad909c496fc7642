#include "client/api/ApiView.h"

namespace Zav {
namespace {

std::shared_ptr<ApiView> current;

} // namespace

ApiView& ApiView::Current() {
    if (!current)
        current = std::make_shared<ApiView>();
    return *current;
}

void ApiView::SetCurrent(std::shared_ptr<ApiView> view) { current = std::move(view); }

} // namespace Zav
