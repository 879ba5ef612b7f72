/*
 * Sends the requests about costumes, outfits and the nickname, and takes in their answers.
 * customModes ties the modes to callbacks that update the user, the wardrobe and open screens; for
 * purchases and sales, the caller also gets a pending result, read from the same answer by
 * AllAfterPurchase or PaidIn. What a callback must know about its request travels in ping and is
 * read from pong one place further on: ping {sex, points} is found in pong[1] and pong[2]. Both
 * kinds of purchase end in Receive, which dresses the player through ChangeClothes.
 */
#include "custom/custom_requests.h"

#include "account/account_requests.h"
#include "core/analytics.h"
#include "core/game_time_manager.h"
#include "core/state_manager.h"
#include "core/town_news.h"
#include "custom/closet/ui_panel_char_customize.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/json.h"
#include "engine/preferences.h"
#include "guild/chat/socket_io_manager.h"
#include "net/db_send_manager.h"
#include "net/number_answers.h"
#include "net/server_modes.h"
#include "quests/quest_manager.h"
#include "social/friends/profile_pictures.h"
#include "social/profiles/ui_panel_user_info.h"
#include "town/people/citizen_manager.h"
#include "tutorial/tutorial_manager.h"
#include "ui/open_screen.h"
#include "ui/ui_main.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// [kind, whether it is worn, the server's number, when it last earned something]
s_CharCustomData CostumeOf(const Answer& entry)
{
    // A copy of the table's row, since the next lines write what belongs to this player's piece
    // alone. Name, price and type come from the table; the entry brings just its kind and state.
    s_CharCustomData costume = HVCharCustomizeManager::Instance()->GetCustomAllDataByCustomIndex(Number(entry[0]));
    costume.customUse = Number(entry[1]);
    costume.customServerKey = Number(entry[2]);
    return costume;
}

// What the player wears earns something from now on.
std::vector<s_CharCustomData> OwnCostumesOf(const Answer& entries)
{
    std::vector<s_CharCustomData> costumes = CostumesIn(entries);
    for (size_t i = 0; i < costumes.size(); ++i)
        if (costumes[i].customUse == 1)
        {
            // CostumesIn makes one costume for each entry, in order, so i fits both lists. An
            // entry [5, 1, 88, "0"] is worn and has no start yet, so it counts from the current
            // server time.
            const std::string start = entries[i][3].AsText();
            costumes[i].lastRewardTime =
                start.empty() || start == "0" ? GameTimeManager::Instance()->g_ServerTime : readInstant(start);
            HVCharCustomizeManager::Instance()->SetCustomRewardTime(costumes[i]);
        }
    return costumes;
}

// --- Who the player is

void DBCallBack_CharCustomDefault(const Answer& answer)
{
    const auto wardrobe = HVCharCustomizeManager::Instance();
    wardrobe->defaultMale = NumbersIn(answer["data"][0]);
    wardrobe->defaultFemale = NumbersIn(answer["data"][1]);
}

// --- What they wear

void DBCallBack_GetUserCustomData(const Answer& answer)
{
    const Answer &data = answer["data"], &pong = answer["pong"];
    const auto wardrobe = HVCharCustomizeManager::Instance();
    // DBSend_GetUserCustomData put the call first and the owner third in its ping, hence pong[1]
    // here and pong[3] below.
    const int sex = Number(data[0]), call = Number(pong[1]);
    const bool isOwn = pong[3].AsInt() == UserDataManager::Instance()->UserGuid();
    if (isOwn)
        wardrobe->userData = !data.empty();
    // Clothes of a friend or a seller go to OtherPlayerCharacter and don't touch the player's own
    // outfit.
    if (!isOwn)
        return wardrobe->SetFriendCustomData({OtherPlayerCharacter, sex, CostumesIn(data[1])});
    // A call from the closet leaves the stored outfit alone; of the player's own state, only
    // userData has been set by then.
    if (data.empty() || call == CallForCloset)
        return;
    wardrobe->SetUserCharCustomData({PlayerCharacter, sex, OwnCostumesOf(data[1])});
}

// Clothes bring points, skins don't.
void TellOfPoints(const std::vector<int>& bought)
{
    for (const int kind : bought)
        if (const auto& costume = HVCharCustomizeManager::Instance()->GetCustomAllDataByCustomIndex(kind);
            costume.customType != SkinCostume)
            SendAnalyticsCustomEventGetCurrency(e_RewardType::CustomMileage, "의상 마일리지 획득", kind, 0,
                                                costume.customPoint);
}

std::vector<s_CharCustomData> AllAfterPurchase(const Answer& answer)
{
    // Uses CostumesIn and not OwnCostumesOf: the callback sets the reward times, and reading the
    // answer for the caller shouldn't do so again.
    return CostumesIn(answer["data"][3]);
}

