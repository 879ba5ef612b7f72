#include "server/local_server.h"

#include <algorithm>
#include <future>
#include <utility>

#include <httplib.h>

#include "engine/report.h"
#include "net/envelope.h"
#include "net/settings.h"
#include "server/kept_requests.h"
#include "server/modes.h"
#include "server/neighbours.h"
#include "server/social/profiles.h"

namespace quillhaven
{

namespace
{

constexpr auto host = "127.0.0.1";
constexpr int patience = 20; // seconds for a request to come in, as the game has for its answer
constexpr std::string_view downloads = "/QH_CDN/Live/AOS/";

// A connection on which nothing comes, as browsers open them to be quick later, holds up nobody else.
class ThreadForEach : public httplib::TaskQueue
{
public:
    using Taken = decltype(std::declval<TaskQueue&>().enqueue({})); // later versions ask whether it was
    Taken enqueue(std::function<void()> serve) override
    {
        std::erase_if(served_, [](const auto& one) { return one.wait_for(0s) == std::future_status::ready; });
        served_.push_back(std::async(std::launch::async, std::move(serve)));
        return Taken(true);
    }
    void shutdown() override { served_.clear(); } // each ends first

private:
    std::vector<std::future<void>> served_;
};

// The library's own choice would let two servers share a port.
void refuseTakenPort(socket_t socket)
{
    const int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
}

// Nothing of one that breaks off, or that unpacks to more than any game sends.
std::string readBody(const httplib::ContentReader& read)
{
    constexpr size_t longest = 16 << 20;
    std::string body;
    const bool isWhole = read([&](const char* bytes, size_t count) {
        body.append(bytes, count);
        return body.size() <= longest;
    });
    return isWhole ? body : "";
}

std::optional<std::string> openForm(const std::string& form, const std::string& passphrase)
{
    httplib::Params fields;
    httplib::detail::parse_query_text(form, fields);
    const auto sealed = fields.find("q");
    return sealed != fields.end() ? openRequest(sealed->second, passphrase) : std::nullopt;
}

void sendHalf(const std::string& body, httplib::Response& response)
{
    const auto send = [body](size_t, size_t, httplib::DataSink& sink) {
        sink.write(body.data(), body.size() / 2);
        return false;
    };
    response.set_content_provider(body.size(), "application/octet-stream", send);
}

// Pages open in the player's browser.
const char* typeOf(const std::filesystem::path& file)
{
    const bool isPage = file.extension() == ".html";
    return isPage ? "text/html" : file.extension() == ".css" ? "text/css" : "application/octet-stream";
}

void send(const std::string& body, const char* type, const Fault& fault, httplib::Response& response)
{
    response.status = fault.status;
    if (fault.body == Fault::Half)
        sendHalf(body, response);
    else if (fault.body == Fault::HtmlPage)
        response.set_content("<html>Welcome! Please sign in to the network.</html>", "text/html");
    else
        response.set_content(fault.body == Fault::Garbage ? "\xc1 no answer" : body, type);
}

// A downloaded table has rows.
std::string withMembers(const std::string& rows, const Json& members)
{
    auto table = parseJson(rows, "Server: a downloaded table").value_or(Json::array());
    for (Json& row : table)
        row.update(members);
    return writeJson(table);
}

} // namespace

LocalServer::LocalServer(const std::string& contentFolder, int port, const std::filesystem::path& accountsFolder)
    : passphrase_(readSettings(Folder(contentFolder)).passphrase), accounts_(accountsFolder), content_(contentFolder),
      tables_(contentFolder + "/tables"), chat_({accounts_, tables_, turn_}), http_(std::make_unique<httplib::Server>())
{
    accounts_.arePlayersDevelopers = readSettings(Folder(contentFolder)).developer;
    http_->set_tcp_nodelay(true);
    http_->new_task_queue = [] { return new ThreadForEach; };
    http_->set_keep_alive_timeout(patience);
    http_->set_read_timeout(patience);
    http_->set_keep_alive_max_count(1); // a connection kept open would hold a thread, and the server's end
    http_->Get(".*", [this](const auto& request, auto& response) { answerDownload(request, response); });
    // Of any other method, the library would read all that comes.
    http_->set_pre_routing_handler([](const auto& request, auto& response) {
        const bool isKnown = request.method == "GET" || request.method == "HEAD" || request.method == "POST";
        if (!isKnown)
            response.status = 405;
        return isKnown ? httplib::Server::HandlerResponse::Unhandled : httplib::Server::HandlerResponse::Handled;
    });
    // The body is read by hand, because the library refuses forms over 8 KB.
    http_->Post(".*", [this](const auto& request, auto& response, const auto& read) {
        answerRequest(request, readBody(read), response);
    });
    if (accounts_.areSafe())
    {
        settleNeighbours(accounts_, tables_);
        listen(port);
        if (port_)
            chat_.listen(port ? port + 1 : 0);
    }
}

LocalServer::~LocalServer()
{
    goAway();
}

void LocalServer::listen(int port)
{
    constexpr int mostWaiting = 64; // a town asks for much at once; the library lets no more than five wait
    int listening = 0;
    http_->set_socket_options([&listening](socket_t socket) {
        refuseTakenPort(socket);
        listening = socket;
    });
    port_ = port ? (http_->bind_to_port(host, port) ? port : 0) : http_->bind_to_any_port(host);
    if (!port_)
        return report("Server: port ", port,
                      " is taken, perhaps by somebody else who plays here. Start again once it is free");
    ::listen(listening, mostWaiting);
    listener_ = std::jthread([this] { http_->listen_after_bind(); });
    while (!http_->is_running())
        std::this_thread::yield();
}

void LocalServer::goAway()
{
    faults.end(); // whoever waits in silence would hold it up
    http_->stop();
    if (listener_.joinable())
        listener_.join();
    if (port_)
        held_.emplace(port_);
    chat_.goAway();
    answered_.clear(); // only accounts outlast a server
}

void LocalServer::comeBack()
{
    listen(port_);
    held_.reset();
    chat_.comeBack();
}

std::unique_lock<std::mutex> LocalServer::close()
{
    std::unique_lock lock(turn_);
    accounts_.close();
    return lock;
}

void LocalServer::teachNewPlayers(bool on)
{
    std::lock_guard lock(turn_);
    accounts_.firstTutorial = {on ? 0 : 2, 0, 0, 0};
}

void LocalServer::dressNewPlayers(bool on)
{
    std::lock_guard lock(turn_);
    accounts_.areNewPlayersDressed = on;
}

void LocalServer::welcomeDevelopers(bool on)
{
    std::lock_guard lock(turn_);
    accounts_.arePlayersDevelopers = on;
}

void LocalServer::prepareNewPlayer(std::function<void(Account&)> prepare)
{
    std::lock_guard lock(turn_);
    accounts_.prepareNewPlayer = std::move(prepare);
}

void LocalServer::change(int64_t player, const std::function<void(Account&)>& change)
{
    std::lock_guard lock(turn_);
    change(*accounts_.byGuid(player));
    accounts_.save();
    chat_.tellNews();
}

std::vector<LocalServer::Received> LocalServer::takeReceived()
{
    std::lock_guard lock(turn_);
    return std::exchange(received_, {});
}

void LocalServer::remember(const httplib::Request& request, std::string json, int64_t retcd)
{
    constexpr size_t mostKept = 1000;
    if (!areRequestsKept)
        return;
    if (received_.size() == mostKept)
        received_.erase(received_.begin());
    received_.push_back({request.target, std::move(json), retcd});
}

void LocalServer::answerRequest(const httplib::Request& request, const std::string& form, httplib::Response& response)
{
    const auto json = openForm(form, passphrase_);
    if (!json)
    {
        report("Server: expected a form with \"q\", sealed with the passphrase of settings.json");
        response.status = 400;
        return;
    }
    if (const std::string mode = parseAnswer(*json, "Request")["mode"].AsText(); faults.loses(mode))
    {
        faults.take(mode);
        response.status = serverError.status;
        return;
    }
    std::unique_lock lock(turn_);
    Json reply = answerOnce(*json);
    remember(request, *json, reply["retcd"]);
    chat_.tellNews();
    lock.unlock();

    const Fault fault = faults.take(reply["mode"].get<std::string>());
    reply.update(fault.members);
    send(toMessagePack(reply), "application/octet-stream", fault, response);
}

// On its way a request can be repeated, as when its connection dies before the answer. Its number tells that it is the
// same: it is answered as the first time, and nothing is booked again.
Json LocalServer::answerOnce(const std::string& json)
{
    constexpr size_t mostKept = 100;
    const auto known = std::ranges::find(answered_, json, &std::pair<std::string, Json>::first);
    if (known != answered_.end())
        return known->second;
    const Answer request = parseAnswer(json, "Request");
    Json reply = answer(request, accounts_, tables_);
    if (request["skey"].AsText().empty()) // before there is a session, each start of the game asks alike
        return reply;
    if (answered_.size() == mostKept)
        answered_.pop_front();
    answered_.emplace_back(json, reply);
    return reply;
}

void LocalServer::answerDownload(const httplib::Request& request, httplib::Response& response)
{
    std::unique_lock lock(turn_);
    remember(request);
    const std::filesystem::path path = request.path, name = path.filename();
    std::optional<std::string> file;
    if (path.parent_path().filename() == "pics")
        file = photoFile(accounts_, name.native());
    else if (request.path.starts_with(downloads))
        file = content_.file(request.path.substr(downloads.size()));
    lock.unlock();

    const Fault fault = faults.take(name.native());
    if (!file)
        response.status = 404;
    else
        send(fault.members.empty() ? *file : withMembers(*file, fault.members), typeOf(name), fault, response);
}

} // namespace quillhaven
