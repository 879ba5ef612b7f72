// What the game does with the device: words below films, invitations, pictures of the player's own.
#include <filesystem>

#include "core/app_services.h"
#include "core/remote_config_manager.h"
#include "core/subtitles.h"
#include "core/video_player_manager.h"
#include "engine/json.h"
#include "engine/picture_maker.h"
#include "engine/preferences.h"
#include "services/device/image_video_pick_manager.h"
#include "services/device/native_text_share.h"
#include "services/device/ui_panel_android_permission.h"
#include "services/device/ui_panel_video.h"
#include "services/options/language_popup.h"
#include "services/options/ui_panel_credit.h"
#include "services/options/ui_panel_focus_obj_script.h"
#include "tests/account/saved_game.h"
#include "tests/core/label_texts.h"
#include "tests/ui/screens.h"
#include "town/people/figures.h"
#include "ui/open_screen.h"

namespace
{

using namespace quillhaven;

TEST(Subtitles, AreReadAsPeopleWriteThem)
{
    const struct
    {
        const char* text;
        Video::Subtitles timeline;
    } cases[] = {
        {"1\n00:00:01,000 --> 00:00:04,500\nHello\n\n", {{1000, "Hello"}, {4500, ""}}},
        {"1\r\n00:00:01,000 --> 00:00:02,000\r\nOne\r\n\r\n2\r\n00:00:02,000 --> 00:00:03,000\r\nTwo",
         {{1000, "One"}, {2000, "Two"}, {3000, ""}}},
        {"00:00:01.5 -> 00:00:02\nA field\\nin spring\nis green -> soon", // the last line is still text
         {{1500, "A field\nin spring\nis green -> soon"}, {2000, ""}}},
        {"00:00:01,000 --> soon\nNobody knows when", {}},
        {"", {}},
    };
    for (const auto& each : cases)
        EXPECT_EQ(TimelineOf(ParseSubtitleSRT(each.text)), each.timeline) << each.text;
}

TEST(Subtitles, StandAsLongAsTheyAreSaid)
{
    SRTParser words;
    words.Load("00:00:01,000 --> 00:00:02,000\nOne\n\n00:00:03,000 --> 00:00:04,000\nTwo");
    const std::pair<int, const char*> heard[] = {{0, ""},    {1000, "One"}, {1999, "One"},
                                                 {2000, ""}, {3500, "Two"}, {9000, ""}};
    for (const auto& [time, text] : heard)
        EXPECT_EQ(words.GetForTime(time), text) << time;
}

struct Projector : Video
{
    std::function<void(bool skipped)> ended;
    std::string file;
    bool canSkip = false;

    void play(const std::string& film, const VideoTexts&, std::function<void(bool)> done) override
    {
        file = film;
        ended = std::move(done);
    }
    void showSkipButton() override { canSkip = true; }
};

class DeviceTest : public SavedGame
{
protected:
    DeviceTest()
    {
        setTexts({{89, "OK"}, {1740, "Come! "}, {1741, "Code: "}, {1928, "Get it here"}, {54070, "Copied"}});
    }

    Ref<Object> root() { return UiManager::Instance()->GetUiRoot2D(); }
};

TEST_F(DeviceTest, TheFilmPlaysOnceAndCanBeSkipped)
{
    auto video = std::make_unique<Projector>();
    Projector& projector = *video;
    services().video = std::move(video);
    const auto film = VideoPlayerManager::Instance();
    film->PlayIntroVideo();
    EXPECT_TRUE(film->isPlayIntro);
    EXPECT_TRUE(projector.file.ends_with("intro_1.mp4"));
    EXPECT_EQ(preferences().number("IntroMovePlay"), 1);
    player.wait(0.1);
    EXPECT_TRUE(projector.canSkip);
    EXPECT_TRUE(root()->child("FilmCover"));
    projector.ended(true);
    EXPECT_FALSE(film->isPlayIntro);
    player.wait(0.1);
    EXPECT_FALSE(root()->child("FilmCover"));

    services().video = std::make_unique<Video>(); // a device that shows none
    film->PlayIntroVideo();
    EXPECT_FALSE(film->isPlayIntro) << "nobody waits for it";
}

TEST_F(DeviceTest, TheGamePlaysAFilmOfItsOwn)
{
    pictureMaker = drawFigure; // people stand in it
    const auto film = OpenScreen<UIPanelVideo>();
    film->StartVideo();
    player.wait(2);
    EXPECT_TRUE(film);
    player.wait(4);
    EXPECT_FALSE(film) << "it ends by itself";
}

TEST_F(DeviceTest, AnInvitationGoesToTheClipboardWhereNobodyTakesIt)
{
    struct Pocket : Clipboard
    {
        std::string* kept;
        void setText(const std::string& text) override { *kept = text; }
    };
    std::string kept;
    auto pocket = std::make_unique<Pocket>();
    pocket->kept = &kept;
    services().clipboard = std::move(pocket);
    auto& share = root()->add<NativeTextShare>();
    share.ShareText();
    share.ShareText(); // a hasty finger
    player.wait(0.5);
    EXPECT_TRUE(kept.starts_with("Come! Code: ")) << kept;
    EXPECT_TRUE(kept.ends_with("\n\nGet it here")) << kept;
    EXPECT_TRUE(player.sees("Copied"));
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 1);
}

