/*
 * Converts a `HubFrame` to its MessagePack array and back. The array's length alone tells the
 * reader which form it has, so both directions must agree on it.
 */
#include "shared/protocol/HubFrame.h"

namespace Shared {

std::string HubFrame::ToMessage() const {
    MessagePackWriter message;
    if (StatusCode) {
        message.WriteArray(4);
        // This form has a fixed length, so a failure without a message number is written, and read
        // back, as message 0.
        message.WriteInteger(MessageId.value_or(0));
        message.WriteInteger(*StatusCode);
        message.WriteText(Detail);
        message.WriteNil();
        return message.Take();
    }
    message.WriteArray(MessageId ? 3 : 2);
    if (MessageId)
        message.WriteInteger(*MessageId);
    message.WriteInteger(MethodId);
    message.WriteEncoded(Body);
    return message.Take();
}

HubFrame HubFrame::FromMessage(std::string_view message) {
    MessagePackReader reader(message);
    HubFrame frame;
    uint32_t length = reader.ReadArray();
    if (length < 2 || length > 4)
        throw WireError("a message of a hub has an unknown form");
    if (length > 2)
        frame.MessageId = reader.ReadInteger<int32_t>();
    if (length == 4) {
        frame.StatusCode = reader.ReadInteger<int32_t>();
        if (!reader.ReadNil())
            frame.Detail = reader.ReadText();
        reader.Skip();
    } else {
        frame.MethodId = reader.ReadInteger<int32_t>();
        // `Skip` only finds where the value ends; `Body` keeps its packed bytes for whoever knows
        // the method's types.
        size_t start = reader.Offset();
        reader.Skip();
        frame.Body = message.substr(start, reader.Offset() - start);
    }
    if (!reader.AtEnd())
        reader.Fail("nothing more");
    return frame;
}

} // namespace Shared
