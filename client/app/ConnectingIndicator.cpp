/*
 * Remembers the instance that woke last, so static calls can switch its sign; without a living
 * instance they do nothing.
 */
#include "client/app/ConnectingIndicator.h"

COMPONENT(Zav::ConnectingIndicator)

namespace Zav {
namespace {

Ptr<ConnectingIndicator> indicator;

} // namespace

void ConnectingIndicator::Awake() {
    indicator = this;
    SetVisible(false);
}

void ConnectingIndicator::SetVisible(bool isVisible) {
    if (indicator)
        indicator->_sign->SetActive(isVisible);
}

} // namespace Zav