// [gold, cash, mileage, all costumes]
void Receive(const Answer& answer, bool costsGold)
{
    const Answer& data = answer["data"];
    const auto user = UserDataManager::Instance();
    const auto wardrobe = HVCharCustomizeManager::Instance();
    if (costsGold)
        user->SpendGold(data[0].AsInt());
    user->SpendCash(data[1].AsInt());
    user->AddCustomMileage(-data[2].AsInt());
    user->UiUpdate(false);

    const std::vector<s_CharCustomData> all = OwnCostumesOf(data[3]);
    // A copy, because ChangeClothes compares the new sex with the one still in the wardrobe.
    // Changed in place, the two would always be equal.
    s_UserCharCustomData worn = wardrobe->userCharCustomData;
    // A sex of 0 in the request means that the former one stays.
    if (const int sex = Number(answer["pong"][1]); sex != 0)
        worn.customCharSex = sex;
    // The answer lists all that the player has, but the outfit holds only what is worn. With ten
    // costumes of which three have customUse 1, three remain.
    worn.userCustomDataIndexList.clear();
    for (const s_CharCustomData& costume : all)
        if (costume.customUse == 1)
            worn.userCustomDataIndexList.push_back(costume);
    ChangeClothes(std::move(worn));
    QuestManager::Instance()->QuestStateChange(eMissionKind::COSTUME_BUY, 0, 1);

    // The points that this purchase brings, separate from the mileage that was spent above.
    user->AddCustomMileage(answer["pong"][2].AsInt(), false);
}

// What a lesson asks for costs no gold.
void DBCallBack_GetCustomBuy(const Answer& answer)
{
    // pong[3] is the isLed of DBSend_GetCustomBuy. The request for a set sends no such value, so
    // its callback always lets gold be spent.
    Receive(answer, answer["pong"][3].AsInt() == 0);
}

void DBCallBack_GetCustomBuySet(const Answer& answer)
{
    Receive(answer, true);
}

PaidForClothes PaidIn(const Answer& answer)
{
    return {Number(answer["data"][0]), Number(answer["data"][1])};
}

// The closet's labels count it as it lands there.
void DBCallBack_GetCustomSell(const Answer& answer)
{
    const PaidForClothes paid = PaidIn(answer);
    // With the closet open this is false for both gold and cash.
    const bool isShown = !FindOpenScreen<UIPanelCharCustomize>();
    UserDataManager::Instance()->AddGold(paid.gold, isShown);
    UserDataManager::Instance()->AddCash(paid.cash, isShown);
}

void DBCallBack_UserCustomChange(const Answer& answer)
{
    // The list itself isn't needed; the call is made for the reward times that it sets for worn
    // costumes.
    OwnCostumesOf(answer["data"]);
}

// They fly to the HUD, which then counts them.
void DBCallBack_UserCustomSkillReward(const Answer& answer)
{
    const auto user = UserDataManager::Instance();
    // Each payment is [type, amount]. Amounts of 0 are passed over, and so are types other than
    // gold, cash and experience.
    for (const Answer& payment : answer["data"])
        if (const int64_t amount = payment[1].AsInt(); amount != 0)
            switch (e_RewardType(payment[0].AsInt()))
            {
            case e_RewardType::Gold:
                user->AddGold(amount, false);
                break;
            case e_RewardType::Cash:
                user->AddCash(amount, false);
                break;
            case e_RewardType::Exp:
                user->AddExp(amount, false);
                break;
            default:
                break;
            }
}

// --- What they are called

void DBCallBack_SwapNickName(const Answer& answer)
{
    // After a refusal the name, the cash and the right to change it all stay as they were.
    if (answer["retcd"].AsInt() != 0)
        return;
    const auto user = UserDataManager::Instance();
    const std::string nickname = answer["data"][0].AsText();
    // The name is kept in two places, and both have to change together.
    user->qh_LUD.nickname = user->NickName() = nickname;
    SocketIOManager::Instance()->RenameOwnLines();
    user->SpendCash(answer["data"][1].AsInt());
    user->IsNicknameChangeable = false;
    // Either screen may be absent, so each is looked up and tested before its label changes.
    if (const auto info = FindOpenScreen<UIPanelUserInfo>())
        info->ChangeNickNameCallback(nickname);
    if (const auto hud = UiManager::Instance()->GetUiMainScript())
        hud->userNameLabel->text = nickname;
}

} // namespace

// DBCallBack_SwapNickName looks at retcd itself, which goes with judgesItself. A new mode needs a
// row here for its answer to reach a callback; charinit has none and leaves the answer to its
// caller.
const ServerModes customModes{
    {"charinit", Script::SkinChange, nullptr, {.judgesItself = true}},
    {"nickswap", Script::SkinChange, DBCallBack_SwapNickName, {.judgesItself = true}},
    {"chardefault", Script::SkinChange, DBCallBack_CharCustomDefault, {.beginsWith = NoId}},
    {"charlist", Script::SkinChange, DBCallBack_GetUserCustomData, {.beginsWith = NoId}},
    {"charbuy", Script::SkinChange, DBCallBack_GetCustomBuy},
    {"charsetbuy", Script::SkinChange, DBCallBack_GetCustomBuySet},
    {"charsell", Script::SkinChange, DBCallBack_GetCustomSell},
    {"charchange", Script::SkinChange, DBCallBack_UserCustomChange},
    {"charskillreward", Script::SkinChange, DBCallBack_UserCustomSkillReward},
};

