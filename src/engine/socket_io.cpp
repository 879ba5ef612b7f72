/*
 * Takes one web socket through the socket.io handshake and hands the server's events to handlers
 * by name. connect() starts a coroutine that opens the socket and waits; on_update() polls the
 * socket and watches for silence, and packets reach read(), which sets open_ and trying_ and so
 * decides the attempt. Handlers have to be set after connect(), as it clears them.
 */
#include "engine/socket_io.h"

#include "engine/json.h"

namespace engine
{

namespace
{

// What packets begin with
constexpr std::string_view rules = "0", ending = "1", ping = "2", connected = "40", disconnected = "41", event = "42",
                           refused = "44";

} // namespace

std::string eventPacket(const OrderedJson& nameAndValue)
{
    return std::string(event) + writeJson(nameAndValue);
}

SocketIo::SocketIo()
{
    socket_.onText = [this](const std::string& packet) { read(packet); };
    socket_.onClose = [this] { end(); };
}

void SocketIo::connect(const std::string& address, const OrderedJson& whoAsks)
{
    close();
    handlers_.clear();
    address_ = address + "socket.io/?EIO=4&transport=websocket";
    greeting_ = std::string(connected) + writeJson(whoAsks);
    active_ = true;
    restart(connecting_, Connect());
}

// Makes up to six attempts, attempts_ 0 to 5, with 0.3 seconds after each failure. If all fail,
// active_ goes false and no event tells of it.
Sequence SocketIo::Connect()
{
    constexpr int most = 5;
    constexpr double pause = 0.3;
    const auto isDecided = [this] { return !trying_; };
    while (attempts_ <= most)
    {
        trying_ = true;
        heard_ = std::chrono::steady_clock::now();
        patience_ = std::chrono::seconds(30);
        socket_.open(address_);
        co_await until(isDecided);
        if (open_)
            co_return;
        ++attempts_;
        co_await seconds(pause);
    }
    active_ = false;
}

void SocketIo::emit(std::string_view name)
{
    if (open_)
        socket_.send(eventPacket(OrderedJson::array({name})));
}

void SocketIo::emit(std::string_view name, const OrderedJson& value)
{
    if (open_)
        socket_.send(eventPacket(OrderedJson::array({name, value})));
}

void SocketIo::close()
{
    connecting_.stop();
    socket_.close();
    active_ = open_ = trying_ = false;
    attempts_ = 0;
}

void SocketIo::on_update()
{
    socket_.poll();
    if ((open_ || trying_) && std::chrono::steady_clock::now() - heard_ > patience_)
    {
        socket_.close();
        end();
    }
}

void SocketIo::read(const std::string& packet)
{
    heard_ = std::chrono::steady_clock::now();
    const auto is = [&](std::string_view kind) { return packet.starts_with(kind); };
    if (is(rules))
    {
        // From here on the server may be silent for an interval plus a timeout: 25000 and 20000
        // give 45 seconds, in place of the 30 for the handshake.
        const Answer told = parseAnswer(packet.substr(1), "Socket.io: the server's rules");
        patience_ = std::chrono::milliseconds(told["pingInterval"].AsInt() + told["pingTimeout"].AsInt());
        socket_.send(greeting_);
    }
    else if (is(ping))
        socket_.send("3" + packet.substr(1));
    else if (is(connected))
    {
        open_ = true;
        trying_ = false;
        tell("connect");
    }
    else if (is(event))
    {
        // Whatever stands between 42 and the bracket is skipped; without a bracket the text to
        // parse is empty.
        const Answer content = parseAnswer(packet.substr(std::min(packet.find('['), packet.size())), "Socket.io event");
        tell(content[0].AsText(), content[1]);
    }
    else if (is(ending) || is(disconnected) || is(refused))
    {
        socket_.close();
        end();
    }
}

void SocketIo::tell(const std::string& name, const Answer& value)
{
    const auto found = handlers_.find(name);
    if (found == handlers_.end())
        return;
    const Handler handler = found->second; // it may connect anew
    handler(value);
}

// The exchange lets only the first call after a connection tell "disconnect". After a failed
// attempt active_ stays true, and Connect() tries again.
void SocketIo::end()
{
    trying_ = false;
    if (!std::exchange(open_, false))
        return;
    // Cleared before the event, as its handler may call connect(), which sets it again.
    active_ = false;
    tell("disconnect");
}

} // namespace engine
