// Hints that come and go by themselves, badges and notices, and the picture that the player takes of the town.
#include "ui/ui_main.h"

#include <filesystem>

#include "buildings/castle/castle_skin_toast_popup.h"
#include "buildings/three_day_tree.h"
#include "core/game_res_manager.h"
#include "core/game_time_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "data/game_data_manager.h"
#include "engine/layers.h"
#include "engine/layout.h"
#include "engine/preferences.h"
#include "engine/runtime.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "guild/hv_guild_manager.h"
#include "heroes/work/ui_town_care_ok.h"
#include "quests/achievements/ui_achieve_ok.h"
#include "quests/quest_manager.h"
#include "social/friends/frame_screen_shot.h"
#include "social/friends/ui_panel_popup_screenshot.h"
#include "town/fighters/field_event_manager.h"
#include "town/units/field_unit_manager.h"
#include "town/views/field_unit_object.h"
#include "tutorial/slots.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/time_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

constexpr float outside = 1688; // where the elephants' banner can't be seen

Ref<FieldUnitObject> InTown(const std::shared_ptr<FieldUnit>& unit)
{
    return unit && unit->cur_Prefab ? unit->cur_Prefab->get<FieldUnitObject>() : nullptr;
}

// It comes with a new level and its popups: only the time in which nothing covers it counts.
Sequence HideOnceRead(Ref<Object> hint)
{
    for (int left = 10; left > 0; left -= UiManager::Instance()->ActivePanelCount() == 0)
        co_await seconds(1);
    hint->setActive(false);
}

} // namespace

void UIMain::DescribeAlarms(Class<UIMain>& c)
{
    using T = UIMain;
    c.fields<&T::nickNameAlram, &T::nickNameAlramLabel, &T::elephantShopAlram, &T::buildNewTag, &T::buildUpgradeTag,
             &T::fieldCharacterTag, &T::optionTag, &T::postNewTag, &T::userTextureNewMark>();

    c.fields<&T::noticeIcon, &T::noticeIconCheck, &T::noticeIconTrain, &T::friendHelpBubble, &T::noticeWhaleShopIcon,
             &T::noticeWhaleShopCheck, &T::noticeWhaleShopTimeLabel, &T::noticeElephantShopIcon,
             &T::noticeElephantShopCheck, &T::notiAchieve, &T::notiTownCare>();

    c.field<&T::friendNewTag>("Button_Friend/friendNewTag");
    c.field<&T::threeDaySprite>("threeDayEvent/Sprite");
    c.field<&T::threeDayMark>("threeDayEvent/Mark");
    c.field<&T::threeDayTimeLabel>();
    const std::string point = "dgShotcutBtn/gBlessPointLabelObj", group = "dgShotcutBtn/gBlessGroupObj";
    c.field<&T::gBlessPointLabelObj>(point);
    c.field<&T::gGuildBlessPointLabel>(point + "/gGuildBlessPointLabel");
    c.field<&T::gBlessGroupObj>(group);
    c.field<&T::gBlessGroupPointLabel>(group + "/gBlessGroupPointLabel");
    c.field<&T::gBlessGroupRemainTimeLabel>(group + "/gBlessGroupRemainTimeLabel");
}

// The player may choose a name or a picture.
void UIMain::StartSwapNickNameAlarm()
{
    constexpr int texts[] = {0, 1622, 1643, 1642};
    const auto user = UserDataManager::Instance();
    if (!IsOwnTown() || user->UserLevel() < GameDataManager::swapNickNameLevel)
        return nickNameAlram->setActive(false);
    const int choice =
        (user->IsNicknameChangeable ? NICKNAME : DISABLE) | (user->IsProfilePhotoFirstTime ? PROFILE : DISABLE);
    if (choice == DISABLE)
        return;
    nickNameAlramLabel->text = Text(texts[choice]);
    nickNameAlram->setActive(true);
    restart(nickNameAlarmEnd, HideOnceRead(nickNameAlram));
}

// The elephants' banner: none of them takes an order now

void UIMain::ElephantShopAlramAction()
{
    if (elephantShopAlramPlay.lasts())
        return;
    elephantShopAlram->object().setPosition({outside + 2 * ResolutionManager::Instance()->ResVec().x, 0, 0});
    elephantShopAlram->object().setActive(true);
    elephantShopAlramPlay = start(ElephantShopAlramActionCor());
}

