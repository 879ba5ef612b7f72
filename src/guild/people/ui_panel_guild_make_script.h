// Founds a guild, or changes how the player's own presents itself.
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelGuildMakeScript : public HVUIPanelInterface
{
public:
    void StartUIPanelGuildMake();
    void StartUIPanelGuildModify();

    void on_create() override;

    static void describe(Class<UIPanelGuildMakeScript>);

private:
    void Show(bool founds);
    void ShowChoices();
    void ShowButtons();

    void MarkChange(int step);
    void JoinTypeChange(int step);
    void JoinLvChange(int step);
    void LangChange(int step);

    void InputText();
    void InputTextNotice();
    void SearchBtnClick();
    Sequence CheckName();
    void GuildNameCheck(bool isFree);
    void RefuseName(int text);
    void GoldBtnClick();
    void ModifyBtnClick();

    int selectMarkIndex = 1, selectJoinTypeIndex = 1, selectJoinLvIndex = 10, selectMainLangIndex = 1;
    int gLanUIIdx = 0;       // its place in the list of languages
    bool guildCheck = false; // nobody else has the name
    std::string inputText;   // the name as it was checked last

    Ref<Label> titleLabel, guildNameLabel, joinTypeLabel, joinLvLabel, mainLangLabel, goldCountLabel;
    Ref<Sprite> markSprite, goldIcon;
    Ref<Button> searchBtn, goldBtn;
    Ref<Button> markBtnL, markBtnR, joinTypeBtnL, joinTypeBtnR, joinLvBtnL, joinLvBtnR, mainLangBtnL, mainLangBtnR;
    Ref<Object> modifyBtn, guildMakeObj; // the second: where the name is typed
    Ref<InputField> input, inputNotice;
};

class UIPanelGuildMakeCompleteScript : public HVUIPanelInterface
{
public:
    void StartGuildMakeComplete(const std::string& name, int mark);

    static void describe(Class<UIPanelGuildMakeCompleteScript>);

private:
    Ref<Label> guildNameLabel;
    Ref<Sprite> guildMarkSprite;
};

} // namespace quillhaven
