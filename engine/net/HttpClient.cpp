/*
 * Runs HTTP exchanges through libcurl on one network thread, which Start begins when none is
 * running. Start puts an exchange into a queue guarded by the mutex and wakes the thread.
 * TransferLoop takes it from there, wraps it in a Transfer, passes arriving bytes to its Receive
 * and finishes it with End, unless Shutdown comes first. Both methods are called on the network
 * thread, so they must not block for long. Send builds on this with an exchange that collects the
 * response in memory and completes a task.
 */
#include "engine/net/HttpClient.h"

#include "engine/core/Background.h"
#include "engine/net/LocalAddress.h"

#include <curl/curl.h>
#include <deque>
#include <dlfcn.h>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {
namespace {

using Exchange = HttpClient::Exchange;

constexpr size_t MostDownloadsAtOnce = 16;
constexpr long LongestSilence = 30; // seconds without data after which a download fails

// ---- libcurl ----

/// Finds a function of libcurl. The first transfer loads the library, not the start of the program: it needs 22 others,
/// which would delay the first picture.
template <class Function> Function Find(const char* name) {
    void* const library = dlopen("libcurl.so.4", RTLD_NOW);
    void* const found = library ? dlsym(library, name) : nullptr;
    if (!found)
        throw HttpError(0, std::string("cannot load web transfers: ") + dlerror());
    return reinterpret_cast<Function>(found);
}

// Each member takes its type from curl's header and its address from Find. Names inside decltype
// are not evaluated, so the program needs no link to the library.
struct CurlFunctions {
#define FUNCTION(name) const decltype(&::curl_##name) name = Find<decltype(&::curl_##name)>("curl_" #name)
    FUNCTION(easy_cleanup);
    FUNCTION(easy_getinfo);
    FUNCTION(easy_init);
    FUNCTION(easy_setopt);
    FUNCTION(easy_strerror);
    FUNCTION(global_init);
    FUNCTION(multi_add_handle);
    FUNCTION(multi_cleanup);
    FUNCTION(multi_info_read);
    FUNCTION(multi_init);
    FUNCTION(multi_perform);
    FUNCTION(multi_poll);
    FUNCTION(multi_remove_handle);
    FUNCTION(multi_wakeup);
    FUNCTION(slist_append);
    FUNCTION(slist_free_all);
#undef FUNCTION
};

const CurlFunctions& Curl() {
    // If a function cannot be found, the constructor throws and the static stays unset, so the
    // next call tries again.
    static const CurlFunctions functions;
    return functions;
}

// ---- an exchange ----

struct Transfer {
    explicit Transfer(std::shared_ptr<Exchange> what) : exchange(std::move(what)), curl(Curl().easy_init()) {
        const HttpRequest& request = exchange->request;
        Set(CURLOPT_URL, request.url.c_str());
        // Without these two limits, a URL or a redirect could use other schemes that libcurl
        // supports, such as ftp.
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 10L);
        // libcurl may otherwise use signals for timeouts, which disturb a program with several
        // threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_CONNECTTIMEOUT, LongestSilence);
        Set(CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
        Set(CURLOPT_BUFFERSIZE, 64L << 10);
        // An empty string turns proxies off, including those from environment variables.
        if (IsLocalAddress(request.url))
            Set(CURLOPT_PROXY, "");
        if (exchange->kind == Exchange::Kind::Download) {
            // Less than one byte per second for 30 seconds ends a download. Calls have no such
            // limit, so their answer may take longer.
            Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
            Set(CURLOPT_LOW_SPEED_TIME, LongestSilence);
        }
        if (request.method != "GET") {
            Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
            // libcurl keeps this pointer without copying the body, which stays alive in the
            // exchange that this transfer holds. Setting it also makes the request a POST.
            Set(CURLOPT_POSTFIELDS, request.body.data());
            // libcurl would otherwise label the body as form data.
            if (!request.headers.contains("Content-Type"))
                headers = Curl().slist_append(headers, "Content-Type: application/octet-stream");
        }
        if (request.method != "GET" && request.method != "POST")
            Set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        for (const auto& [name, value] : request.headers)
            headers = Curl().slist_append(headers, (name + ": " + value).c_str());
        Set(CURLOPT_HTTPHEADER, headers);
        Set(CURLOPT_HEADERFUNCTION, &ReceiveHeader);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &ReceiveBody);
        Set(CURLOPT_WRITEDATA, this);
    }
    // libcurl holds the address of this object as callback data.
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;
    ~Transfer() {
        Curl().easy_cleanup(curl);
        Curl().slist_free_all(headers);
    }

    template <class T> void Set(CURLoption option, T value) { Curl().easy_setopt(curl, option, value); }

