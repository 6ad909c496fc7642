/*
 * Shows and hides desktop notifications over the session bus without waiting for replies in the
 * calling frame. ShowAsync connects on demand, starts a call and awaits a completion kept in the
 * session's list. Update drives the bus, which runs TakeAnswer to complete that entry with the id.
 */
#include "engine/device/DesktopMessages.h"

#include "engine/app/ScopedState.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Desktop.h"

#include <list>
#include <systemd/sd-bus.h>

namespace engine {
namespace {

constexpr const char* Service = "org.freedesktop.Notifications";
constexpr const char* Path = "/org/freedesktop/Notifications";

struct Session {
    Session() = default;
    Session(const Session&) = delete;
    Session& operator=(const Session&) = delete;
    ~Session() { sd_bus_close_unref(bus); }

    /// Returns false when there is no session bus.
    bool Open() { return bus || sd_bus_open_user(&bus) >= 0; }
    /// Answers whoever still waits.
    void Close() {
        bus = sd_bus_close_unref(bus);
        // The list is emptied first, so code resumed by an answer can add new entries without
        // disturbing this loop.
        for (auto& answer : std::exchange(answers, {}))
            answer.Set(0u);
    }

    sd_bus* bus = nullptr;
    // Must be a list: the address of an element identifies its call, so it has to survive adding
    // and erasing others.
    std::list<Completion<uint32_t>> answers; ///< of the calls under way
};
PerApplication<Session> session;

int TakeAnswer(sd_bus_message* message, void* answer, sd_bus_error*) {
    uint32_t id = 0;
    if (const sd_bus_error* error = sd_bus_message_get_error(message))
        Log::Info(std::string("the desktop shows no messages: ") + (error->message ? error->message : error->name));
    else
        sd_bus_message_read(message, "u", &id);
    // Compares addresses without dereferencing the pointer, so a reply whose entry is gone is
    // ignored.
    const auto isIt = [answer](const Completion<uint32_t>& other) { return &other == answer; };
    if (const auto found = std::ranges::find_if(session->answers, isIt); found != session->answers.end()) {
        found->Set(id);
        session->answers.erase(found);
    }
    return 0;
}

/// Services may read the text as markup.
std::string Escape(std::string text) {
    // The ampersand goes first, or those added by the later steps would be escaped again and "<"
    // would end as "&amp;lt;".
    return Replace(Replace(Replace(std::move(text), "&", "&amp;"), "<", "&lt;"), ">", "&gt;");
}

} // namespace

Task<uint32_t> DesktopMessages::ShowAsync(std::string title, std::string text) {
    if (!HasDesktop() || !session->Open())
        co_return 0;
    // A copy, because the list's element is erased once it is answered, while this coroutine still
    // needs the result.
    const Completion<uint32_t> answer = session->answers.emplace_back();
    constexpr unsigned Replaced = 0, Actions = 0, Hints = 0;
    constexpr int UsualTime = -1;
    // The array and the dictionary in the signature each take a count. With 0 no elements follow,
    // so the time comes right after them.
    const int result = sd_bus_call_method_async(session->bus, nullptr, Service, Path, Service, "Notify", TakeAnswer,
                                                &session->answers.back(), "susssasa{sv}i", "Zav", Replaced, "",
                                                title.c_str(), Escape(text).c_str(), Actions, Hints, UsualTime);
    // Also answers the entry just added with 0, so the await below finishes.
    if (result < 0)
        session->Close();
    co_return co_await answer;
}

void DesktopMessages::Hide(uint32_t id) {
    if (id && session->bus)
        sd_bus_call_method_async(session->bus, nullptr, Service, Path, Service, "CloseNotification", nullptr, nullptr,
                                 "u", id);
}

void DesktopMessages::Update() {
    if (!session->bus)
        return;
    int result;
    // A positive result means that something was processed and more may be waiting; 0 ends the
    // loop.
    do
        result = sd_bus_process(session->bus, nullptr);
    while (result > 0);
    if (result < 0) // the bus is gone; the next message looks for it again
        session->Close();
}

} // namespace engine
