#include "engine/app/Application.h"
#include "engine/core/Log.h"

int main(int count, char** arguments) {
    try {
        const auto options = engine::Options::Parse(count, arguments);
        if (!engine::Application::LeaveLinkToOther(options))
            engine::Application(options).Run();
    } catch (...) {
        engine::Log::Unhandled(std::current_exception());
    }
    return engine::Log::ErrorCount() ? 1 : 0;
}
