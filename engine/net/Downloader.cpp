#include "engine/net/Downloader.h"

#include "engine/core/Background.h"
#include "engine/core/Disposable.h"
#include "engine/net/HttpClient.h"
#include "engine/storage/Files.h"

#include <charconv>
#include <fstream>

namespace engine {
namespace {

/// Smaller files are downloaded again from the start, since resuming would save nothing.
constexpr uint64_t SmallestResumed = 1 << 20;

/// Describes the partial file that is kept with the extension ".part", to decide whether the download can resume.
struct Origin {
    std::string machineRun; ///< the system's boot id: after a crash it is unknown which bytes had reached the disk
    std::string url;
    std::string tag; ///< the server's ETag, different for every version of the file
    uint64_t size = 0;

    static std::filesystem::path FileOf(const std::filesystem::path& path) {
        return AtomicFile::PartOf(path) += ".origin";
    }

    static std::string CurrentMachineRun() {
        static const std::string run = [] {
            std::string id;
            std::getline(std::ifstream("/proc/sys/kernel/random/boot_id"), id);
            return id;
        }();
        return run;
    }

    static Origin Read(const std::filesystem::path& path) {
        Origin origin;
        std::ifstream file(FileOf(path));
        std::getline(file, origin.machineRun);
        std::getline(file, origin.url);
        std::getline(file, origin.tag);
        file >> origin.size;
        return origin;
    }

    void Write(const std::filesystem::path& path) const {
        std::string text = machineRun + "\n" + url + "\n" + tag + "\n" + std::to_string(size) + "\n";
        WriteFileSafely(FileOf(path), text, AtomicFile::Flush::Later);
    }

    static void Remove(const std::filesystem::path& path) {
        std::error_code none;
        std::filesystem::remove(FileOf(path), none);
    }
};

HttpRequest MakeRequest(std::string url, const std::filesystem::path& path) {
    HttpRequest request{.url = std::move(url)};
    std::error_code error;
    const uint64_t size = std::filesystem::file_size(AtomicFile::PartOf(path), error);
    if (error || size < SmallestResumed)
        return request;
    const Origin origin = Origin::Read(path);
    if (origin.url == request.url && origin.machineRun == Origin::CurrentMachineRun() && size < origin.size) {
        request.headers["Range"] = "bytes=" + std::to_string(size) + "-";
        request.headers["If-Range"] = origin.tag;
    }
    return request;
}

using Check = std::function<void(const std::filesystem::path&)>;

class FileExchange final : public HttpClient::Exchange {
  public:
    FileExchange(std::string url, std::filesystem::path path, Check check)
        : Exchange(Kind::Download, MakeRequest(std::move(url), path)), _path(std::move(path)), _check(std::move(check)),
          _pending(std::make_shared<Background::Pending>(request.url)) {}

    float Progress() const {
        const uint64_t size = _size;
        return size ? float(double(_received) / double(size)) : 0;
    }

    void Receive(std::string_view bytes) override {
        if (response.status >= 400)
            return;
        if (!_file)
            Begin();
        _file->Write(bytes);
        _received = _file->Size();
    }

    void End(std::exception_ptr error) override {
        try {
            if (error)
                std::rethrow_exception(error);
            if (response.status == 416)
                Origin::Remove(_path); // the partial file no longer matches; the next attempt starts over
            if (response.status >= 400)
                throw HttpError(response.status, request.url + ": HTTP status " + std::to_string(response.status));
            if (!_file)
                Begin(); // an empty file
        } catch (...) {
            _file = nullptr; // closes the file before anybody retries
            return Deliver(done, std::current_exception(), std::move(_pending));
        }
        // Flushing is slow, so workers do it for several files in parallel, and only for large ones.
        Background::Start([file = std::move(_file), path = _path, check = std::move(_check), isLarge = MayBeLarge(),
                           done = done, pending = std::move(_pending)]() mutable {
            std::exception_ptr failure;
            try {
                if (check)
                    check(AtomicFile::PartOf(path));
                file->Commit(isLarge ? AtomicFile::Flush::Now : AtomicFile::Flush::Later);
                if (isLarge)
                    Origin::Remove(path);
            } catch (...) {
                failure = std::current_exception();
            }
            file = nullptr; // closes the file before anybody retries
            Deliver(done, failure, pending);
        });
    }

    Completion<> done;

  private:
    static void Deliver(Completion<> done, std::exception_ptr error, std::shared_ptr<Background::Pending> pending) {
        Background::Deliver([done, error, pending]() mutable { error ? done.SetError(error) : done.Set(); });
    }

    /// Also true when the server did not report the size.
    bool MayBeLarge() const { return _size == 0 || _size > SmallestResumed; }

    void Begin() {
        const bool resumes = response.status == 206;
        _file = std::make_shared<AtomicFile>(_path, resumes ? AtomicFile::Begin::Resumed : AtomicFile::Begin::New);
        const std::string_view length = response.Header("Content-Length");
        uint64_t left = 0;
        std::from_chars(length.data(), length.data() + length.size(), left);
        _size = _file->Size() + left;
        if (resumes) {
            if (!response.Header("Content-Range").starts_with("bytes " + std::to_string(_file->Size()) + "-"))
                throw HttpError(0, request.url + ": the server sent another part than the requested one");
            _file->Keep();
            return;
        }
        if (!MayBeLarge())
            return;
        Origin::Remove(_path);
        if (const std::string_view tag = response.Header("ETag"); tag.starts_with('"')) {
            Origin{Origin::CurrentMachineRun(), request.url, std::string(tag), _size}.Write(_path);
            _file->Keep();
        }
    }

    std::filesystem::path _path;
    Check _check;
    std::shared_ptr<AtomicFile> _file;
    std::atomic<uint64_t> _received = 0, _size = 0;
    std::shared_ptr<Background::Pending> _pending;
};

std::map<std::filesystem::path, Completion<>> running; ///< the end of each download, by the file that it writes

Task<> ReportProgress(std::shared_ptr<FileExchange> exchange, std::function<void(float)> onProgress) {
    while (co_await NextFrame(), !exchange->done.IsSet())
        onProgress(exchange->Progress());
}

} // namespace

Task<> Downloader::Download(std::string url, std::filesystem::path path, std::function<void(float)> onProgress,
                            CancellationToken token, Check check) {
    while (running.contains(path)) // perhaps one that was cancelled, and has not closed the file yet
        co_await running.at(path);
    token.ThrowIfCanceled();
    running.try_emplace(path);
    const Disposing end = Disposable([path] { running.extract(path).mapped().Set(); });
    auto exchange = std::make_shared<FileExchange>(std::move(url), std::move(path), std::move(check));
    HttpClient::Start(exchange);
    auto registration = token.OnCancel([exchange] { HttpClient::Cancel(*exchange); });
    if (onProgress)
        ReportProgress(exchange, onProgress).Forget();
    co_await exchange->done;
    if (onProgress)
        onProgress(1);
}

} // namespace engine
