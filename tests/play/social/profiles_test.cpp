// Players' cards: what they say of themselves, their icon and their photo.
#include "engine/services.h"
#include "social/friends/social_manager.h"
#include "social/profiles/ui_panel_user_info.h"
#include "tests/play/bad_day.h"
#include "ui/ui_main.h"

namespace
{

using namespace quillhaven;

class Profiles : public InTown
{
protected:
    struct OnePicture : Gallery
    {
        void pick(std::string_view, std::function<void(std::string)> done) override { done(file); }

        std::string file;
    };

    Profiles() : InTown([](Account& player) { player.level = 12; }) { openCard(); }

    void comeBack()
    {
        enter();
        openCard();
    }

    void openCard()
    {
        tap("expLabel");
        player->wait(1);
    }

    std::string aPicture()
    {
        Texture picture(300, 200);
        for (int x = 0; x < 300; ++x)
            for (int y = 0; y < 200; ++y)
                picture.setPixel(x, y, x < 150 ? Color{1, 0, 0, 1} : Color{0, 0, 1, 1});
        const std::string file = folder + "/picture.png";
        picture.savePng(file);
        return file;
    }

    static int icon() { return UserDataManager::Instance()->ProfileIndex(); }
    TexturePtr photo() const { return SocialManager::Instance()->GetPhotoProfileThumbnail(me); }
};

TEST_F(Profiles, WordsAndIconAreKept)
{
    show("card-own");
    const std::string standardWords = "Nice to see you!", erased(standardWords.size(), '\b');
    tap("introInput");
    player->type(erased + "\n");
    player->wait(0.5);
    EXPECT_TRUE(player->sees(standardWords)) << "again";
    tap("introInput");
    player->type(erased + "It's \"turnips first\".\n");
    player->wait(1);
    tap("profileBtn");
    player->wait(1);
    show("card-icons");
    tap("Right"); // a hen
    tap("changeBtn");
    EXPECT_EQ(icon(), 3);

    comeBack();
    EXPECT_EQ(icon(), 3);
    EXPECT_TRUE(player->sees("It's \"turnips first\"."));
}

TEST_F(Profiles, ANameIsAskedForUntilNobodyElseHasIt)
{
    const auto choose = [this](const std::string& name) {
        tap("nickNameInput");
        player->type(name);
        tap("UIPanelPopupNickName/okBtn");
        player->waitToSee("Is this your name?");
        tap("OK");
        player->wait(0.5);
    };
    server.change(me, [](Account& other) { other.nickname = "Rosie"; });
    forget();
    enter();
    changeAccount([](Account& newcomer) { newcomer.level = 12; });
    comeBack();
    tap("nickNameBtn");
    choose("Rosie");
    EXPECT_TRUE(player->sees("This name can't be used."));
    choose("Posy");
    EXPECT_FALSE(IsOpen(e_UiPanel_PopupNickName));
    EXPECT_EQ(UserDataManager::Instance()->NickName(), "Posy");
    EXPECT_TRUE(player->sees("Posy")) << "on the card";
}

TEST_F(Profiles, AStrangersCardNamesTheirGuildAndMakesAFriend)
{
    constexpr int64_t ambrose = 102;
    closeAll();
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(me, false); // from their own stall
    EXPECT_EQ(world().find("charParent")->childCount(), 1u) << "the game knows what they wear";
    player->wait(0.5);
    show("card-own-stall");
    EXPECT_TRUE(player->sees("My card"));
    closeAll();
    OpenScreen<UIPanelUserInfo>()->StartUIPanelUserInfo(ambrose, true);
    player->waitToSee("The Early Birds");
    EXPECT_TRUE(player->sees("A good morning!")) << "all that Ambrose says";
    player->wait(0.5);
    EXPECT_EQ(world().find("charParent")->childCount(), 1u) << "Ambrose himself";
    show("card-stranger");
    tap("friendBtn");
    tap("okBtn");
    player->wait(0.5);
    show("card-friend");
    EXPECT_TRUE(SocialManager::Instance()->IsMyFriendByFriendUserID(ambrose));
}

TEST_F(Profiles, APhotoIsCutSentAndRemoved)
{
    auto gallery = std::make_unique<OnePicture>();
    gallery->file = aPicture();
    player->game.services.gallery = std::move(gallery);
    tap("photoMenuBtn");
    show("card-menu");
    tap("galleryPhotoBtn");
    player->wait(1);
    show("card-photo");
    tap("gRotationBtn");
    tap("gWorkDoneBtn");
    player->wait(2);
    EXPECT_EQ(icon(), 20);
    ASSERT_TRUE(photo());
    EXPECT_EQ(photo()->width(), 256);
    EXPECT_GT(photo()->pixel(128, 20).r, 0.8); // its left side lies above
    EXPECT_GT(photo()->pixel(128, 235).b, 0.8);
    EXPECT_EQ(UiManager::Instance()->GetUiMainScript()->userTexture->texture, photo());

    comeBack();
    player->wait(1);
    show("card-with-photo");
    ASSERT_TRUE(photo());
    tap("profileBtn");
    player->wait(1);
    EXPECT_EQ(icon(), 20) << "who looks at the icons keeps the photo";
    tap("cancelBtn");
    player->wait(1);
    tap("photoMenuBtn");
    tap("deletePhotoBtn");
    tap("OK");
    EXPECT_EQ(icon(), 1);
    EXPECT_NE(UiManager::Instance()->GetUiMainScript()->userTexture->texture->width(), 256);
    comeBack();
    EXPECT_EQ(icon(), 1);
    EXPECT_FALSE(photo());
}

} // namespace
