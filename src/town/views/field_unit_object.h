// The behaviour of one thing that stands in the town. It sits on the root of the thing's object; below that is the
// frame, and below the frame the model.
//
// Its sources go by subject: field_unit_object.cpp has its looks, field_unit_object_production.cpp what it makes,
// field_unit_object_drops.cpp how that flies to the HUD, field_unit_object_levels.cpp how it grows, and
// field_unit_object_balloons.cpp what tells that something waits here.
#pragma once

#include <map>

#include "core/game.h"
#include "data/reward_item.h"
#include "engine/classes.h"
#include "town/units/field_unit.h"

namespace quillhaven
{

class ItemBalloonUnit;
struct FieldSellproductData_DB;

// How what it hands out flies.
struct DropPlan
{
    Ref<Object> startTarget = {};                    // none: the building
    bool uiTarget = false;                           // from the screen
    std::map<e_RewardType, vec3> rewardPosList = {}; // the ends of some; others fly to the HUD
    double startDelay = 0;
};

class FieldUnitObject : public Component
{
public:
    FieldUnitPtr fieldUnit; // which it shows; none: a mere building site

    bool is_TouchLock = false; // on its way into storage: takes no touch

    // What a model has for both its sides
    std::vector<Ref<Object>> Shadows, ShadowsFlip;
    Ref<Object> AdjustTargetTM; // an effect that stands elsewhere when the model is mirrored,
    vec3 AdjustValue{0};        // there

    enum Look // of the model
    {
        Normal,
        Selected,
        Blocked, // it can't stand there
    };
    void ChangeShader(Look);
    void SetShadows(bool turned);
    void SetHeld(bool); // painted over all that stands on the ground, until it is put down
    void AdjustEffect(int rotate);

    // On the building site, while there is one.
    void MovePositionForStage();
    void ChangeShaderForStage(Look);
    void ANI_TOUCH_ForStage();
    void ANI_UP_ForStage();
    void ANI_DOWN_ForStage();
    void Call_CheckAniState_ForStage(int state);

    // Whether a road leads to its door.
    void ResetOldPos();
    void DirectCheckDoorLootAtRoad(); // after it has moved
    void NoRoadIconCheck();

    void ReplayZZZ(); // back to what it was doing, after it has changed
    void MakeProductCompletCallBack(int material);

    // --- Balloons

    // One at most, and the first one stays. The market's call for help shows in a friend's town, all others in the
    // player's own.
    bool HasItemBalloon() const { return fieldUnit && fieldUnit->ItemBalloonBack_Prefab; }
    void SetBalloonVisible(bool);
    void DeleteBalloonVisible();
    void FieldUnitUpgradeBalloonSet(); // shows that it can be upgraded, or no longer
    void ShowReadyUpgrade(int type);
    void ShowCraftIcon() { ShowBalloon(); }
    void ShowMagicAcademyIcon() { ShowBalloon(); }
    void ShowAchieveIcon() { ShowBalloon(); }
    void ShowReadyResearch() { ShowBalloon(); }
    void ShowReadyCollectReward() { ShowBalloon(); }
    void ShowReadyRouletteIcon() { ShowBalloon(); }
    void ShowReadyGameTowerIcon();
    void ShowReadyMissionReward() { ShowBalloon("main_icon_box", "icon_bubble"); }
    void ShowNewTownCareIcon() { ShowBalloon("castle_new_icon"); }
    void ShowMarketSellIcon() { ShowBalloon(); }
    void ShowMarketHelpIcon();
    void ShowBlockradeIconBallon() { ShowBalloon(); }
    void ShowReadyNpcShop(int mark, int state, bool reset); // see NpcShop::npcShopState
    void ShowReadySellIcon();
    void ShowFriendHelpIcon(int64_t user, const std::string& photo);
    void ShowReady3dayEvent() { ShowBalloon("icon_cash"); }
    void ShowADUnitFreeIcon() { ShowBalloon("icon_free"); }
    void ShowMiniGameIconBallon() { ShowBalloon(); }
    void ShowMiniGameTicketIconBallon(int type); // 0: the ticket of the game that runs
    void ShowAnimalDungeonIconBalloon() { ShowBalloon(); }
    void ShowAnimalMuseumIconBalloon() { ShowBalloon(); }
    void ShowAnimalIconBalloon(); // it is hungry
    void DeleteAnimalIconBallon();

    // Of who works or waits there, by the numbers of EmoticonPrefabScript. A touch on that leads to the building.
    void ShowFeeling(const std::string& icon, int bubble = 1);

    // At the inn somebody waits who tells of heroes, while there is news of them.
    void ShowNewHeroVisit();
    void DeleteNewHeroVisit();

    // --- Production

    void FieldUnitProductStart(bool byItself); // what it always makes, or what the player drags over it
    bool BeginOwnProduct(int slot);            // false: the slot is taken, or the player lacks something
    void ProductTimerStart();                  // shows how far it has come, now and whenever that changes
    void ProductCollect();                     // the player sweeps over it
    void CollectCallBackAutoProd();            // it was collected, and goes on
    void WareUpgrade();                        // the storehouse, that is
    void AutoTaskTimer();                      // for what works without workers
    void CollectTask();

    // --- Its next level. The player has everything that it needs.

    void FieldUnitUpgrade(const s_UpgradeData& next);
    void FieldUnitMerge(const s_UpgradeData& next, const FieldUnitPtr& house); // takes that in
    void BuildLevelUpPop();                                                    // tells of it, once the gauge is full

    void on_shown() override;

    // --- What it hands out. These credit at once; the icons only tell of it.

    double dropitemDelay = 0.4;                                  // seconds between two icons
    void DropItem(const s_Material& done, const DropPlan& = {}); // credited already, see production/slot_work.h
    void FieldUnitDropItem(const std::vector<s_RewardItemData>&, const DropPlan& = {});
    static void Credit(const s_RewardItemData&);       // without any icon
    void BordDropItem(const FieldSellproductData_DB&); // an order of the dragon is done
    void AdDropItem();                                 // a video was watched
    void CashDropItem(int cash, const Ref<Object>& startTarget);
    void WhaleShopRewardPopStart(const std::vector<s_RewardItemData>&);

    static void describe(Class<FieldUnitObject>);

private:
    void ShowBalloon(const std::string& icon = "icon_excl", const std::string& back = "common_icon_bubble");
    void ChangeBalloon(const std::string& icon, const std::string& back = "common_icon_bubble");
    Ref<ItemBalloonUnit> MakeBalloon();

    bool CanBegin(const s_Material& product);
    bool Begin(const s_Material& product, int slot);
    void BuySeeds(const s_Material& crop);
    void Rise(const s_UpgradeData& next, const FieldUnitPtr& house);
    Instant ShowProgress();
    Sequence ProductTimer();
    Sequence AutoTask();

    struct Drop
    {
        s_RewardItemData reward;
        std::string text = {}; // that rises over the building
        double pause = 0;      // before it
    };
    Sequence DropOneByOne(std::vector<Drop>, DropPlan);

    Running productTimer;
};

} // namespace quillhaven