// It slides in from the right and out to the left. One that was interrupted goes on from where it stands.
Sequence UIMain::ElephantShopAlramActionCor()
{
    const auto slideTo = [this](float x) {
        PositionTween& tween = *elephantShopAlram;
        const vec3 from = tween.object().position();
        tween.from = from;
        tween.to = {x, 0, from.z};
        tween.resetToBeginning();
        tween.playForward();
    };
    if (elephantShopAlram->object().position().x > 0)
    {
        slideTo(0);
        co_await seconds(1);
    }
    if (elephantShopAlram->object().position().x > -outside)
    {
        slideTo(-outside - ResolutionManager::Instance()->ResVec().x);
        co_await seconds(0.3);
    }
    elephantShopAlram->setEnabled(false);
    elephantShopAlram->object().setActive(false);
}

// A picture to share

namespace
{

constexpr const char* sharedPicture = "ShareImage";

// Only one is kept. The player's own copy of it is with those who share it.
std::string KeepPicture(const Texture& picture)
{
    const std::filesystem::path former = preferences().text(sharedPicture);
    if (former.has_filename())
        playerFiles().remove(former.filename().string());
    const auto file = playerFiles().path(toText(localNow(), "yyyy-MM-dd_HH-mm-ss") + ".png");
    if (!file)
        return "";
    preferences().set(sharedPicture, file->string()); // what doesn't fit on the disk goes with the next one, too
    return picture.savePng(file->string()) ? file->string() : "";
}

} // namespace

void UIMain::ScreenShotMake()
{
    if (!Co_ScreenShot.lasts())
        Co_ScreenShot = start(ClickScreenShot());
}

// The town in a frame, as its own camera sees it: nothing of this stands on the screen.
Sequence UIMain::ClickScreenShot()
{
    co_await frameEnd();
    const auto frame = OpenScreen<FrameScreenShot>();
    frame->object().setLayers(screenshotLayer);
    frame->SetScreenShot(runtime().picture(*mainCamera()));
    co_await frameEnd();
    co_await frameEnd();
    const auto camera = instantiate("Prefabs/Q_UI_Prefabs/UICamera_render", UiManager::Instance()->GetUiRoot2D());
    camera->setLayers(screenshotLayer);
    const TexturePtr picture = runtime().picture(*camera->get<Camera>());
    camera->destroy();
    frame->SystemCloseCall();
    const std::string file = KeepPicture(*picture);
    OpenScreen<UIPanelPopupScreenshot>()->StartScreenShotShare(picture, file);
}

void UIMain::MakeScreenShot()
{
    if (const auto file = playerFiles().path("ScreenShot_" + toText(localNow(), "yyyy_MM_dd_HH_mm_ss") + ".png"))
        runtime().picture()->savePng(file->string());
}

// The tree of the three-day event, and how long it rests
void UIMain::ThreeDayTimeChk()
{
    constexpr Color resting{0.5058824f, 0.5058824f, 0.5058824f, 1};
    const auto& [tree, left, end, given] = FieldEventManager::Instance()->threeDayEventData;
    const auto treeInTown = InTown(tree);
    threeDayEvent->setActive(IsOwnTown() && given < threeDayGifts);
    const bool rests = left > Duration(1s);
    threeDayTimeLabel->object().setActive(rests);
    threeDayTimeLabel->text = IntTimeSpanToTimeStringForLab(left, "", false);
    if (const Color look = rests ? resting : Color(); look != threeDaySprite->color)
    {
        threeDaySprite->color = look;
        threeDayMark->setActive(!rests);
        if (rests && treeInTown)
            treeInTown->DeleteBalloonVisible();
    }
    if (!rests && treeInTown && tree->level <= 2 && !treeInTown->HasItemBalloon())
        treeInTown->ShowReady3dayEvent();
}

