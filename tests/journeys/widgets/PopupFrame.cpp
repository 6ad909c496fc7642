/*
 * Builds a popup around a frame that holds texts, offers, a list of toggles and buttons. Elements
 * are created through the popup but hung under a transform that is passed along, so the nesting
 * follows from these transforms: body for the frame's content, row for the offers, lines for the
 * list. AddOfferAsync makes one offer, and the preview subscribes to its click to change the
 * message above.
 */
#include "client/app/popups/SimplePopup.h"
#include "client/ui/stocks/StockIcon.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

using namespace Zarodor::Popup;

/// A button with a stock's picture and what is written beside it.
Task<Ptr<AroundElement>> AddOfferAsync(Ptr<SimplePopup> popup, Ptr<Transform> row, int stockId, std::string remark) {
    // The offer hangs in the row, and its picture and lines hang in the offer. The picture is
    // created first and so comes before the lines among the children.
    const auto offer = co_await popup->CreateComponentAsync<AroundElement>(row);
    const Ptr<Transform> inside(offer->transform());
    const auto stock = StockMaster::Get(stockId);
    const auto picture = co_await popup->CreateComponentAsync<ImageElement>(inside);
    co_await BindFramelessIconAsync(*stock, picture->Image());
    const auto lines = co_await popup->CreateComponentAsync<VerticalLayout>(inside);
    // Two lines, the stock's name and then the remark, each made as a text of its own under the
    // vertical layout.
    for (const std::string& line : {stock->Name, remark})
        (co_await popup->CreateComponentAsync<TextElement>(Ptr<Transform>(lines->transform())))->Text().SetText(line);
    co_return offer;
}

} // namespace

/// A popup whose content is a frame with every kind of element.
PREVIEW(PopupFrame) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetContentWidth(992);
    popup->GetComponent<VerticalLayoutGroup>()->SetControlsSize(true, false); // the frame has a height of its own
    const auto frame = co_await popup->AddComponentAsync<FrameElement>();
    frame->TitleText().SetText("Picnic on the quay");
    frame->SetMaxHeight(640);
    frame->SetPopupSize();

    const Ptr<Transform> body(frame->VerticalLayoutGroup().transform());
    const auto message = co_await popup->CreateComponentAsync<TextElement>(body);
    message->Text().SetText("Who brings what?");
    const Ptr<Transform> row((co_await popup->CreateComponentAsync<HorizontalLayout>(body))->transform());
    // The handler captures the message and a copy of the stock's name, since the loop's variables
    // are gone by the time of a click. A later click replaces the text of an earlier one.
    for (const auto& [stockId, remark] : {std::pair(101, "For the way home"), std::pair(301, "For after dark")})
        (co_await AddOfferAsync(popup, row, stockId, remark))
            ->Button()
            .OnClick()
            .Subscribe([message, name = StockMaster::Get(stockId)->Name] {
                message->Text().SetText("Ilka brings this: " + name);
            });
    co_await popup->CreateComponentAsync<SpaceElement>(body);
    const auto list = co_await popup->CreateComponentAsync<ScrollElement>(body);
    // Toggles belong under the layout inside the scroll element, not under the element itself.
    const Ptr<Transform> lines(list->ScrollLayout().transform());
    for (const char* text : {"Cocoa in a thermos", "Blankets", "Bread from Bas", "A speaker, charged", "A kite"})
        (co_await popup->CreateComponentAsync<ToggleItem>(lines))->Text().SetText(text);
    const Ptr<Transform> buttons(frame->ButtonLayout().transform());
    for (const char* text : {"Nothing", "All of it"})
        (co_await popup->CreateComponentAsync<ButtonElement>(buttons))->SetText(text);

    const auto close = std::make_shared<ButtonElement::Builder>("Close");
    // The close button is finished before the popup is shown, so that it is there from the start.
    co_await close->BuildAsync(popup);
    // Not awaited, so that the frame's own motion below starts along with the popup and not after
    // it.
    popup->ShowAsync().Forget();
    co_await frame->PopupAnimation().PlayPopupMotionAsync(true);
}

} // namespace Zav
