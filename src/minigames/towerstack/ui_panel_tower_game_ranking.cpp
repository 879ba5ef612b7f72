#include "minigames/towerstack/ui_panel_tower_game_ranking.h"

#include <algorithm>

#include "events/ranks/rank_lists.h"
#include "minigames/towerstack/tower_game_requests.h"
#include "minigames/towerstack/tower_game_texts.h"
#include "social/friends/profile_pictures.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/texture_tools.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

TexturePtr RoundFaceOf(int64_t who)
{
    const auto user = UserDataManager::Instance();
    const TexturePtr face = who == user->UserGuid() ? GetProfileTexture(user->ProfileIndex(), who) : FaceOf(who);
    return face ? CreateCircularTexture(*face) : nullptr;
}

} // namespace

const GameScreen<UIPanelTowerGameRanking> towerGameRankingScreen{e_UiPanel_TowerGameRanking, "UIPanelTowerGameRanking"};
const LayoutClasses towerRankClasses{classOf<TowerGameRankItem>, classOf<TowerRankScroll>};

// --- A row

void TowerGameRankItem::describe(Class<TowerGameRankItem> c)
{
    using T = TowerGameRankItem;
    c.fields<&T::card, &T::mark, &T::nameLabel, &T::scoreLabel, &T::thumbnailTexture>();
}

void TowerGameRankItem::SetTowerGameRankItem(const s_TowerGameRankData& row, const TexturePtr& face)
{
    const bool isOwn = row.friendUserId == int(UserDataManager::Instance()->UserGuid());
    card->spriteName = isOwn ? "rank_own" : "friend_card";
    mark->Show(row.rank);
    nameLabel->text = row.name;
    scoreLabel->text = FloorText(row.score);
    thumbnailTexture->texture = face;
}

// --- The list

void TowerRankScroll::ShowTowerRanking(std::vector<s_TowerGameRankData> ranked)
{
    nowRankList = std::move(ranked);
    faces.assign(nowRankList.size(), nullptr);
    ShowRows(int(nowRankList.size()));
}

void TowerRankScroll::itemCustom(Object& row, int realIndex)
{
    const auto place = size_t(-realIndex);
    if (place >= nowRankList.size())
        return;
    if (!faces[place])
        faces[place] = RoundFaceOf(nowRankList[place].friendUserId);
    row.get<TowerGameRankItem>()->SetTowerGameRankItem(nowRankList[place], faces[place]);
}

// --- The screen

void UIPanelTowerGameRanking::describe(Class<UIPanelTowerGameRanking> c)
{
    using T = UIPanelTowerGameRanking;
    c.fields<&T::body, &T::emptyText, &T::socialRankToggle, &T::allRankToggle, &T::rankScroll, &T::myRankItem>();
    c.click("okBtn", &T::ExitBtnClick);
}

void UIPanelTowerGameRanking::on_create()
{
    socialRankToggle->onChange = {callOf(this, &UIPanelTowerGameRanking::ToggleClick, false)};
    allRankToggle->onChange = {callOf(this, &UIPanelTowerGameRanking::ToggleClick, true)};
}

void UIPanelTowerGameRanking::StartUIPanelTowerGameRanking(vec3 rotation)
{
    body->setAngles(rotation);
    friends = all = {};
    showsAll = false;
    socialRankToggle->setValue(true);
    SelectToggle();
    start(SocialRankServerCallback());
    start(AllRankServerCallback());
}

Sequence UIPanelTowerGameRanking::SocialRankServerCallback()
{
    const Answer answer = co_await DBSend_GetTowerGameSocialRank();
    friends = TowerRankingIn(answer);
    SelectToggle();
}

Sequence UIPanelTowerGameRanking::AllRankServerCallback()
{
    const Answer answer = co_await DBSend_GetTowerGameAllRank();
    all = TowerRankingIn(answer);
    SelectToggle();
}

void UIPanelTowerGameRanking::ToggleClick(bool ofAll)
{
    if (showsAll == ofAll || !(ofAll ? allRankToggle : socialRankToggle)->value())
        return;
    PlayClick();
    showsAll = ofAll;
    SelectToggle();
}

void UIPanelTowerGameRanking::SelectToggle()
{
    const TowerRanking& shown = showsAll ? all : friends;
    const bool isThere = shown.own.friendUserId != 0;
    myRankItem->object().setActive(isThere);
    emptyText->setActive(isThere && shown.everybody.empty());
    rankScroll->object().setActive(isThere);
    rankScroll->ShowTowerRanking(shown.everybody);
    if (isThere)
        myRankItem->SetTowerGameRankItem(shown.own, RoundFaceOf(shown.own.friendUserId));
}

} // namespace quillhaven
