// Platforms on which a test's player can sign in.
#pragma once

#include <map>

#include "engine/services.h"

struct TestPlatforms : engine::SignIn
{
    bool offers(std::string_view) const override { return true; }
    bool signedIn(std::string_view platform) const override { return users.contains(platform); }
    std::string userId(std::string_view platform) const override
    {
        const auto user = users.find(platform);
        return user != users.end() ? user->second : "";
    }
    void signIn(std::string_view platform, const std::vector<std::string>&, std::function<void(bool)> done) override
    {
        if (accept)
            users[std::string(platform)] = std::string(platform) + "-7";
        done(accept);
    }
    void signOut(std::string_view platform) override { users.erase(std::string(platform)); }

    std::map<std::string, std::string, std::less<>> users; // who is signed in, by platform
    bool accept = true;
};

struct TestNetwork : engine::SocialNetwork
{
    bool started() const override { return true; }
    void ask(std::string_view query, std::function<void(std::string)> done) override
    {
        done(query == "/me?fields=id" ? R"({"id": "Facebook-7"})" : picture);
    }

    std::string picture = R"({"picture": {"data": {"is_silhouette": false, "url": "https://pictures.test/7"}}})";
};

// Both take the place of the running game's.
inline TestPlatforms& useTestPlatforms()
{
    auto platforms = std::make_unique<TestPlatforms>();
    TestPlatforms& made = *platforms;
    engine::services().signIn = std::move(platforms);
    engine::services().socialNetwork = std::make_unique<TestNetwork>();
    return made;
}
