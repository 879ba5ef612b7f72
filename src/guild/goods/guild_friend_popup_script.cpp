/*
 * Plays the arrival of goods that members have given towards the player's request. ShowFriendPopup
 * takes helpers and request from the guild manager, sets the count back to what it was before this
 * help, and starts CoSetHelpMember, which names one helper after another and starts a CoMtrlMove
 * for each good given. A good that lands raises both counts, so the display climbs back to the
 * request's real count. The exit button is held off while the main sequence runs; a close by the
 * system is not.
 */
#include "guild/goods/guild_friend_popup_script.h"

#include <algorithm>

#include "engine/random.h"
#include "engine/text.h"
#include "guild/hv_guild_manager.h"
#include "rewards/reward_icons.h"
#include "ui/number_texts.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/widgets/held_count.h"

namespace quillhaven
{

const GameScreen<GuildFriendPopupScript> guildFriendPopupScreen{e_UiPanel_GuildFriendPopup, "UIPanelGuildFriendPopup"};

void GuildFriendPopupScript::describe(Class<GuildFriendPopupScript> c)
{
    using T = GuildFriendPopupScript;
    c.fields<&T::helpedCount, &T::needTotCount, &T::now_helpedCount, &T::boxObj, &T::goods, &T::gMtrlTex>();
    c.field<&T::memberObjTM>(10).click("exitBtn", &T::ExitBtnClick);
}

void GuildFriendPopupScript::ShowFriendPopup()
{
    const auto guild = HVGuildManager::Instance();
    const auto& helped = guild->guildMemberHelpedList;
    const s_TradeMemberData& offer = guild->userTradeOwnerData;
    if (helped.empty())
        return Close();
    // A flight left from an earlier showing would go on raising the counts that are reset below.
    stopSequences();
    // Helpers beyond the last label are not played, and their goods are not subtracted either, so
    // those count as there from the start.
    const size_t helpers = std::min(helped.size(), memberObjTM.size());
    gTotalNeedCount = offer.mtrlCount;
    gNeedAddCount = offer.get_mtrlCount;
    // If 7 of 10 are there and two helpers gave 2 and 1, the display starts at 4 and reaches 7
    // with the third landing.
    for (size_t i = 0; i < helpers; ++i)
        gNeedAddCount -= helped[i].gm_help_Count;
    gCurrentCount = 0;
    // A good is destroyed only at the end of its own flight, so those of stopped flights have to
    // be cleared here.
    goods->destroyChildren();
    for (const auto& member : memberObjTM)
        member->object().setActive(false);
    IconTextureSetByRewardDate(gMtrlTex, {.reward_kind = e_RewardType::Mater, .reward_value = offer.mtrlIndex});
    needTotCount->text = formatText("/{0}", gTotalNeedCount);
    ShowCounts();
    helping = start(CoSetHelpMember(helpers));
}

void GuildFriendPopupScript::ShowCounts()
{
    helpedCount->text = std::to_string(gNeedAddCount);
    MarkShort(*helpedCount, gNeedAddCount < gTotalNeedCount);
    now_helpedCount->text = CountText(gCurrentCount);
}

Sequence GuildFriendPopupScript::CoSetHelpMember(size_t helpers)
{
    constexpr double betweenGoods = 0.05, flight = 2.5;
    // A copy, because the manager's list may change while this sequence waits between goods.
    const auto helped = HVGuildManager::Instance()->guildMemberHelpedList;
    for (size_t i = 0; i < helpers; ++i)
    {
        const auto member = memberObjTM[i];
        member->text = formatText("{0} x{1:00}", helped[i].gm_Name, helped[i].gm_help_Count);
        member->object().setActive(true);
        for (int given = 0; given < helped[i].gm_help_Count; ++given)
        {
            // Not awaited, so many goods are in the air at once, each starting 0.05 seconds after
            // the one before.
            start(CoMtrlMove(MakeGood(member->object().worldPosition())));
            co_await seconds(betweenGoods);
        }
    }
    // The two legs of a flight take about 0.5 and 2 seconds, so this wait spans roughly that of
    // the last good. Then the box goes back from the size the landings gave it.
    co_await seconds(flight);
    boxObj->setScale(vec3(1));
}

Object& GuildFriendPopupScript::MakeGood(vec3 from)
{
    Object& good = world().create("Good", goods);
    good.layer = object().layer;
    good.setWorldPosition(from);
    auto& picture = good.add<TextureView>();
    picture.texture = gMtrlTex->texture;
    picture.width = gMtrlTex->width / 2;
    picture.height = gMtrlTex->height / 2;
    picture.depth = gMtrlTex->depth;
    return good;
}

Sequence GuildFriendPopupScript::CoMtrlMove(Ref<Object> good)
{
    constexpr float wide = 700, boxOffset = 1.2f;
    const vec3 aside = good->position() + vec3(randomFloat(-wide, wide), randomFloat(-wide, wide), 0);
    co_await Approach(good, aside, 0.5, 0.5f);
    // Goods are moved in the space of their parent, so the picture's world position is converted
    // into it.
    const vec3 box = goods->toLocal(gMtrlTex->object().worldPosition());
    co_await Approach(good, box, 2, 3);
    boxObj->setScale(vec3(boxOffset));
    ++gNeedAddCount;
    ++gCurrentCount;
    ShowCounts();
    PlayClick();
    good->destroy();
}

Sequence GuildFriendPopupScript::Approach(Ref<Object> good, vec3 target, double time, float speed)
{
    for (double passed = 0; passed <= time; passed += Time::frame)
    {
        // Each frame covers a share of the way that is left, so the good slows down as it nears:
        // at 0.02 seconds a frame and speed 3 it is 6 percent. The cap at 1 keeps a long frame
        // from overshooting.
        good->setPosition(glm::mix(good->position(), target, std::min(float(Time::frame) * speed, 1.f)));
        co_await nextFrame();
    }
}

void GuildFriendPopupScript::ExitBtnClick()
{
    if (!helping.lasts())
        HVUIPanelInterface::ExitBtnClick();
}

// --- Nothing leads here yet

class UIPanelGuildFriend : public HVUIPanelInterface
{
public:
    static void describe(Class<UIPanelGuildFriend> c) { c.click("exitBtn", &UIPanelGuildFriend::ExitBtnClick); }
};
const GameScreen<UIPanelGuildFriend> guildFriendScreen{e_UiPanel_GuildTradeMeberHelp, "UIPanelGuildFriend"};

} // namespace quillhaven
