#include "services/top_down_alert.h"

#include "core/resolution_manager.h"
#include "engine/ui/tween.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<TopDownAlert> topDownAlertScreen{e_UiPanel_TopDownAlert, "UIPanelTopDownAlert", {.rise = 5100}};

void TopDownAlert::describe(Class<TopDownAlert> c)
{
    c.fields<&TopDownAlert::monNotiGroup, &TopDownAlert::rb_point_label>();
}

void TopDownAlert::on_create()
{
    ResolutionManager::Instance()->SetResYPos(object(), true);
}

void TopDownAlert::ShowRBPoint(int points)
{
    rb_point_label->text = std::to_string(points) + "포인트를 획득했습니다.";
    restart(showing, Show());
}

Sequence TopDownAlert::Show()
{
    constexpr double way = 0.3;
    const vec3 below(0, -156, 0), inPlace(0);
    monNotiGroup->setPosition(below);
    PositionTween::begin(*monNotiGroup, 0, below);
    co_await seconds(1);
    PositionTween::begin(*monNotiGroup, way, inPlace);
    co_await seconds(1);
    Close();
}

} // namespace quillhaven
