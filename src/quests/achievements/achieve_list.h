// Steps of achievements, a row each.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "quests/quest_manager.h"
#include "ui/widgets/vk_scroll.h"

namespace quillhaven
{

class AchieveListPrefab : public Component
{
public:
    void StartAchieveListPrefab(const s_UserAchieveData&, int place);
    void ItemBtnClick(); // claims

    static void describe(Class<AchieveListPrefab>);

private:
    void ShowRewards();
    void ShowStars();
    void FlyRewards() const;

    Ref<Button> itemButton;
    Ref<Label> archivName, archivSubject, archivValue;
    Ref<Sprite> archivImg;
    Ref<Slider> slider;
    Ref<Object> completeSprite;
    std::vector<Ref<Object>> rankStar;
    std::vector<Ref<TextureView>> itemTexture;
    std::vector<Ref<Label>> rewardValue;

    s_UserAchieveData userArchiveData;
    int arrayIndex = 0;
};

class AchieveList : public VKScroll
{
public:
    void ShowSteps(std::vector<s_UserAchieveData>); // those that are reached come first

    static void describe(Class<AchieveList>);

private:
    void itemCustom(Object& row, int index) override;

    std::vector<s_UserAchieveData> nowList;
};

} // namespace quillhaven
