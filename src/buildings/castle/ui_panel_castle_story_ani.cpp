/*
 * Plays a page of the story, then its conversation, then the popup for the castle's new level.
 * StartCastleStoryAni fills in the texts and replays the tweens; when the background's tween ends,
 * or the player closes the page sooner, CloseCastleStoryAni leads on. A page without a
 * conversation skips to the level, and without a castle no level is told.
 */
#include "buildings/castle/ui_panel_castle_story_ani.h"

#include "buildings/upgrades/ui_build_level_up_popup.h"
#include "guild/chat/socket_io_manager.h"
#include "tutorial/ui_conv.h"
#include "ui/open_screen.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/ui_panel_loading.h"

namespace quillhaven
{

namespace
{

void TellCastleLevel(const FieldUnitPtr& castle)
{
    if (castle)
        OpenScreen<UIBuildLevelUpPopup>()->UIBuildLevelUpPopupStart(castle);
}

void Tell(const s_CastleStoryData& story, const FieldUnitPtr& castle)
{
    const auto talk = OpenScreen<UIConv>();
    talk->StartOpenConvCastleStory(story.conv_index, story.title, story.bgm);
    // The lambda holds the castle itself, so the level can still be told when the talk ends, long
    // after the page has closed.
    if (castle)
        talk->UIConvEndCallBack = [castle](int) { TellCastleLevel(castle); };
}

} // namespace

const GameScreen<UIPanelCastleStoryAni> castleStoryAniScreen{e_UiPanel_CastleStoryAni, "UIPanelCastleStoryAni"};

void UIPanelCastleStoryAni::describe(Class<UIPanelCastleStoryAni> c)
{
    using T = UIPanelCastleStoryAni;
    c.fields<&T::titleLabel, &T::contentLabel>();
    c.field<&T::titleTweenAlpha>("title").field<&T::titleTweenScale>("title");
    c.field<&T::closeTweenAlpha>("page");
    c.field<&T::titleCloseTweenScale>("page");
    c.field<&T::closeBGTweenAlpha>("back");
    c.click("back", &T::CloseCastleStoryAni);
}

void UIPanelCastleStoryAni::on_create()
{
    closeBGTweenAlpha->onFinish = {callOf(this, &UIPanelCastleStoryAni::CloseCastleStoryAni)};
}

void UIPanelCastleStoryAni::StartCastleStoryAni(const s_CastleStoryData& story, const FieldUnitPtr& castle)
{
    if (const auto chat = SocketIOManager::Instance()->uiChat)
        chat->setActive(false);
    castleStory = story;
    fieldUnit = castle;
    titleLabel->text = story.title;
    contentLabel->text = story.content;
    // All are started over by hand, since the same panel can be shown again after its tweens have
    // run out.
    for (Tween* tween :
         std::initializer_list<Tween*>{titleTweenAlpha.get(), titleTweenScale.get(), titleCloseTweenScale.get(),
                                       closeTweenAlpha.get(), closeBGTweenAlpha.get()})
        tween->replay();
    HVSoundManager::Instance()->StartSound(story.title_sound);
}

void UIPanelCastleStoryAni::CloseCastleStoryAni()
{
    // Moves the castle out of the panel, so its new level can't be told a second time by a later
    // close.
    const auto castle = std::exchange(fieldUnit, nullptr);
    // A copy, because the conversation starts later and castleStory may hold another page by then.
    const s_CastleStoryData story = castleStory;
    UiManager::Instance()->CloseUiPanelGameObj(object()); // before anybody speaks, who closes all other screens
    if (story.conv_index <= 0)
        return TellCastleLevel(castle);
    const auto black = OpenScreen<UIPanelLoading>(); // until the first line
    black->UseBlackScreen(true);
    black->later(0, [story, castle] { Tell(story, castle); });
}

} // namespace quillhaven
