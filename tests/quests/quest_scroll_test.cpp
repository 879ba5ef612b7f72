#include "quests/quest_scroll.h"

#include "engine/layout.h"
#include "quests/main_quest.h"
#include "quests/quest_manager.h"
#include "tests/play/in_town.h"

namespace
{

using namespace quillhaven;

// The game has no place for this list: it stands in a layout of its own here.
constexpr auto layout = R"({
    "name": "Quests", "Panel": {"depth": 90},
    "children": [
        {"name": "questButton", "position": [-900, -300, 0], "Sprite": {"spriteName": "hud_card", "width": 90, "height": 90}, "Button": {"onClick": ["../Slide/List/Rows:QuestBtnClick"]},
         "children": [{"name": "questButtonArrow", "Sprite": {"spriteName": "back", "width": 60, "height": 60, "depth": 1}}]},
        {"name": "Slide", "position": [-1100, 0, 0], "PositionTween": {"enabled": false, "duration": 0.3},
         "children": [{"name": "List", "Panel": {"depth": 91, "clips": true, "clipSize": [400, 660]}, "ScrollView": {"movement": "Vertical"},
          "children": [{"name": "Rows", "QuestScroll": {
            "itemSize": 200, "questScollObj": "../..", "questButtonArrow": "../../../questButton/questButtonArrow",
            "questBalloon": "../../../questBalloon", "questIngBalloon": "../../../questIngBalloon",
            "questCompleteBalloon": "../../../questCompleteBalloon", "questCompletePop": "../../../questCompletePop",
            "ingPicture": "../../../questIngBalloon/Picture", "ingLabel": "../../../questIngBalloon/Text",
            "completeLabel": "../../../questCompleteBalloon/Text", "popTitle": "../../../questCompletePop/Title",
            "popAmount": "../../../questCompletePop/Amount", "popIcon": "../../../questCompletePop/Icon"},
           "children": [
            {"name": "Row1", "children": [{"template": "Prefabs/Q_UI_Prefabs/QuestItem", "ScrollDrag": {}}]},
            {"name": "Row2", "children": [{"template": "Prefabs/Q_UI_Prefabs/QuestItem", "ScrollDrag": {}}]},
            {"name": "Row3", "children": [{"template": "Prefabs/Q_UI_Prefabs/QuestItem", "ScrollDrag": {}}]},
            {"name": "Row4", "children": [{"template": "Prefabs/Q_UI_Prefabs/QuestItem", "ScrollDrag": {}}]}
           ]}]}]},
        {"name": "questBalloon", "template": "Prefabs/Q_UI_Prefabs/QuestBalloon", "active": false},
        {"name": "questIngBalloon", "position": [-560, 0, 0], "active": false, "Sprite": {"spriteName": "hud_bubble", "width": 220, "height": 90},
         "children": [{"name": "Picture", "position": [-60, 0, 0], "Sprite": {"depth": 1}}, {"name": "Text", "position": [40, 0, 0], "Label": {"depth": 1}}]},
        {"name": "questCompleteBalloon", "position": [-480, 0, 0], "active": false, "Sprite": {"spriteName": "hud_bubble", "width": 420, "height": 90},
         "children": [{"name": "Text", "Label": {"depth": 1, "width": 400}}]},
        {"name": "questCompletePop", "active": false, "Panel": {"depth": 95}, "Sprite": {"spriteName": "panel", "width": 700, "height": 400}, "Button": {"onClick": ["../Slide/List/Rows:QuestCompletePopEnd"]},
         "children": [
            {"name": "Title", "position": [0, 120, 0], "Label": {"depth": 1, "width": 600}},
            {"name": "Icon", "TextureView": {"width": 90, "height": 90, "depth": 1}},
            {"name": "Amount", "position": [0, -100, 0], "Label": {"depth": 1}}
         ]}
    ]
})";

class QuestList : public InTown
{
protected:
    QuestList()
    {
        for (const auto& [quest, state, amount] : {std::tuple{1, e_QuestState::Quest_Ing, 1},
                                                   std::tuple{101, e_QuestState::Quest_Ing, 0},
                                                   std::tuple{201, e_QuestState::Quest_New, 0}})
        {
            s_QuestData known = questAllData.find(quest);
            known.questMarkState = state;
            known.quest_complete_amount = amount;
            quests[known.line] = known;
        }
        QuestManager::Instance()->MainQuest()->object().setActive(false);
        root = instantiate(parseLayout(layout, "quest list"), UiManager::Instance()->GetUiRoot2D());
        list = world().first<QuestScroll>();
    }

    std::map<int, s_QuestData>& quests = QuestManager::Instance()->questUseDataList;
    Ref<Object> root;
    Ref<QuestScroll> list;
};

TEST_F(QuestList, ComesTurnsAndLeaves)
{
    list->QuestScrollSet();
    player->tap("questButton");
    player->wait(1);
    player->game.picture()->savePng("/tmp/qh-scroll.png");
}

} // namespace
