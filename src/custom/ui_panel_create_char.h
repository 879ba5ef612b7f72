// New players choose who they are while their town loads: a man or a woman, in the clothes in which each comes. Looks
// and a name can be chosen in two more steps, to which nothing leads yet.
#pragma once

#include <functional>

#include "custom/create_char_closet_group.h"
#include "custom/custom_char_script.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/tween.h"
#include "net/pending_answer.h"
#include "ui/ui_panel_interface.h"

namespace quillhaven
{

class UIPanelCreateChar : public HVUIPanelInterface
{
public:
    enum e_PanelStepType
    {
        None,
        Choice_Sex,
        Choice_Look,
        Choice_Name,
    };

    std::function<void()> CreateCharPanelClose;

    void StartUIPanelCreateChar();
    void BeAnybody(); // for players who aren't there to choose
    void UpdateAccountBtnState();
    void ShowChoiceLookStep();
    void ShowCreateNameStep();
    void ChangeParts(const s_CharCustomData&);

    // Nobody enters the town without.
    void AndroidBackBtnClick() override {}
    void SystemCloseCall() override {}

    void on_create() override;

    static void describe(Class<UIPanelCreateChar>);

private:
    // One of the two.
    struct Candidate
    {
        int sex = 0, charIndex = 0;
        std::vector<int> costumes;
        Ref<Object> area;
        Ref<CustomCharScript> figure;
    };

    Sequence WaitForClothes();
    void ShowStep(e_PanelStepType);
    void CharCustomStartServerCallback();
    void Present(Candidate&, const std::vector<int>& costumes);
    void Choose(Candidate&);
    void NowCustomListChange(const s_CharCustomData&);

    void NextBtnClick();
    void BackBtnClick();
    void AccountBtnClick();
    void ServerSendAccount();
    Sequence WaitForAccount(PendingAnswer);
    void ServerCallbackNikNameErr(int returnCode);
    void EnableButtons(bool);
    void LockButtons();
    void InputText();
    void NickNameErrPopupClose();
    void ExitPanel();

    Ref<Object> charPositionObjLeft, charPositionObjRight; // where the two stand
    Ref<Object> pointLight, accountBtnObj;
    Ref<CreateCharClosetGroup> groupCloset;
    Ref<Button> backBtn, nextBtn;
    Ref<Label> nextBtnLabel, explainLabel;
    Ref<InputField> input;

    Candidate man{.sex = 1, .charIndex = PlayerCharacter}, woman{.sex = 2, .charIndex = 1113};
    Candidate* chosen = nullptr;
    std::vector<int> nowCustomList; // what the chosen one wears
    e_PanelStepType nowPanelStep = None;
    bool isBackBtnClick = false;
    std::string inputText;
};

} // namespace quillhaven
