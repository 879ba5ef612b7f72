// The player has signed in where another account than the device's is at home: which of the two shall it be?
#pragma once

#include <functional>

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

struct s_SocialAccountData;

using HV_StringDelegate = std::function<void(const std::string&)>;

struct AccountColumn
{
    Ref<Label> deviceLabel, nickNameLabel, timeTitleLabel, timeLabel, levelLabel, goldLabel, cashLabel, buttonLabel;
    Ref<Slider> levelBar;

    void Show(const std::string& device, const s_SocialAccountData&, int64_t expMax);

    static void describe(Class<AccountColumn>);
};

class UIPanelChoiceUserAccount : public HVUIPanelInterface
{
public:
    HV_StringDelegate CurBtnReturn, NewBtnReturn; // get the other account's key

    void StartChoiceAccount(const s_SocialAccountData& other, bool showDescription);

    void CurBtnClick();
    void NewBtnClick();
    void ExitBtnClick() override { CurBtnClick(); }

    static void describe(Class<UIPanelChoiceUserAccount>);

private:
    Ref<Label> titleLabel, descLabel;
    Ref<Object> descObj;
    AccountColumn current, other;
    std::string returnValue;
    int newLevel = 0;
};

} // namespace quillhaven
