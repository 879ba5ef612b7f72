// HTTP that never keeps a frame waiting. Whoever asks keeps the request and looks at it once a frame, or in a sequence:
//
//     const auto news = http.get(address, 20);
//     co_await finished(news);
//     if (news->error().empty())
//         Show(news->body());
//
// A request that nobody keeps is sent all the same. All go their way also while no frame comes, as in a minimised
// window or when something takes long: servers give up a connection on which nothing comes.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_map>

struct curl_slist;

namespace engine
{

class WebRequest
{
public:
    bool done() const { return done_; }
    int status() const { return status_; } // 0 when no answer came
    const std::string& body() const { return body_; }

    // Empty when all went well; a status of 400 or more is an error. "Couldn't" stands in it when there was no host or
    // no connection, the status when the server refused, "<html>" when a page came in place of the server's answer.
    const std::string& error() const { return error_; }

    void abort();

private:
    friend class Http;

    void end(std::string error);

    bool done_ = false;
    int status_ = 0;
    std::string body_, error_;
};

class Http
{
public:
    using Request = std::shared_ptr<WebRequest>;
    using Form = std::map<std::string, std::string>;

    Http();
    Http(const Http&) = delete;
    ~Http(); // aborts what still runs

    // A time-out of 0 seconds is none; a connection that has gone silent ends in either case.
    Request get(const std::string& address, int timeoutSeconds = 0);
    Request post(const std::string& address, const Form&, int timeoutSeconds = 0);
    Request postJson(const std::string& address, const std::string& json, int timeoutSeconds = 0);

    void poll();       // once a frame
    void wait() const; // a moment, or less when something comes
    bool busy() const; // an answer is still to come

private:
    using Transfer = void*; // libcurl's own handles are untyped
    class Transfers;

    Transfer prepare(const std::string& address, int timeoutSeconds);
    Transfer preparePost(const std::string& address, const std::string& content, int timeoutSeconds);
    Request start(Transfer);
    void dropEnded();

    std::unique_ptr<Transfers> transfers_;
    std::unordered_map<Transfer, Request> running_;
    curl_slist* const jsonHeaders_;
};

Http& http();

} // namespace engine
