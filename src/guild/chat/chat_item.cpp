#include "guild/chat/chat_item.h"

#include <map>

#include "core/game_res_manager.h"
#include "core/state_manager.h"
#include "engine/text.h"
#include "guild/chat/chat_requests.h"
#include "guild/chat/help_numbers.h"
#include "guild/chat/ui_chat.h"
#include "production/storehouse/material_stock.h"
#include "quests/pass_tables.h"
#include "quests/quest_manager.h"
#include "rewards/reward_flights.h"
#include "rewards/reward_icons.h"
#include "social/friends/profile_pictures.h"
#include "ui/localization_manager.h"
#include "ui/number_texts.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

const LayoutClasses chatItemClass{classOf<ChatItem>};

namespace
{

using enum eChatType;

constexpr const char *ownName = "[9dd914]{0}[-]", *othersName = "[FFDA6AFF]{0}[-]";

std::string NoticeText(eChatType kind)
{
    constexpr int over = 1390, boxesWait = 1303;
    static const std::map<eChatType, int> texts{
        {SWIMMING_COMPETITION, 1014},
        {MARATHON_COMPETITION, 1020},
        {ROWING_COMPETITION, 1561},
        {BLESS_START, 1609},
        {BLESS_END, 1610},
        {BLESS_UPGRADE, 1611},
        {RAID_START, 1916},
        {RAID_END, 1917},
    };
    if (kind == COMPETITION_OFF)
        return Text(over) + '\n' + Text(boxesWait);
    const auto text = texts.find(kind);
    return text != texts.end() ? Text(text->second) : "";
}

} // namespace

void ChatItem::describe(Class<ChatItem> c)
{
    using T = ChatItem;
    c.fields<&T::speakerObj, &T::chatObj, &T::helpObj, &T::noticeObj, &T::userInfo, &T::friendInfo, &T::gOfferObj,
             &T::photo, &T::chatLabel, &T::chatNickName, &T::namePlate, &T::chatUserLv, &T::noticeLabel,
             &T::noticeUserInfo, &T::emoticon, &T::gHelpCategoryLabel, &T::gStoreHelpLabel>();
    c.fields<&T::mtrlTexture, &T::mtrlNeedName, &T::mtrlHelpCount, &T::mtrlMyCount, &T::helpMaterialGage, &T::gHelpBtn,
             &T::visitButton>();
    c.fields<&T::gBattlepassRewardParentObj, &T::gBattlePassRewardPrevObj, &T::gBattlePassRewardPostObj,
             &T::gBattlePassRewardTitleLabel, &T::gBattlePassRewardBtn, &T::gBattlePassRewardBtnLabel,
             &T::gBattlePassReweardBackSprite, &T::gBattlePassRewardTex, &T::gBattlePassRewardAmountLabel,
             &T::gBattlePassRewardPrevLabel, &T::gBattlePassRewardPostLabel>();
    c.click("gHelpBtn", &T::HelpBtnClick).click("visitButton", &T::VisitBtnClick);
    c.click("gBattlePassRewardBtn", &T::BattlePassRewardBtnClick);
}

bool ChatItem::IsOwn() const
{
    return chatData.chatUserId == UserDataManager::Instance()->UserGuid();
}

void ChatItem::itemSet(const s_chatData& chat)
{
    constexpr int joined = 900, left = 901, news = 1627;
    chatData = chat;
    helpValue.clear();
    for (const auto& part : {speakerObj, chatObj, helpObj, noticeObj, gBattlepassRewardParentObj})
        part->setActive(false);
    switch (chat.chatKind)
    {
    case ENTER_GUILD:
    case EXIT_GUILD:
        return ShowNotice(chat.chatData, Text(chat.chatKind == ENTER_GUILD ? joined : left));
    case TRADE:
    case WHALE_HELP:
    case ELEPHANT_HELP:
        return ShowCall();
    case BATTLE_PASS:
        return ShowShare();
    default:
        const std::string notice = NoticeText(chat.chatKind);
        return notice.empty() ? ShowWords() : ShowNotice(Text(news), notice);
    }
}

void ChatItem::ShowSpeaker()
{
    constexpr int margins = 36;
    speakerObj->setActive(true);
    userInfo->setActive(IsOwn());
    friendInfo->setActive(!IsOwn());
    photo->texture = FaceOf(chatData.chatUserId);
    chatNickName->text = formatText(IsOwn() ? ownName : othersName, chatData.chatNickName);
    namePlate->width = int(chatNickName->printedSize().x) + margins;
    chatUserLv->text = chatData.chatUserLv == 0 ? "" : LevelText(chatData.chatUserLv);
}

