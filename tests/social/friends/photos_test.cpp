// Photos of players come from the server, each once.
#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/runtime.h"
#include "net/app_client_manager.h"
#include "social/friends/social_manager.h"
#include "tests/engine/test_server.h"

namespace
{

using namespace quillhaven;

class Photos : public testing::Test
{
protected:
    Photos()
    {
        Texture(2, 2).savePng(testing::TempDir() + "photo.png");
        http.Get("/pics/(.*)", [this](const httplib::Request& request, httplib::Response& response) {
            asked.push_back(request.matches[1]);
            response.set_content(*Folder(testing::TempDir()).read("photo.png"), "image/png");
        });
        AppClientManager::Instance()->buildType = 10;
        AppClientManager::Instance()->serverUrl = "http://" + http.start() + "/";
    }

    TexturePtr load(int64_t user, const std::string& photo)
    {
        social->LoadProfileThumbnail(user, photo);
        do
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            game.frame(0.02);
        } while (game.http.busy());
        game.frame(0.02);
        return social->GetPhotoProfileThumbnail(user);
    }

    std::vector<std::string> asked;
    TestServer<> http;
    Runtime game{{}};
    Ref<SocialManager> social = SocialManager::Instance();
};

TEST_F(Photos, AreLoadedAgainOnlyUnderANewName)
{
    const TexturePtr first = load(7, "7_1.jpg");
    EXPECT_TRUE(first);
    EXPECT_EQ(load(7, "7_1.jpg"), first);
    EXPECT_NE(load(7, "7_2.jpg"), first);
    EXPECT_EQ(asked, (std::vector<std::string>{"7_1.jpg", "7_2.jpg"}));
}

TEST_F(Photos, AreNotAskedForWhereThereAreNone)
{
    for (const auto& [user, photo] : {std::pair(7, "0"), std::pair(7, ""), std::pair(0, "7_1.jpg")})
        EXPECT_FALSE(load(user, photo));
    EXPECT_TRUE(asked.empty());
}

} // namespace
