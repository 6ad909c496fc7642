#include "engine/app/Application.h"
#include "engine/core/Log.h"

int main(int count, char** arguments) {
    try {
        engine::Application(engine::Options::Parse(count, arguments)).Run();
    } catch (...) {
        engine::Log::Unhandled(std::current_exception());
    }
    return engine::Log::ErrorCount() ? 1 : 0;
}
