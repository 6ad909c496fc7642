/*
 * Runs a program with its three standard streams on files in memory. The input is written
 * completely before the start, and the output is read only after the program has ended.
 */
#include "tools/pack/RunFilter.h"

#include "engine/storage/FileHandle.h"
#include "engine/storage/Files.h"

#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Packing {

std::string RunFilter(std::vector<std::string> command, std::string_view input) {
    // Files in memory instead of pipes: neither side can block on the other.
    std::array<FileHandle, 3> streams;
    for (FileHandle& stream : streams)
        if (!(stream = FileHandle(memfd_create("filter", MFD_CLOEXEC))))
            throw SystemError("cannot run " + command.front());
    // `pwrite` leaves the file position at 0, where the child starts to read.
    if (pwrite(streams[STDIN_FILENO].Get(), input.data(), input.size(), 0) != ssize_t(input.size()))
        throw SystemError("cannot pass the input to " + command.front());

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    for (int number = 0; number < 3; ++number)
        posix_spawn_file_actions_adddup2(&actions, streams[size_t(number)].Get(), number);
    // The pointers lead into `command`, which must stay unchanged until the start.
    std::vector<char*> arguments;
    for (std::string& word : command)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t child = 0;
    const int error = posix_spawnp(&child, arguments.front(), &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // `posix_spawnp` returns its error instead of setting `errno`.
    if ((errno = error))
        throw SystemError("cannot run " + command.front() + ", which tools/prepare installs");

    int status = 0;
    while (waitpid(child, &status, 0) < 0)
        if (errno != EINTR)
            throw SystemError("cannot wait for " + command.front());
    // Opening the file anew reads from its start, although the child's writing has moved the
    // shared position.
    auto read = [&](size_t number) { return ReadFile("/proc/self/fd/" + std::to_string(streams[number].Get())); };
    if (status != 0)
        throw Error(command.front() + " failed: " + read(STDERR_FILENO));
    return read(STDOUT_FILENO);
}

} // namespace Packing
