#include "services/ui_panel_ad_load_fail.h"

#include "ui/localization_manager.h"
#include "ui/screen_list.h"

namespace quillhaven
{

const GameScreen<UIPanelAdLoadFail> adLoadFailScreen{e_UiPanel_ADLoadFail, "UIPanelAdLoadFail", {.z = -3000}};

void UIPanelAdLoadFail::describe(Class<UIPanelAdLoadFail> c)
{
    c.fields<&UIPanelAdLoadFail::descLabel, &UIPanelAdLoadFail::okLabel>();
    c.click("okBtn", &UIPanelAdLoadFail::ExitBtnClick);
}

void UIPanelAdLoadFail::StartAdLoadFail(const std::string& desc)
{
    constexpr int ok = 89;
    descLabel->text = desc;
    okLabel->text = Text(ok);
}

} // namespace quillhaven
