#include "engine/http.h"

#include <algorithm>
#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>

#include <curl/curl.h>

namespace engine
{

namespace
{

constexpr long connectionsPerHost = 32; // a town asks for as much at once
constexpr long mostRedirects = 10;
constexpr long silentSeconds = 60;

size_t receive(const char* bytes, size_t, size_t size, std::string* body)
{
    body->append(bytes, size);
    return size;
}

std::string percentEscaped(const std::string& text)
{
    const std::unique_ptr<char, void (*)(void*)> result(curl_easy_escape(nullptr, text.data(), int(text.size())),
                                                        curl_free);
    return result.get();
}

std::string encodedForm(const Http::Form& form)
{
    std::string text;
    for (const auto& [name, value] : form)
        text += (text.empty() ? "" : "&") + percentEscaped(name) + "=" + percentEscaped(value);
    return text;
}

// A desktop's proxy doesn't lead to this machine, nor to whom the player has named.
std::string askedDirectly()
{
    const char* const named = std::getenv(std::getenv("no_proxy") ? "no_proxy" : "NO_PROXY");
    const std::string others = named ? named : "";
    return others == "*" ? others : "localhost,127.0.0.0/8,::1," + others;
}

std::string refusal(CURL* transfer, int status)
{
    const char* type = nullptr;
    curl_easy_getinfo(transfer, CURLINFO_CONTENT_TYPE, &type);
    // Servers decorate a plain 404 with a page, too. Any other page is a sign of something between us and the server.
    const bool page = status != 404 && type && std::string_view(type).starts_with("text/html");
    return "The server answered " + std::to_string(status) + (page ? " and <html>" : "");
}

std::string failure(CURL* transfer, CURLcode result)
{
    long sent = 0;
    curl_easy_getinfo(transfer, CURLINFO_REQUEST_SIZE, &sent);
    switch (result)
    {
    case CURLE_COULDNT_RESOLVE_HOST:
    case CURLE_COULDNT_RESOLVE_PROXY:
        return "Couldn't find the host";
    case CURLE_COULDNT_CONNECT:
        return "Couldn't connect";
    case CURLE_OPERATION_TIMEDOUT:
        return sent ? "No answer in time" : "Couldn't connect in time";
    default:
        return curl_easy_strerror(result);
    }
}

} // namespace

void WebRequest::abort()
{
    if (!done_)
        end("Aborted");
}

void WebRequest::end(std::string error)
{
    error_ = std::move(error);
    done_ = true;
}

// Each frame moves them on, and a helper while no frame comes.
class Http::Transfers
{
public:
    Transfers()
    {
        const std::lock_guard lock(turn);
        curl_multi_setopt(all, CURLMOPT_MAX_HOST_CONNECTIONS, connectionsPerHost);
    }
    ~Transfers()
    {
        helper_ = {};
        curl_multi_cleanup(all);
    }

    void goOn() const
    {
        int count = 0;
        curl_multi_perform(all, &count);
    }

    CURLM* const all = curl_multi_init();
    std::mutex turn; // to use them

private:
    void help(const std::stop_token& stop)
    {
        constexpr std::chrono::milliseconds longestPause{100};
        std::unique_lock lock(turn);
        while (!pause_.wait_for(lock, stop, longestPause, [&stop] { return stop.stop_requested(); }))
            goOn();
    }

    std::condition_variable_any pause_;
    std::jthread helper_{[this](const std::stop_token& stop) { help(stop); }};
};

Http::Http()
    : transfers_(std::make_unique<Transfers>()),
      jsonHeaders_(curl_slist_append(nullptr, "Content-Type: application/json"))
{}

Http::~Http()
{
    for (const auto& [transfer, request] : running_)
        request->abort();
    poll();
    transfers_.reset();
    curl_slist_free_all(jsonHeaders_);
}

Http::Request Http::get(const std::string& address, int timeoutSeconds)
{
    return start(prepare(address, timeoutSeconds));
}

Http::Request Http::post(const std::string& address, const Form& form, int timeoutSeconds)
{
    return start(preparePost(address, encodedForm(form), timeoutSeconds));
}

Http::Request Http::postJson(const std::string& address, const std::string& json, int timeoutSeconds)
{
    const Transfer transfer = preparePost(address, json, timeoutSeconds);
    curl_easy_setopt(transfer, CURLOPT_HTTPHEADER, jsonHeaders_);
    return start(transfer);
}

Http::Transfer Http::preparePost(const std::string& address, const std::string& content, int timeoutSeconds)
{
    const Transfer transfer = prepare(address, timeoutSeconds);
    curl_easy_setopt(transfer, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(content.size()));
    curl_easy_setopt(transfer, CURLOPT_COPYPOSTFIELDS, content.data());
    // It changes something. On a kept connection that dies before the answer, libcurl would send it again, up to five
    // times, though the server may have booked it.
    curl_easy_setopt(transfer, CURLOPT_FRESH_CONNECT, 1L);
    return transfer;
}

Http::Transfer Http::prepare(const std::string& address, int timeoutSeconds)
{
    CURL* transfer = curl_easy_init();
    curl_easy_setopt(transfer, CURLOPT_URL, address.c_str());
    curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(transfer, CURLOPT_NOPROXY, askedDirectly().c_str());
    curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, mostRedirects);
    curl_easy_setopt(transfer, CURLOPT_TIMEOUT, long(timeoutSeconds));
    curl_easy_setopt(transfer, CURLOPT_CONNECTTIMEOUT, silentSeconds);
    curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_TIME, silentSeconds);
    curl_easy_setopt(transfer, CURLOPT_QUICK_EXIT, 1L); // an aborted look-up of a host is left behind, not waited for
    curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, receive);
    return transfer;
}

Http::Request Http::start(Transfer transfer)
{
    const auto request = std::make_shared<WebRequest>();
    curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &request->body_);
    const std::lock_guard lock(transfers_->turn);
    curl_multi_add_handle(transfers_->all, transfer);
    running_.emplace(transfer, request);
    return request;
}

void Http::poll()
{
    const std::lock_guard lock(transfers_->turn);
    dropEnded();
    transfers_->goOn();
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(transfers_->all, &left))
    {
        CURL* transfer = message->easy_handle;
        const CURLcode result = message->data.result;
        long status = 0;
        curl_easy_getinfo(transfer, CURLINFO_RESPONSE_CODE, &status);

        WebRequest& request = *running_.at(transfer);
        request.status_ = int(status);
        request.end(result ? failure(transfer, result) : status >= 400 ? refusal(transfer, request.status_) : "");
    }
}

void Http::wait() const
{
    constexpr int longestMilliseconds = 1;
    const std::lock_guard lock(transfers_->turn);
    curl_multi_poll(transfers_->all, nullptr, 0, longestMilliseconds, nullptr);
}

bool Http::busy() const
{
    return std::any_of(running_.begin(), running_.end(), [](const auto& entry) { return !entry.second->done(); });
}

void Http::dropEnded()
{
    std::erase_if(running_, [this](const auto& entry) {
        const auto& [transfer, request] = entry;
        if (!request->done())
            return false;
        curl_multi_remove_handle(transfers_->all, transfer);
        curl_easy_cleanup(transfer);
        return true;
    });
}

} // namespace engine
