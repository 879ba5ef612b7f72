#include <gtest/gtest.h>

#include "engine/http.h"

#include <openssl/x509.h>

#include "tests/engine/keeping_server.h"

namespace
{

using namespace engine;

void await(Http& http, const Http::Request& request)
{
    while (!request->done())
    {
        http.poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

class HttpTest : public testing::Test
{
protected:
    HttpTest()
    {
        answer("/text", 200, "Wheat", "text/plain");
        answer("/page", 200, "<html>Your address: 10.0.0.1</html>", "text/html");
        answer("/missing", 404, "<html>Not here</html>", "text/html");
        answer("/broken", 500, "", "text/plain");
        answer("/proxy", 502, "<html>Please sign in</html>", "text/html; charset=utf-8");
        server.Get("/half", [this](const auto&, auto& response) { server.sendHalf(response, "Wheat and barley"); });
        server.Get("/silent", [this](const auto&, auto&) { server.waitForEnd(); });
        server.Get("/moved", [](const auto&, auto& response) { response.set_redirect("/text"); });
        server.Get("/trap", [](const auto&, auto& response) { response.set_redirect("file:///etc/hostname"); });
        server.Post("/echo",
                    [](const auto& request, auto& response) { response.set_content(request.body, "text/plain"); });
        address = "http://" + server.start();
    }

    void answer(const char* path, int status, const char* text, const char* type)
    {
        server.Get(path, [=](const auto&, auto& response) {
            response.status = status;
            response.set_content(text, type);
        });
    }

    TestServer<> server;
    std::string address;
    Http http;
};

TEST_F(HttpTest, TellsWhatCameOfARequest)
{
    const struct
    {
        std::string address;
        int status;
        std::string body, error;
    } cases[] = {
        {address + "/text", 200, "Wheat", ""},
        {address + "/moved", 200, "Wheat", ""},
        {address + "/page", 200, "<html>Your address: 10.0.0.1</html>", ""},
        {address + "/missing", 404, "<html>Not here</html>", "The server answered 404"},
        {address + "/broken", 500, "", "The server answered 500"},
        {address + "/proxy", 502, "<html>Please sign in</html>", "The server answered 502 and <html>"},
        {address + "/half", 200, "Wheat an", "Transferred a partial file"},
        {address + "/trap", 302, "", "Unsupported protocol"},
        {"file:///etc/hostname", 0, "", "Unsupported protocol"},
        {"http://" + std::string(64, 'x') + "/", 0, "", "Couldn't find the host"}, // too long for a host's name
        {"http://127.0.0.1:1/", 0, "", "Couldn't connect"},
    };
    for (const auto& expected : cases)
    {
        SCOPED_TRACE(expected.address);
        const auto request = http.get(expected.address, 20);
        await(http, request);
        EXPECT_EQ(request->status(), expected.status);
        EXPECT_EQ(request->body(), expected.body);
        EXPECT_EQ(request->error(), expected.error);
    }
}

// 0.0.0.0 leads here, too, but stands for another machine.
TEST_F(HttpTest, AsksNoProxyForThisMachine)
{
    const std::string elsewhere = "http://0.0.0.0" + address.substr(address.rfind(':')) + "/text";
    server.Get("/away", [=](const auto&, auto& response) { response.set_redirect(elsewhere); });
    const auto bodyOf = [&](const std::string& path) {
        const auto request = http.get(address + path, 20);
        await(http, request);
        return request->body();
    };
    for (const char* proxy : {"http_proxy", "all_proxy"})
    {
        SCOPED_TRACE(proxy);
        setenv(proxy, "http://127.0.0.1:1", 1);
        unsetenv("no_proxy");
        EXPECT_EQ(bodyOf("/text"), "Wheat");
        EXPECT_EQ(bodyOf("/away"), "");
        setenv("no_proxy", "0.0.0.0", 1);
        EXPECT_EQ(bodyOf("/away"), "Wheat");
        unsetenv(proxy);
    }
    setenv("no_proxy", "*", 1);
}

TEST_F(HttpTest, PostsAFormWithEscapedFields)
{
    const auto request = http.post(address + "/echo", {{"q", "a+b/c=="}, {"name", "M\u00fchle & Co"}});
    await(http, request);
    EXPECT_EQ(request->body(), "name=M%C3%BChle%20%26%20Co&q=a%2Bb%2Fc%3D%3D");
}

TEST_F(HttpTest, GivesUpAfterItsTimeOut)
{
    const auto request = http.get(address + "/silent", 1);
    await(http, request);
    EXPECT_EQ(request->error(), "No answer in time");
}

TEST_F(HttpTest, AnAbortedRequestIsDoneAtOnceAndHoldsUpNoOther)
{
    const auto aborted = http.get(address + "/silent");
    http.poll();
    aborted->abort();
    EXPECT_TRUE(aborted->done());
    EXPECT_EQ(aborted->error(), "Aborted");

    const auto next = http.get(address + "/text");
    await(http, next);
    next->abort();
    EXPECT_EQ(next->error(), "");
}

TEST_F(HttpTest, GoesItsWayWhileTheGameStandsStill)
{
    std::atomic<bool> hasArrived = false;
    server.Post("/order", [&](const auto&, auto&) { hasArrived = true; });
    const auto request = http.post(address + "/order", {{"q", "1"}});
    http.poll(); // which only connects
    for (int waited = 0; !hasArrived && waited < 20'000; ++waited)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(hasArrived);
    await(http, request);
    EXPECT_EQ(request->error(), "");
}

TEST(HttpConnectionTest, AFormIsNeverSentTwice)
{
    std::vector<std::string> received;
    KeepingServer server([&](const std::string& form) {
        received.push_back(form);
        return received.size() == 1 ? std::optional<std::string>("Wheat") : std::nullopt;
    });
    const std::string address = "http://" + server.start() + "/buy";
    for (Http http; const char* asked : {"answered", "lost"})
    {
        const auto request = http.post(address, {{"q", asked}});
        await(http, request);
        EXPECT_EQ(request->error().empty(), request->body() == "Wheat");
    }
    server.end();
    EXPECT_EQ(received, (std::vector<std::string>{"q=answered", "q=lost"}));
}

TEST(HttpCertificateTest, AServerThatNobodyVouchesForIsRefused)
{
    const std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key(EVP_EC_gen("P-256"), EVP_PKEY_free);
    const std::unique_ptr<X509, void (*)(X509*)> certificate(X509_new(), X509_free);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    TestServer<httplib::SSLServer> server(certificate.get(), key.get());

    Http http;
    const auto request = http.get("https://" + server.start() + "/");
    await(http, request);
    EXPECT_EQ(request->error(), "SSL peer certificate or SSH remote key was not OK");
}

} // namespace
