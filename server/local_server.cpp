#include "server/local_server.h"

#include <httplib.h>

#include "engine/report.h"
#include "net/envelope.h"
#include "net/settings.h"
#include "server/modes.h"

namespace quillhaven
{

namespace
{

constexpr auto host = "127.0.0.1";

// The library's own choice would let two servers share a port.
void refuseTakenPort(socket_t socket)
{
    const int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
}

std::string readBody(const httplib::ContentReader& read)
{
    std::string body;
    read([&](const char* bytes, size_t count) {
        body.append(bytes, count);
        return true;
    });
    return body;
}

void answerForm(const std::string& form, const std::string& passphrase, httplib::Response& response)
{
    httplib::Params fields;
    httplib::detail::parse_query_text(form, fields);
    const auto sealed = fields.find("q");
    const auto json = sealed != fields.end() ? openRequest(sealed->second, passphrase) : std::nullopt;
    if (json)
        return response.set_content(answer(parseAnswer(*json, "Request")), "application/x-msgpack");
    report("Server: expected a form with \"q\", sealed with the passphrase of settings.json");
    response.status = 400;
}

} // namespace

LocalServer::LocalServer(const std::string& contentFolder, int port)
    : passphrase_(readSettings(Folder(contentFolder)).passphrase), http_(std::make_unique<httplib::Server>())
{
    http_->set_socket_options(refuseTakenPort);
    http_->set_tcp_nodelay(true);
    http_->set_keep_alive_max_count(1); // a connection kept open would hold a thread, and the server's end
    if (!http_->set_mount_point("/", contentFolder))
        report("Server: no content folder: ", contentFolder);

    // The body is read by hand, because the library refuses forms over 8 KB.
    http_->Post(".*", [this](auto&, auto& response, auto& read) { answerForm(readBody(read), passphrase_, response); });

    port_ = port ? (http_->bind_to_port(host, port) ? port : 0) : http_->bind_to_any_port(host);
    if (!port_)
    {
        report("Server: port ", port, " is taken");
        return;
    }
    listener_ = std::jthread([this] { http_->listen_after_bind(); });
    while (!http_->is_running())
        std::this_thread::yield();
}

LocalServer::~LocalServer()
{
    http_->stop();
}

} // namespace quillhaven
