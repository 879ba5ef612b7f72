#include "heroes/work/ui_town_care_ok.h"

#include "heroes/work/town_care.h"
#include "town/scenes/town_camera.h"
#include "town/units/field_unit_manager.h"

namespace quillhaven
{

const LayoutClasses townCareOKClass{classOf<UITownCareOK>};

void UITownCareOK::describe(Class<UITownCareOK> c)
{
    c.base<SlidingToast>();
    c.field<&UITownCareOK::townCareName>();
    c.click("Card", &UITownCareOK::TownCareLink);
}

void UITownCareOK::StartUITownCareOK(int work)
{
    townCareName->text = GetTownCareAllDataByCareIndex(work).ok_text;
    StartToast();
}

void UITownCareOK::TownCareLink()
{
    if (const auto castle = FieldUnitManager::Instance()->GetUnitOfType(FIELD_CASTLE))
        FieldCamMoveToTarget(castle->cur_Prefab);
    StopToast();
}

} // namespace quillhaven
