// Who has stacked the highest tower today: among friends, and of all players.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/toggle.h"
#include "ui/ui_panel_interface.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class RankMark;

struct s_TowerGameRankData
{
    int rank = 0, score = 0;
    std::string name;
    int friendUserId = 0;
};

struct TowerRanking
{
    std::vector<s_TowerGameRankData> everybody;
    s_TowerGameRankData own;
};

class TowerGameRankItem : public Component
{
public:
    void SetTowerGameRankItem(const s_TowerGameRankData&, const TexturePtr& face);

    static void describe(Class<TowerGameRankItem>);

private:
    Ref<Sprite> card;
    Ref<RankMark> mark;
    Ref<Label> nameLabel, scoreLabel;
    Ref<TextureView> thumbnailTexture;
};

class TowerRankScroll : public VKScroll
{
public:
    void ShowTowerRanking(std::vector<s_TowerGameRankData>);

    static void describe(Class<TowerRankScroll> c) { c.base<VKScroll>(); }

private:
    void itemCustom(Object& row, int realIndex) override;

    std::vector<s_TowerGameRankData> nowRankList;
    std::vector<TexturePtr> faces; // of those who have been looked at
};

class UIPanelTowerGameRanking : public HVUIPanelInterface
{
public:
    void StartUIPanelTowerGameRanking(vec3 rotation); // stands as the game's screen does

    void on_create() override;

    static void describe(Class<UIPanelTowerGameRanking>);

private:
    Sequence SocialRankServerCallback();
    Sequence AllRankServerCallback();
    void ToggleClick(bool ofAll);
    void SelectToggle();

    TowerRanking friends, all;
    bool showsAll = false;
    Ref<Object> body, emptyText;
    Ref<Toggle> socialRankToggle, allRankToggle;
    Ref<TowerRankScroll> rankScroll;
    Ref<TowerGameRankItem> myRankItem;
};

} // namespace quillhaven
