// The player takes a picture of the town, keeps it and sends it to friends.
#include "engine/services.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

class Photo : public InTown
{
protected:
    struct Album : Gallery
    {
        std::vector<std::string> kept;

        void save(const std::string& file, std::string_view, std::function<void(bool)> done) override
        {
            kept.push_back(file);
            done(true);
        }
    };
    struct Letters : engine::Share
    {
        std::vector<std::string> sent;

        void picture(const std::string& file, std::string_view, std::string_view) override { sent.push_back(file); }
    };

    Photo()
    {
        Services& services = player->game.services;
        services.gallery = std::make_unique<Album>();
        services.share = std::make_unique<Letters>();
        album = static_cast<Album*>(services.gallery.get());
        letters = static_cast<Letters*>(services.share.get());
    }

    Album* album = nullptr;
    Letters* letters = nullptr;
};

TEST_F(Photo, IsTakenKeptAndSent)
{
    FieldInputManager::Instance()->SelectUnitObjectScreenShot();
    player->wait(1);
    show("photo-view");
    tap("Buttons/ok");
    player->wait(1);
    show("photo");
    tap("saveBtn");
    show("photo-kept");
    EXPECT_TRUE(player->sees("It's with your pictures now."));
    player->tap("saveBtn"); // while the first one is at work
    tap("shareBtn");
    ASSERT_EQ(album->kept.size(), 1u);
    EXPECT_EQ(letters->sent, album->kept);
    EXPECT_TRUE(std::filesystem::exists(album->kept.front()));
    player->wait(2);
    tap("saveBtn");
    EXPECT_EQ(album->kept.size(), 2u);
    tap("cancelBtn");
    EXPECT_FALSE(IsOpen(e_UiPanel_ScreenShotShare));
}

} // namespace
