#include "server/guild/chat_server.h"

#include <deque>
#include <set>
#include <thread>

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/websocket.hpp>

#include "engine/report.h"
#include "engine/socket_io.h"
#include "net/envelope.h"
#include "server/guild/chatter.h"

namespace quillhaven
{

namespace beast = boost::beast;
using boost::asio::ip::tcp;

namespace
{

constexpr std::chrono::seconds heartbeat{25}, patience{20};
constexpr size_t longestPacket = 16'384;

OrderedJson packetOf(const GuildLine& line)
{
    return {{"username", line.name}, {"data", line.data},  {"gtype", line.kind}, {"lvl", line.level},
            {"linenum", line.row},   {"idx", line.number}, {"userid", line.who}};
}

} // namespace

struct ChatServer::Network
{
    explicit Network(const House& house) : house(house) {}
    ~Network()
    {
        context.stop();
        if (thread.joinable())
            thread.join();
    }

    bool open(int port);
    void accept();
    void passTime();
    void tellAll();

    const House house;
    boost::asio::io_context context;
    tcp::acceptor acceptor{context};
    boost::asio::steady_timer second{context};
    std::set<std::shared_ptr<Visitor>> visitors;
    std::thread thread;
};

struct ChatServer::Visitor : std::enable_shared_from_this<Visitor>
{
    Visitor(Network& network, tcp::socket socket) : network(network), stream(std::move(socket)), pulse(network.context)
    {}

    template <class Next>
    auto then(Next next) // or they are gone
    {
        return [self = shared_from_this(), next](beast::error_code error, auto&&... result) {
            if (error)
                self->leave();
            else
                next(*self, result...);
        };
    }

    void enter()
    {
        stream.read_message_max(longestPacket);
        stream.set_option(beast::websocket::stream_base::timeout::suggested(beast::role_type::server));
        stream.async_accept(then([](Visitor& visitor) {
            const OrderedJson rules{{"sid", newKey()},
                                    {"upgrades", OrderedJson::array()},
                                    {"pingInterval", std::chrono::milliseconds(heartbeat).count()},
                                    {"pingTimeout", std::chrono::milliseconds(patience).count()},
                                    {"maxPayload", longestPacket}};
            visitor.send("0" + writeJson(rules));
            visitor.ping();
            visitor.read();
        }));
    }

    void leave()
    {
        pulse.cancel();
        beast::get_lowest_layer(stream).close();
        network.visitors.erase(shared_from_this());
    }

    void ping() // whoever has not answered the last one is gone
    {
        pulse.expires_after(heartbeat);
        pulse.async_wait([self = shared_from_this()](beast::error_code error) {
            if (error)
                return;
            if (!std::exchange(self->isAwake, false))
                return self->leave();
            self->send("2");
            self->ping();
        });
    }

    void read()
    {
        stream.async_read(received, then([](Visitor& visitor, size_t) {
                              const std::string packet = beast::buffers_to_string(visitor.received.data());
                              visitor.received.clear();
                              visitor.isAwake = true;
                              guarded("Chat server", [&] { visitor.take(packet); });
                              visitor.read();
                          }));
    }

    void send(std::string packet)
    {
        toSend.push_back(std::move(packet));
        if (toSend.size() == 1)
            write();
    }

    void write()
    {
        stream.async_write(boost::asio::buffer(toSend.front()), then([](Visitor& visitor, size_t) {
                               visitor.toSend.pop_front();
                               if (!visitor.toSend.empty())
                                   visitor.write();
                           }));
    }

    void take(const std::string& packet)
    {
        const std::lock_guard lock(network.house.turn);
        if (packet.starts_with("40"))
            return greet(packet.substr(2));
        if (!packet.starts_with("42") || player == 0)
            return;
        const Answer event = parseAnswer(packet.substr(std::min(packet.find('['), packet.size())), "Chat server");
        const std::string name = event[0].AsText();
        if (name == "adduser")
            join(event[1]);
        else if (name == "sendchat")
            hear(event[1]);
        else if (name == "msgcount")
            markRead(event[1]["idx"].AsInt());
    }

    void greet(const std::string& whoAsks)
    {
        const Answer guest = whoAsks.empty() ? Answer() : parseAnswer(whoAsks, "Chat server");
        const Account* known = network.house.accounts.byGuid(guest["userid"].AsInt());
        if (!known || known->sessionKey.empty() || openRequest(guest["q"].AsText(), known->sessionKey) != "chat")
            return send("44" + writeJson({{"message", "Who is there?"}}));
        player = known->guid;
        send("40" + writeJson({{"sid", newKey()}}));
    }

