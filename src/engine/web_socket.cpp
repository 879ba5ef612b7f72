/*
 * Runs a web socket client on Boost.Beast without a thread of its own: the callbacks come out of
 * poll(), on the thread that calls it. open() makes a Link, which goes from resolving to
 * connecting, to the handshake and then to one read after another, each step started by the
 * handler of the one before. WebSocket and Link point at each other; close() and fail() cut that
 * tie on both sides, and the handlers' shared pointers keep the Link alive while it finishes.
 */
#include "engine/web_socket.h"

#include <deque>

#include <boost/asio/ip/tcp.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

namespace engine
{

namespace beast = boost::beast;
using boost::asio::ip::tcp;

struct WebSocket::Network
{
    boost::asio::io_context context;
};

// One connection. It lives until its last handler has run, which may be after the socket has left it.
struct WebSocket::Link : std::enable_shared_from_this<Link>
{
    Link(WebSocket& owner, std::string address)
        : owner(&owner), resolver(owner.network_->context), stream(owner.network_->context)
    {
        address.erase(0, address.find("//") + 2); // "ws://"
        const size_t slash = std::min(address.find('/'), address.size());
        path = slash < address.size() ? address.substr(slash) : "/";
        host = address.substr(0, slash);
    }

    // Wraps a step so that its handler keeps the Link alive, hands an error to fail() and drops a
    // result that comes after leave().
    template <class Next>
    auto then(Next next) // unless it has failed, or nobody cares any more
    {
        return [self = shared_from_this(), next](beast::error_code error, auto&&... result) {
            if (error)
                self->fail();
            else if (self->owner)
                next(*self, result...);
        };
    }

    void connect()
    {
        const size_t colon = std::min(host.find(':'), host.size());
        const std::string port = colon < host.size() ? host.substr(colon + 1) : "80";
        resolver.async_resolve(host.substr(0, colon), port, then([](Link& link, const auto& places) {
                                   tcpOf(link).expires_after(std::chrono::seconds(30));
                                   tcpOf(link).async_connect(
                                       places, link.then([](Link& link, const auto&...) { link.shakeHands(); }));
                               }));
    }

    void shakeHands()
    {
        using beast::websocket::stream_base;
        // The websocket stream keeps its own timeouts from here on; the 30 seconds of the TCP
        // layer would otherwise cut the connection later.
        tcpOf(*this).expires_never();
        stream.set_option(stream_base::timeout::suggested(beast::role_type::client));
        stream.async_handshake(host, path, then([](Link& link) {
                                   // Set before onOpen, so that a send() from within it is not
                                   // lost.
                                   link.isOpen = true;
                                   if (link.owner->onOpen)
                                       link.owner->onOpen();
                                   link.read();
                               }));
    }

    void read()
    {
        stream.async_read(received, then([](Link& link, size_t) {
                              const std::string text = beast::buffers_to_string(link.received.data());
                              // async_read appends to the buffer, so without this the next text
                              // would begin with the last one.
                              link.received.clear();
                              if (link.owner->onText)
                                  link.owner->onText(text);
                              link.read();
                          }));
    }

    void send(std::string text)
    {
        // One write may be under way at a time: a text that finds the queue empty starts it, later
        // ones wait for its handler. Asio holds just a pointer to the text, so it stays at the
        // front until it is written, and push_back on a deque doesn't move it.
        toSend.push_back(std::move(text));
        if (toSend.size() == 1)
            write();
    }

    void write() // also for nobody: what was sent before the end still leaves
    {
        const auto sent = [self = shared_from_this()](beast::error_code error, size_t) {
            if (error)
                return self->fail();
            self->toSend.pop_front();
            if (!self->toSend.empty())
                self->write();
            else if (!self->owner)
                self->end();
        };
        stream.async_write(boost::asio::buffer(toSend.front()), sent);
    }

    void leave()
    {
        owner = nullptr;
        // Before the handshake is done, closing the TCP stream breaks off the step under way. With
        // texts still waiting, write() calls end() after the last one.
        if (!isOpen)
            tcpOf(*this).close();
        else if (toSend.empty())
            end();
    }

    void end()
    {
        stream.async_close(beast::websocket::close_code::normal, [self = shared_from_this()](beast::error_code) {});
    }

    void fail()
    {
        tcpOf(*this).close();
        // A read and a write can both fail; emptying owner lets just the first of them tell. link_
        // is cleared before onClose, so that onClose may call open().
        WebSocket* told = std::exchange(owner, nullptr);
        if (!told)
            return;
        told->link_ = nullptr;
        if (told->onClose)
            told->onClose();
    }

    static beast::tcp_stream& tcpOf(Link& link) { return beast::get_lowest_layer(link.stream); }

    WebSocket* owner; // none once it has left
    tcp::resolver resolver;
    beast::websocket::stream<beast::tcp_stream> stream;
    std::string host, path; // the host with its port
    beast::flat_buffer received;
    std::deque<std::string> toSend;
    bool isOpen = false;
};

WebSocket::WebSocket() : network_(std::make_unique<Network>())
{}

WebSocket::~WebSocket()
{
    close();
    poll();
}

void WebSocket::open(const std::string& address)
{
    close();
    link_ = std::make_shared<Link>(*this, address);
    link_->connect();
}

void WebSocket::send(std::string text)
{
    if (link_ && link_->isOpen)
        link_->send(std::move(text));
}

void WebSocket::close()
{
    if (const auto left = std::exchange(link_, nullptr))
        left->leave();
}

void WebSocket::poll()
{
    // A context that has run out of work stays stopped, and poll() would do nothing without this.
    network_->context.restart();
    network_->context.poll();
}

} // namespace engine
