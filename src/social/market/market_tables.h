// The market's maps with their shops and clerks, and the dragons that carry the town's orders.
#pragma once

#include "data/table.h"

namespace quillhaven
{

struct s_MarketMapData
{
    int index = 0, unit_index = 0;
    std::string name, back, skin01, skin02;
    std::vector<vec3> shopPositionList; // the player's own shop is the first

    static void columns(Columns<s_MarketMapData>&);
};
extern Table<s_MarketMapData> marketMapAllData;

struct s_MarketMapShopData
{
    int index = 0;
    int market = 0; // the map
    std::string name, prefab;
    int level = 0, slot = 0;
    int gold = 0, cash = 0, adverbonus = 0;
    int time = 0; // seconds for which it is rented
    vec3 rotation{0};

    static void columns(Columns<s_MarketMapShopData>&);
};
extern Table<s_MarketMapShopData> marketMapShopAllData;

struct s_MarketMapEmployeeData
{
    int index = 0, character_index = 0;
    int market = 0; // the map
    int goldbonus = 0, adverbonus = 0;
    int time = 0; // seconds for which they are hired
    int gold = 0, cash = 0;
    std::string buytype;
    std::vector<std::string> anitype, aniName; // what they do while they wait

    static void columns(Columns<s_MarketMapEmployeeData>&);
};
extern Table<s_MarketMapEmployeeData> marketMapEmployeeAllData;

struct s_MarketMapMentData
{
    int index = 0;
    std::string title, content;
    std::string ani;
    int ani_time = 0;

    static void columns(Columns<s_MarketMapMentData>&);
};
extern Table<s_MarketMapMentData> marketMapMentAllData;   // what a clerk calls out
extern Table<s_MarketMapMentData> marketMapOkMentAllData; // and says when something was bought

struct s_DragonShopAniData
{
    static constexpr int ofAdvertisement = 100;

    int index = 0;
    std::string model, image;
    std::string order_animation, ready_animation;
    std::string order_ment, ready_ment;

    static void columns(Columns<s_DragonShopAniData>&);
};
extern Table<s_DragonShopAniData> dragonAniData;
extern TablePart<s_DragonShopAniData> dragonShopAniAllData; // without the one that brings advertisements
const s_DragonShopAniData& dragonShopAdAniData();           // which is this

} // namespace quillhaven