    void End(CURLcode result) {
        // An exception from Receive takes precedence over the write error that it causes in
        // libcurl. A status of 400 or above is no error here; the exchange decides about it.
        if (!error && result != CURLE_OK)
            error = std::make_exception_ptr(HttpError(0, exchange->request.url + ": " + Curl().easy_strerror(result)));
        if (!error && exchange->kind == Exchange::Kind::Download && exchange->response.status < 400 && !KnowsItsEnd())
            error =
                std::make_exception_ptr(HttpError(0, exchange->request.url + ": the server does not state its length"));
        exchange->End(error);
    }

    /// Whether the response states its length. Otherwise a truncated file looks complete.
    bool KnowsItsEnd() const {
        long version = 0;
        Curl().easy_getinfo(curl, CURLINFO_HTTP_VERSION, &version);
        const HttpResponse& response = exchange->response;
        return version > CURL_HTTP_VERSION_1_1 || response.headers.contains("Content-Length") ||
               response.headers.contains("Transfer-Encoding");
    }

    static size_t ReceiveHeader(char* data, size_t, size_t size, void* self) {
        HttpResponse& response = static_cast<Transfer*>(self)->exchange->response;
        std::string_view line(data, size);
        if (line.starts_with("HTTP/")) { // after a redirect or "100 Continue", another header follows
            response = {.status = std::atoi(data + std::min(size, line.find(' ')))};
            return size;
        }
        // The blank line that ends a header has no colon. Returning anything but the size would
        // abort the transfer.
        const size_t colon = line.find(':');
        if (colon == std::string_view::npos)
            return size;
        const size_t begin = std::min(size, line.find_first_not_of(' ', colon + 1));
        const size_t end = std::min(size, line.find_first_of("\r\n", begin));
        response.headers[std::string(line.substr(0, colon))] = line.substr(begin, end - begin);
        return size;
    }

    static size_t ReceiveBody(char* data, size_t, size_t size, void* self) {
        auto* transfer = static_cast<Transfer*>(self);
        try {
            transfer->exchange->Receive({data, size});
            return size;
        } catch (...) {
            // An exception must not pass through libcurl's C code, so it is kept for End.
            transfer->error = std::current_exception();
            return CURL_WRITEFUNC_ERROR;
        }
    }

    std::shared_ptr<Exchange> exchange;
    CURL* curl;
    curl_slist* headers = nullptr;
    std::exception_ptr error;
};

// ---- the network thread ----

std::mutex mutex;
std::vector<std::shared_ptr<Exchange>> added;
bool stopping;
CURLM* multi; ///< made by the thread
std::thread thread;
bool isRunning; ///< false also when the thread could not begin

/// Requires the mutex. A thread that has only started needs no wake-up.
void WakeUp() {
    // Open sets multi under the mutex before the loop first takes the queue, so a thread without
    // one will still see what was added.
    if (multi)
        Curl().multi_wakeup(multi);
}