struct Album : Gallery
{
    std::vector<std::string> files;
    std::optional<std::vector<std::string>> pictures(std::string_view) const override { return files; }
};

TEST_F(DeviceTest, PicturesAreChosenFromTheGamesOwnList)
{
    const std::string large = folder + "/large.png", small = folder + "/small.png";
    Texture(3000, 1500).savePng(large);
    Texture(40, 30).savePng(small);
    auto album = std::make_unique<Album>();
    album->files = {large, small};
    services().gallery = std::move(album);

    const auto picker = ImageVideoPickManager::Instance();
    picker->PickImage();
    player.waitUntil([] { return !jobs().busy(); });
    player.pressBack();
    player.wait(0.5);
    EXPECT_FALSE(picker->ImgTex()) << "none was chosen";

    picker->PickImage();
    player.wait(0.1);
    player.tap("Left");
    player.waitUntil([&] { return bool(picker->ImgTex()); });
    EXPECT_EQ(picker->ImgTex()->width(), 2048);
    EXPECT_EQ(picker->ImgTex()->height(), 1024);
    EXPECT_TRUE(IsOpen(e_UiPanel_PhotoEdit));
}

TEST_F(DeviceTest, APermissionIsGivenInTheDevicesSettings)
{
    struct Doorman : Permissions
    {
        int* opened;
        void openSettings() override { ++*opened; }
    };
    int opened = 0;
    auto doorman = std::make_unique<Doorman>();
    doorman->opened = &opened;
    services().permissions = std::move(doorman);
    UIPanelAndroidPermission::Get();
    player.tap("gCancelBtn");
    player.wait(0.5);
    EXPECT_EQ(opened, 0);
    UIPanelAndroidPermission::Get();
    player.tap("gConfigBtn");
    EXPECT_EQ(opened, 1);
}

struct Newsroom : RemoteConfig
{
    std::string page;
    int fetches = 0;

    void start(std::function<void(bool)> done) override { done(true); }
    void fetch(const OrderedJson&, int, std::function<void()> done) override
    {
        ++fetches;
        done();
    }
    std::string value(std::string_view key) const override { return key == "Notice_Links" ? page : ""; }
};

TEST_F(DeviceTest, RemoteValuesAreFetchedOnceAndMayOpenAPage)
{
    std::vector<std::string> opened;
    services().openAddress = [&](const std::string& address) { opened.push_back(address); };
    InitRemoteConfig();
    EXPECT_FALSE(RemoteConfigManager::Instance()->IsInitialized) << "the device has no such service";

    auto newsroom = std::make_unique<Newsroom>();
    newsroom->page = "https://news.test";
    const int& fetches = newsroom->fetches;
    services().remoteConfig = std::move(newsroom);
    InitRemoteConfig();
    InitRemoteConfig();
    EXPECT_EQ(fetches, 1);
    EXPECT_TRUE(RemoteConfigManager::Instance()->IsFetchCompleted);
    EXPECT_EQ(opened, std::vector<std::string>{"https://news.test"});
}

TEST_F(DeviceTest, SomeScreensCloseByThemselves)
{
    int halfway = 0, over = 0;
    const auto focus = OpenScreen<UIPanelFocusObjScript>();
    focus->StartUIPanelFocusObjScript(nullptr, 1);
    focus->CenterTimeCallBack = [&] { ++halfway; };
    focus->EndTimeCallBack = [&] { ++over; };
    player.wait(0.7);
    EXPECT_EQ(halfway, 1);
    EXPECT_EQ(over, 0);
    player.wait(0.5);
    EXPECT_EQ(over, 1);
    EXPECT_FALSE(IsOpen(e_UiPanel_FocusObj));

    OpenScreen<UIPanelCredit>()->StartPanelCredit();
    player.wait(1);
    EXPECT_TRUE(IsOpen(e_UiPanel_Credit));
    player.wait(60);
    EXPECT_FALSE(IsOpen(e_UiPanel_Credit));
}

TEST_F(DeviceTest, TheSmallChoiceOfLanguagesMarksTheCurrentOne)
{
    const auto choice = OpenScreen<UIPanelPopupLanguage>();
    choice->StartUIPanelPopupLanguage();
    const vec3 mark = choice->object().child("checkTransform")->position();
    EXPECT_EQ(mark.y, choice->object().child("english")->position().y);
    player.tap("english"); // nothing to do
    EXPECT_EQ(UiManager::Instance()->ActivePanelCount(), 1);
}

} // namespace
