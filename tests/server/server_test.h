// A server and a device that plays on it.
#pragma once

#include <gtest/gtest.h>
#include <httplib.h>

#include "engine/json.h"
#include "net/check_value.h"
#include "net/envelope.h"
#include "net/settings.h"
#include "server/local_server.h"
#include "server/modes.h"

// Somebody who asks a server without a game.
class Caller
{
protected:
    using Json = engine::Json;

    // The port is read here, so the server must already be there when a Caller is made.
    explicit Caller(const quillhaven::LocalServer& server) : client("127.0.0.1", server.port()) {}

    // The answer's data; null when no whole answer came.
    Json ask(const std::string& mode, const Json& data = Json::array())
    {
        // Counts up from 1, so requests made this way differ in their ping. Whoever wants to
        // repeat one gives the ping to the overload below.
        return ask(mode, data, {std::to_string(++lastRequest)});
    }
    Json ask(const std::string& mode, const Json& data, const Json& ping)
    {
        // The whole answer replaces the last one, so read the code in reply before asking again.
        reply = post(engine::writeJson({{"mode", mode}, {"data", data}, {"ping", ping}, {"skey", sessionKey}}));
        return reply.value("data", Json());
    }

    Json post(const std::string& request)
    {
        const auto result =
            client.Post("/user.php", httplib::Params{{"q", quillhaven::sealRequest(request, passphrase)}});
        // 0 means that no answer came at all.
        status = result ? result->status : 0;
        return result ? Json::from_msgpack(result->body, true, false) : Json();
    }

    // Gives the state of the player.
    Json signIn(const std::string& socialId)
    {
        const Json data = ask("uinfo", {socialId, "1", "", ""});
        // Later requests carry this key, so signing somebody else in changes who is asking.
        sessionKey = data.at(1);
        return data.at(0);
    }

    // Makes the account without signing it in: sessionKey stays as it was until signIn() is
    // called.
    std::string beNew(const std::string& device = "this device", const std::string& country = "US")
    {
        const std::string socialId = ask("newsid", "[]").at(0);
        ask("addaccount1", {socialId, country, "2", "0", {"1", "1", "1", "0"}, device});
        return socialId;
    }

    // Nothing has been won since they signed in.
    void leaveForGood(int64_t guid, const std::string& socialId)
    {
        using namespace quillhaven;
        ask("delaccount", {guid, socialId, std::string(checkText) + std::to_string(FirstCheckNumber(guid))});
        EXPECT_EQ(reply.at("retcd"), 0);
    }

    httplib::Client client;
    // Read from the same folder as the server's content, so that both sides seal with the same
    // words.
    const std::string passphrase = quillhaven::readSettings(engine::Folder("content")).passphrase;
    std::string sessionKey;
    int lastRequest = 0;
    Json reply;
    int status = 0;
};

// A base and not a member of ServerTest, since members are built after the bases and Caller needs
// the port.
struct OneServer
{
    quillhaven::LocalServer server{"content"};
};

class ServerTest : public testing::Test, protected OneServer, protected Caller
{
protected:
    ServerTest() : Caller(server) {}
};