class TransferLoop {
  public:
    void Run() {
        try {
            Open();
        } catch (...) {
            return FailAdded(std::current_exception());
        }
        // Canceled exchanges end before downloads begin, so their places are free in the same
        // round.
        while (TakeAdded()) {
            EndCanceled();
            BeginDownloads();
            int running = 0;
            Curl().multi_perform(multi, &running);
            // After a transfer has ended, the loop goes round at once, since a waiting download
            // may take its place. Otherwise it sleeps for up to a second. A wake-up sent just
            // before the poll still ends it, so none is lost.
            if (!EndFinished())
                Curl().multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
        // Only Shutdown leads here. The transfers are dropped without End, and their handles leave
        // multi before Shutdown frees it.
        while (!_running.empty())
            Remove(_running.begin());
    }

  private:
    using Running = std::map<CURL*, std::unique_ptr<Transfer>>;

    static void Open() {
        // Runs once and keeps its result, while each new thread makes its own multi.
        static const CURLcode initialized = Curl().global_init(CURL_GLOBAL_DEFAULT);
        if (initialized != CURLE_OK)
            throw HttpError(0, "cannot initialize web transfers");
        std::lock_guard lock(mutex);
        multi = Curl().multi_init();
    }

    /// Ends the thread with the exchanges that have arrived. The next one tries again.
    static void FailAdded(std::exception_ptr error) {
        std::unique_lock lock(mutex);
        while (!added.empty()) {
            // End runs without the mutex, because an End that calls Start would otherwise
            // deadlock. More exchanges may arrive meanwhile, hence the loop.
            const auto failed = std::exchange(added, {});
            lock.unlock();
            for (const auto& exchange : failed)
                exchange->End(error);
            lock.lock();
        }
        // Set under the same lock that found the queue empty, so a later Start begins a new thread
        // and no exchange is stranded.
        isRunning = false;
    }

    bool TakeAdded() {
        std::vector<std::shared_ptr<Exchange>> begun;
        {
            std::lock_guard lock(mutex);
            if (stopping)
                return false;
            begun.swap(added);
        }
        for (auto& exchange : begun) {
            if (exchange->kind == Exchange::Kind::Call)
                Begin(std::move(exchange));
            else
                _waiting.push_back(std::move(exchange));
        }
        return true;
    }

    void Begin(std::shared_ptr<Exchange> exchange) {
        auto transfer = std::make_unique<Transfer>(std::move(exchange));
        Curl().multi_add_handle(multi, transfer->curl);
        _running.emplace(transfer->curl, std::move(transfer));
    }

    void BeginDownloads() {
        // Calls count as well: with 14 of them running, only two downloads begin.
        for (; !_waiting.empty() && _running.size() < MostDownloadsAtOnce; _waiting.pop_front())
            Begin(std::move(_waiting.front()));
    }

    std::unique_ptr<Transfer> Remove(Running::iterator position) {
        auto transfer = std::move(position->second);
        // Must happen before the handle is cleaned up, which the transfer's destructor does.
        Curl().multi_remove_handle(multi, transfer->curl);
        _running.erase(position);
        return transfer;
    }

    void EndCanceled() {
        const auto error = std::make_exception_ptr(OperationCanceled());
        std::erase_if(_waiting, [&](const std::shared_ptr<Exchange>& exchange) {
            const bool isCanceled = exchange->isCanceled; // read once: it may be set meanwhile
            if (isCanceled)
                exchange->End(error);
            return isCanceled;
        });
        for (auto next = _running.begin(); next != _running.end();) {
            auto position = next++;
            if (position->second->exchange->isCanceled)
                Remove(position)->exchange->End(error);
        }
    }

    bool EndFinished() {
        bool any = false;
        for (int left = 0; CURLMsg* message = Curl().multi_info_read(multi, &left); any = true) {
            const CURLcode result = message->data.result; // copied, because the message is freed with the handle
            // The removed transfer lives until the end of this statement, so its End can still
            // query the handle.
            Remove(_running.find(message->easy_handle))->End(result);
        }
        return any;
    }

    std::deque<std::shared_ptr<Exchange>> _waiting;
    Running _running;
};

// ---- requests with the response in memory ----

class MemoryExchange final : public Exchange {
  public:
    explicit MemoryExchange(HttpRequest request) : Exchange(Kind::Call, std::move(request)) {}

    void Receive(std::string_view bytes) override { response.body += bytes; }
    void End(std::exception_ptr error) override {
        // The network thread may drop the exchange once End returns, so the function carries
        // everything it needs.
        Background::Deliver(
            [done = done, error, response = std::move(response), pending = std::move(_pending)]() mutable {
                if (error)
                    done.SetError(error);
                else
                    done.Set(std::move(response));
            });
    }

    Completion<HttpResponse> done;

  private:
    std::shared_ptr<Background::Pending> _pending = std::make_shared<Background::Pending>(request.url);
};

} // namespace

// A status of 400 or above arrives as a normal response, so callers must look at it.
Task<HttpResponse> HttpClient::Send(HttpRequest request, CancellationToken token) {
    token.ThrowIfCanceled();
    auto exchange = std::make_shared<MemoryExchange>(std::move(request));
    Start(exchange);
    auto registration = token.OnCancel([exchange] { Cancel(*exchange); });
    co_return co_await exchange->done;
}

void HttpClient::Start(std::shared_ptr<Exchange> exchange) {
    std::lock_guard lock(mutex);
    added.push_back(std::move(exchange));
    if (!isRunning) {
        // A thread that ended in FailAdded must be joined before the variable is assigned, or the
        // program terminates. Such a thread needs the mutex no more, so joining under the lock
        // cannot deadlock.
        if (thread.joinable())
            thread.join();
        stopping = false;
        isRunning = true;
        thread = std::thread([] { TransferLoop().Run(); });
    }
    WakeUp();
}

void HttpClient::Cancel(Exchange& exchange) {
    // Set before the wake-up, so that the woken thread finds it. End then runs on that thread, not
    // here.
    exchange.isCanceled = true;
    std::lock_guard lock(mutex);
    WakeUp();
}

void HttpClient::Shutdown() {
    {
        std::lock_guard lock(mutex);
        if (!thread.joinable())
            return;
        stopping = true;
        WakeUp();
    }
    // Outside the lock, because the thread needs the mutex to see that it should stop.
    thread.join();
    isRunning = false;
    // Null when Open failed. Clearing it keeps a later wake-up from using the freed handle.
    if (multi)
        Curl().multi_cleanup(std::exchange(multi, nullptr));
    added.clear();
}

} // namespace engine
