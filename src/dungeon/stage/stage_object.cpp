#include "dungeon/stage/stage_object.h"

#include "dungeon/dungeon_manager.h"

namespace quillhaven
{

const s_UserDungeonStageData& StageObject::UserStageData() const
{
    return DungeonManager::Instance()->GetUserDungeonBoardStageDataBySlotIndex(boardIndex, slotIndex);
}

const s_DungeonStageData& StageObject::StageData() const
{
    return dungeonStageAllDataTable.find(UserStageData().stageIndex);
}

void StageObject::StageUpdate()
{
    if (UserStageData().stageIndex != 0)
        stageNowPlayType = PlayOf(UserStageData());
}

void StageObject::StageStartMove()
{
    StageUpdate();
}

void StageObject::AccidentPlayUpdate(int)
{
    StageUpdate();
}

void StageObject::ServerAccidentCallBack(const s_RewardItemData&)
{}

void StageObject::StageClick()
{}

void StageObject::CompleteBtnClick()
{}

void StageObject::CouponBtnClickCallback(eCouponItem)
{}

void StageObject::CashPopupCheck()
{}

int StageObject::CompletePrice() const
{
    return 0;
}

void StageObject::on_update()
{}

void StageObject::EnterStage(int)
{}

void StageObject::describe(Class<StageObject> c)
{
    c.field("scene", &StageObject::scene);
}

} // namespace quillhaven