    Account& account() const { return *network.house.accounts.byGuid(player); }

    // In the room of another guild, as a visitor of one of its members, they only hear themselves.
    bool isAtHome() const { return room != 0 && account().part<Guild>().number == room; }

    void join(const Answer& who)
    {
        room = who["userid"].AsInt() == player ? Number(who["room"]) : 0;
        name = who["username"].AsText();
        told = ofGuild<GuildChat>(account()).last;
    }

    void hear(const Answer& said)
    {
        const GuildLine line{.who = player,
                             .name = name,
                             .data = said["data"].AsText(),
                             .level = Number(said["lvl"]),
                             .kind = Number(said["gtype"]),
                             .row = Number(said["linenum"])};
        if (!isAtHome())
            return send(eventPacket({"updatechat", packetOf(line)}));
        hearPlayer(account(), network.house.tables, line);
        network.house.accounts.save();
        network.tellAll();
    }

    void markRead(int64_t number)
    {
        GuildChat& chat = ofGuild<GuildChat>(account());
        chat.read = std::clamp(number, chat.read, chat.last);
        network.house.accounts.save();
    }

    void tell()
    {
        if (!isAtHome())
            return;
        for (const GuildLine& line : ofGuild<GuildChat>(account()).lines)
            if (line.number > told)
            {
                told = line.number;
                send(eventPacket({"updatechat", packetOf(line)}));
            }
    }

    Network& network;
    beast::websocket::stream<beast::tcp_stream> stream;
    boost::asio::steady_timer pulse;
    beast::flat_buffer received;
    std::deque<std::string> toSend;
    bool isAwake = true;

    int64_t player = 0; // 0: has not said yet who they are
    int room = 0;       // of this guild
    std::string name;
    int64_t told = 0; // up to this line
};

bool ChatServer::Network::open(int port)
{
    const tcp::endpoint place(boost::asio::ip::address_v4::loopback(), uint16_t(port));
    beast::error_code error;
    acceptor.open(place.protocol());
    acceptor.set_option(tcp::acceptor::reuse_address(true));
    acceptor.bind(place, error);
    if (!error)
        acceptor.listen(boost::asio::socket_base::max_listen_connections, error);
    if (!error)
    {
        accept();
        passTime();
    }
    return !error;
}

void ChatServer::Network::accept()
{
    acceptor.async_accept([this](beast::error_code error, tcp::socket socket) {
        if (!error)
            (*visitors.insert(std::make_shared<Visitor>(*this, std::move(socket))).first)->enter();
        accept();
    });
}

// Each second the members have a chance to say something.
void ChatServer::Network::passTime()
{
    second.expires_after(std::chrono::seconds(1));
    second.async_wait([this](beast::error_code) {
        const std::lock_guard lock(house.turn);
        guarded("Chat server", [this] {
            bool isNews = false;
            for (const auto& visitor : visitors)
                isNews |= visitor->isAtHome() && letMembersTalk(visitor->account(), house.tables);
            if (isNews)
                house.accounts.save();
            tellAll();
        });
        passTime();
    });
}

void ChatServer::Network::tellAll()
{
    for (const auto& visitor : visitors)
        visitor->tell();
}

ChatServer::ChatServer(const House& house) : house_(house)
{}

ChatServer::~ChatServer() = default;

void ChatServer::listen(int port)
{
    auto network = std::make_unique<Network>(house_);
    if (!network->open(port))
        return report("Server: port ", port, " is taken, so nobody can chat");
    port_ = network->acceptor.local_endpoint().port();
    network->thread = std::thread([network = network.get()] { network->context.run(); });
    const std::lock_guard lock(house_.turn);
    network_ = std::move(network);
}

// Its thread may still be waiting for its turn.
void ChatServer::goAway()
{
    std::unique_lock lock(house_.turn);
    auto leaving = std::move(network_);
    lock.unlock();
    leaving.reset();
    if (port_)
        held_.emplace(port_);
}

void ChatServer::comeBack()
{
    listen(port_);
    held_.reset();
}

void ChatServer::tellNews()
{
    if (network_)
        boost::asio::post(network_->context, [network = network_.get()] {
            const std::lock_guard lock(network->house.turn);
            guarded("Chat server", [=] { network->tellAll(); });
        });
}

} // namespace quillhaven