void UIMain::SetGuildBless()
{
    constexpr int blessedFloor = 5;
    const auto guild = HVGuildManager::Instance();
    const int percent = guild->gGuildDonationPercent;
    const auto end = parseInstant(guild->GetUserFloorDataByFloorIndex(blessedFloor).nextPlayEndTime);
    const Duration left = end ? *end - GameTimeManager::Instance()->g_ServerTime : Duration();
    const bool isBlessed = guild->userGuildData.guildIndex != 0 && percent != 0 && left > Duration();
    gBlessPointLabelObj->setActive(isBlessed);
    gBlessGroupObj->setActive(isBlessed);
    if (!isBlessed)
        return;
    gGuildBlessPointLabel->text = formatText("-{0}%", percent);
    gBlessGroupPointLabel->text = Text(1664, percent);
    gBlessGroupRemainTimeLabel->text = IntTimeSpanToTimeStringForLab(left, "", false);
}

// Badges. On the building shop, an upgrade counts for more than something new.

void UIMain::ShowBuildUpgradeTag(bool on)
{
    if (on)
        buildNewTag->setActive(false);
    buildUpgradeTag->setActive(on);
}

void UIMain::ShowBuildTag(bool on)
{
    buildNewTag->setActive(on && !buildUpgradeTag->activeSelf());
}

void UIMain::ShowNewBuilding(bool on)
{
    if (on)
        ShowBuildTag(true);
}

void UIMain::ShowFieldCharTag(bool on)
{
    fieldCharacterTag->setActive(on);
}

void UIMain::ShowFriendTag(bool on)
{
    friendNewTag->setActive(on);
}

void UIMain::SetUserProfileNewMark(bool on)
{
    userTextureNewMark->setActive(on);
}

void UIMain::CheckOptionNewTag()
{
    optionTag->setActive(false);
}

// A new look of the castle shows on the button until the player has seen it in the shop.
void UIMain::BuildShopIconSet()
{
    const bool isSeen = preferences().number("NewBuildSkin") == GameDataManager::Instance()->newBuildSkin;
    buildGObj->get<Button>()->setNormalSprite(isSeen ? "menu_build" : "menu_castle");
}

// Notices

// Before the town's boards are made: each shows its own again.
void UIMain::SetNoticeInit()
{
    for (const auto& icon :
         {noticeIcon, noticeIconTrain, noticeWhaleShopIcon, noticeElephantShopIcon, friendHelpBubble})
        icon->setActive(false);
}

void UIMain::NotiAchieveActive(const s_UserAchieveData& achievement)
{
    const auto hall = FieldUnitManager::Instance()->GetUnitOfType(FIELD_ACHIEVE);
    if (!hall || IsSite(*hall))
        return;
    notiAchieve->setActive(true);
    notiAchieve->get<UIAchieveOK>()->StartUIAchieveOK(achievement);
    ShowAchieveTagCheck();
}

void UIMain::ShowAchieveTagCheck()
{
    const auto hall = InTown(FieldUnitManager::Instance()->GetUnitOfType(FIELD_ACHIEVE));
    const auto waits = [](const s_UserAchieveData& achievement) {
        return achievement.progress >= achievement.achieveDBData.archiv_value && achievement.achieveRewardComplete == 0;
    };
    if (!hall)
        return;
    if (std::ranges::any_of(QuestManager::Instance()->userArchiveData, waits))
        hall->ShowAchieveIcon();
    else
        hall->DeleteBalloonVisible();
}

void UIMain::NotiTownCareActive(int work)
{
    notiTownCare->setActive(true);
    notiTownCare->get<UITownCareOK>()->StartUITownCareOK(work);
}

void UIMain::NotiTownCareHide()
{
    if (notiTownCare->activeSelf())
        notiTownCare->get<UITownCareOK>()->AchieveOKExit();
}

void UIMain::StartToastPopupCastleSkinEnd()
{
    castleSkinToast->get<CastleSkinToastPopup>()->StartCastleSkinToastPopup();
}

void UIMain::OnUIEffect(Ref<Object> target)
{
    const auto effect = instantiate(
        GameResManager::Instance()->LoadObjectAssetBundle(e_ResourceType::EFFECT, "Eff_ChangeCharEnd"), target);
    if (!effect)
        return;
    effect->setPosition(vec3(0));
    effect->setScale(vec3(1));
    effect->setAngles({-90, 0, 0});
    effect->setActive(true);
}

} // namespace quillhaven