// Asks with CallForTown, so that the answer isn't dropped as one for the closet and the stored
// outfit is renewed.
const TownNews wornNews{{.mode = "charlist", .ask = [] { return DBSend_GetUserCustomData(false, CallForTown); }}};

void TellOnce(std::string_view step)
{
    // The step's name is also the key of the preference, so a renamed step would be reported once
    // more.
    if (preferences().number(step) != 0)
        return;
    preferences().set(step, 1);
    SendAllAnalyticsCustomEvent(step);
}

PendingAnswer DBSend_CharCustomInit(const std::vector<int>& costumes, int sex)
{
    constexpr auto fixedText = "vmku";
    return Send("charinit", {fixedText, costumes, sex});
}

PendingAnswer DBSend_CharCustomDefault()
{
    return Send("chardefault", PostDataMaker::None());
}

std::vector<s_CharCustomData> CostumesIn(const Answer& entries)
{
    std::vector<s_CharCustomData> costumes;
    for (const Answer& entry : entries)
        costumes.push_back(CostumeOf(entry));
    return costumes;
}

PendingAnswer DBSend_GetUserCustomData(bool all, CostumeCall call, int64_t seller)
{
    // A seller counts only in the player's own town. There, seller 42 gives owner 42 and isSeller
    // 1, and seller 0 gives the player; in a friend's town the owner is the friend, whatever
    // seller is.
    const bool isSeller = IsOwnTown() && seller > 0;
    const int64_t owner = IsFriendTown() ? StateManager::Instance()->visitfriendData.friendUserId
                          : isSeller     ? seller
                                         : UserDataManager::Instance()->UserGuid();
    return Send("charlist", {owner, int(all)}, {.ping = {int(call), int(isSeller), owner}});
}

PendingClothes DBSend_GetCustomBuy(const std::vector<int>& worn, const std::vector<int>& bought, int sex, int points)
{
    // Comes before the request that changes the outfit, as it does for a set and for a plain
    // change of clothes.
    CitizenManager::Instance()->CollectMyNpcSkillReward();
    // Sent twice: in the data for the server, and in the ping so that the callback knows whether
    // to take gold.
    const int isLed = TutorialManager::Instance()->TutorialState();
    TellOfPoints(bought);
    // The callback in customModes books the purchase; AllAfterPurchase only gives the caller the
    // full list of costumes.
    return {Send("charbuy", {worn, bought, sex, isLed}, {.ping = {sex, points, isLed}}), AllAfterPurchase};
}

PendingClothes DBSend_GetCustomBuySet(const std::vector<int>& worn, const std::vector<int>& bought, int package,
                                      int sex, int points)
{
    CitizenManager::Instance()->CollectMyNpcSkillReward();
    TellOfPoints(bought);
    return {Send("charsetbuy", {worn, bought, package, sex}, {.ping = {sex, points}}), AllAfterPurchase};
}

Pending<PaidForClothes> DBSend_GetCustomSell(const std::vector<int>& sold)
{
    // PaidIn gives the caller the gold and cash that DBCallBack_GetCustomSell adds to the balance.
    return {Send("charsell", {sold}), PaidIn};
}

void DBSend_UserCustomChange(const std::vector<int>& worn)
{
    CitizenManager::Instance()->CollectMyNpcSkillReward();
    Send("charchange", {worn});
}

// Whose picture is their own face keeps it, as a man and as a woman.
void ChangeClothes(s_UserCharCustomData worn)
{
    const auto wardrobe = HVCharCustomizeManager::Instance();
    const int former = wardrobe->userCharCustomData.customCharSex, sex = worn.customCharSex;
    // A reference, so that the assignment below changes the user's own profile and not a copy.
    int& picture = UserDataManager::Instance()->ProfileIndex();
    // A picture equal to the former sex is the player's own face. Going from 1 to 2, picture 1
    // becomes 2 and is sent to the server, while a picture 7 stays.
    if (sex != former && picture == former && picture != ofSocialAccount)
    {
        picture = sex;
        DBSend_SetProfile(sex);
    }
    // Only now may the wardrobe change, as the former sex was read from it; the figure is reloaded
    // after that, to wear the new outfit.
    wardrobe->SetUserCharCustomData(std::move(worn));
    CitizenManager::Instance()->ReloadMyUserChar();
}

void DBSend_UserCustomSkillReward(const std::vector<int>& worn)
{
    SendInTurn("charskillreward", {worn});
}

PendingAnswer DBSend_SwapNickName(std::string_view nickname, bool paid)
{
    SendAllAnalyticsCustomEvent("Make_NickName", UserValues());
    return Send("nickswap", {nickname, int(paid)});
}

} // namespace quillhaven