void ChatItem::ShowWords()
{
    const bool isPicture = chatData.chatKind == EMOTICON;
    ShowSpeaker();
    chatObj->setActive(true);
    emoticon->object().setActive(isPicture);
    emoticon->spriteName = isPicture ? chatData.chatData : "";
    chatLabel->text = isPicture ? "" : chatData.chatData;
}

void ChatItem::ShowNotice(const std::string& title, const std::string& text)
{
    noticeObj->setActive(true);
    noticeUserInfo->text = title;
    noticeLabel->text = text;
}

// --- Calls for help

void ChatItem::ShowCall()
{
    ShowSpeaker();
    helpObj->setActive(true);
    const bool isOffer = chatData.chatKind == TRADE;
    gOfferObj->setActive(isOffer);
    gHelpBtn->object().setActive(isOffer);
    gStoreHelpLabel->object().setActive(!isOffer);
    visitButton->object().setActive(!isOffer);
    helpValue = HelpNumbers(chatData.chatData);
    if (helpValue.size() < 2)
        helpValue = {0, 0};
    const s_Material& material = materialAllData.find(helpValue[0]);
    mtrlTexture->texture =
        GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, material.icon);
    mtrlNeedName->text = material.name + (isOffer ? " " : "") + CountText(helpValue[1]);
    if (isOffer)
        ShowOffer();
    else
        ShowBoard();
    RefreshMaterialCount();
}

void ChatItem::ShowOffer()
{
    constexpr int goods = 561;
    gHelpCategoryLabel->text = Text(goods);
    mtrlHelpCount->text = formatText("{0}/{1}", chatData.chatMtrlCount, helpValue[1]);
    helpMaterialGage->setValue(shareOf(chatData.chatMtrlCount, helpValue[1]));
}

void ChatItem::ShowBoard()
{
    constexpr int delivery = 205, elephant = 1612, whale = 1613;
    gHelpCategoryLabel->text = Text(delivery);
    gStoreHelpLabel->text = Text(chatData.chatKind == ELEPHANT_HELP ? elephant : whale);
    visitButton->setEnabled(!IsOwn());
}

void ChatItem::RefreshMaterialCount()
{
    constexpr int youHave = 1159;
    if (helpValue.empty())
        return;
    const int held = MaterialInvenCountByIndex(helpValue[0]);
    mtrlMyCount->text = Text(youHave) + CountText(held);
    gHelpBtn->setEnabled(!IsOwn() && IsOwnTown() && held >= 1);
}

void ChatItem::HelpBtnClick()
{
    object().getAbove<ChatScroll>()->ChatHelp(*this);
}

void ChatItem::VisitBtnClick()
{
    object().getAbove<UIChat>()->helpFriendVisit(*this);
}

// --- What a member's battle pass brings the others

void ChatItem::ShowShare()
{
    constexpr int title = 1984, take = 480, forYou = 1978, taken = 1979;
    const auto window = object().getAbove<UIChat>();
    const s_BattlePassData& pass = QuestManager::Instance()->battlePassData;
    const s_RewardItemData& share = pass.bp_chat_reward_data;
    const bool isOpen = !IsOwn() && !chatData.chatData.empty();
    gBattlepassRewardParentObj->setActive(true);
    gBattlePassReweardBackSprite->spriteName = bpDataList.find(pass.season_mission_index).bp_chat_reward_img;
    gBattlePassRewardTitleLabel->text = Text(title);
    gBattlePassRewardPrevObj->setActive(isOpen);
    gBattlePassRewardPostObj->setActive(!isOpen);
    gBattlePassRewardPostLabel->text = Text(taken, chatData.chatNickName);
    if (isOpen)
    {
        gBattlePassRewardBtn->object().setActive(!window->IsContainChatBattlePassReward(chatData.chatUserId));
        gBattlePassRewardBtnLabel->text = Text(take);
        gBattlePassRewardAmountLabel->text = CountText(share.reward_amount);
        gBattlePassRewardPrevLabel->text = Text(forYou, chatData.chatNickName);
        IconTextureSetByRewardDate(gBattlePassRewardTex, share);
    }
    window->BattlePassRewardTime();
}

void ChatItem::BattlePassRewardBtnClick()
{
    object().getAbove<UIChat>()->ChatBattlePassReward(true, chatData.chatUserId);
    gBattlePassRewardBtn->object().setActive(false);
    start(TakeShare());
}

Sequence ChatItem::TakeShare()
{
    const bool isTaken = co_await DBSend_GuildChatBattlePassReward(chatData);
    if (!isTaken)
        co_return;
    const s_RewardItemData& share = QuestManager::Instance()->battlePassData.bp_chat_reward_data;
    FlyReward(gBattlePassRewardTex->object(), share, true, GetBezierCurveEndWorldPosition(share.reward_kind));
    object().getAbove<ChatScroll>()->AskForLines(&ChatScroll::ChatScrollReset);
}

} // namespace quillhaven
