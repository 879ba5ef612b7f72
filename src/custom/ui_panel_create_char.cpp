/*
 * Shows a man and a woman, lets the player pick one by touch, and asks the server to create that
 * character. StartUIPanelCreateChar hides both until the default clothes have come, then
 * CharCustomStartServerCallback puts the figures up. NextBtnClick sends the choice, and only after
 * the server has accepted it and has answered what is worn does ExitPanel close the screen and let
 * a waiting load go on. ShowStep decides what is visible from the step and from chosen, so chosen
 * must be right before it is called.
 */
#include "custom/ui_panel_create_char.h"

#include <algorithm>

#include "account/account_requests.h"
#include "account/auth_manager.h"
#include "account/login_type_popup.h"
#include "account/user_info_requests.h"
#include "core/field_load_manager.h"
#include "core/resolution_manager.h"
#include "core/state_manager.h"
#include "custom/custom_requests.h"
#include "custom/hv_char_customize_manager.h"
#include "engine/random.h"
#include "engine/services.h"
#include "engine/text.h"
#include "ui/localization_manager.h"
#include "ui/open_screen.h"
#include "ui/question.h"
#include "ui/screen_list.h"
#include "ui/sound_manager.h"
#include "ui/typed_text.h"
#include "ui/ui_manager.h"
#include "ui/ui_panel_loading.h"
#include "user/user_data_manager.h"

namespace quillhaven
{

namespace
{

// Values of retcd that concern the name. They get a message, while other codes than 0 end the wait
// without one.
enum NicknameFault
{
    CantBeUsed = 11,
    HoldsBadWord = 35,
};

} // namespace

const GameScreen<UIPanelCreateChar> createCharScreen{e_UiPanel_CreateChar, "UIPanelCreateChar"};

void UIPanelCreateChar::describe(Class<UIPanelCreateChar> c)
{
    using T = UIPanelCreateChar;
    c.fields<&T::charPositionObjLeft, &T::charPositionObjRight, &T::pointLight, &T::accountBtnObj, &T::groupCloset,
             &T::backBtn, &T::nextBtn, &T::explainLabel, &T::input>();
    c.field<&T::nextBtnLabel>("nextBtn/Label");
    c.click("nextBtn", &T::NextBtnClick).click("backBtn", &T::BackBtnClick).click("accountBtnObj", &T::AccountBtnClick);
}

void UIPanelCreateChar::on_create()
{
    man.area = charPositionObjLeft;
    woman.area = charPositionObjRight;
    for (Candidate* each : {&man, &woman})
    {
        TouchListener& touches = listenTo(*each->area);
        touches.onClick.push_back([this, each](Object&) { Choose(*each); });
        // Only sideways movement counts, and it turns the inner object, so the touch area itself
        // stays still: a way.x of 30 takes 30 from the angle.
        touches.onDrag.push_back([each](Object&, vec2 way) {
            const auto stand = each->area->child("Stand/Turn");
            stand->setAngles(stand->angles() - vec3(0, way.x, 0));
        });
    }
    groupCloset->chosen = [this](const s_CharCustomData& costume) { ChangeParts(costume); };
    for (Calls* calls : {&input->onChange, &input->onSubmit})
        calls->push_back(callOf(this, &UIPanelCreateChar::InputText));
    ResolutionManager::Instance()->SetResPos(*accountBtnObj, true, true);
}

void UIPanelCreateChar::StartUIPanelCreateChar()
{
    TellOnce("Create_Character_FirstStep");
    isBackBtnClick = false;
    UpdateAccountBtnState();
    ShowStep(None);
    start(WaitForClothes());
}

Sequence UIPanelCreateChar::WaitForClothes()
{
    // The answer isn't read here; Present takes the clothes from the wardrobe's default lists,
    // which have to be filled by then.
    co_await DBSend_CharCustomDefault();
    CharCustomStartServerCallback();
}

// Hidden where nothing is left to link: the player has signed in, or the device knows no such platform.
void UIPanelCreateChar::UpdateAccountBtnState()
{
    const auto account = AuthManager::Instance();
    const auto canLink = [](e_SocialPlatformType platform) {
        return services().signIn->offers(PlatformName(platform));
    };
    accountBtnObj->setActive((canLink(e_SocialPlatformType::GooglePlay) && !account->IsGamePlatformLogin()) ||
                             (canLink(e_SocialPlatformType::Facebook) && !account->IsFacebookLogined()));
}

void UIPanelCreateChar::ShowStep(e_PanelStepType step)
{
    // Indexed by the step, so Choice_Look, which is 2, shows text 748. A new step needs its entry
    // at the same place.
    constexpr int explanations[] = {0, 747, 748, 749};
    nowPanelStep = step;
    for (const Candidate* each : {&man, &woman})
        each->area->setActive(step == Choice_Sex || (step != None && each == chosen));
    pointLight->setActive(step != None && chosen);
    groupCloset->object().setActive(step == Choice_Look);
    input->object().setActive(step == Choice_Name);
    backBtn->object().setActive(step == Choice_Look || step == Choice_Name);
    nextBtn->object().setActive(step != None);
    explainLabel->object().parent()->setActive(step != None);
    explainLabel->text = step == None ? "" : Text(explanations[step]);
    explainLabel->object().get<AlphaTween>()->replay();
}

// --- A man or a woman

void UIPanelCreateChar::CharCustomStartServerCallback()
{
    constexpr vec3 left{-414, -420, 0}, right{414, -420, 0};
    const auto wardrobe = HVCharCustomizeManager::Instance();
    // Forgotten before ShowStep, which would otherwise light up the former choice.
    chosen = nullptr;
    nowCustomList.clear();
    ShowStep(Choice_Sex);
    charPositionObjLeft->setPosition(left);
    charPositionObjRight->setPosition(right);
    // The man must come first: he is PlayerCharacter, and making that one also dresses its twin
    // 1113, which is the woman's number. The other way round, his clothes would go on over hers.
    Present(man, wardrobe->defaultMale);
    Present(woman, wardrobe->defaultFemale);
    nextBtn->setEnabled(false);
    nextBtnLabel->text = Text(244);
}

void UIPanelCreateChar::Present(Candidate& who, const std::vector<int>& costumes)
{
    const auto wardrobe = HVCharCustomizeManager::Instance();
    const auto stand = who.area->child("Stand/Turn");
    // This runs again after a step back, so the former figure goes first. MakeCustomChar has to
    // come before the copy, since an unmade character gives none and the result is used at once.
    stand->destroyChildren();
    who.costumes = costumes;
    wardrobe->MakeCustomChar(who.charIndex, costumes);
    who.figure = wardrobe->GetCopyCustomCharSetParent(stand, who.charIndex)->get<CustomCharScript>();
}

void UIPanelCreateChar::Choose(Candidate& who)
{
    constexpr vec3 overHead{0, 340, 0};
    who.figure->CharFieldAni(CustomCharScript::Greets);
    if (chosen == &who || nowPanelStep != Choice_Sex)
        return;
    PlayClick();
    chosen = &who;
    nowCustomList = who.costumes;
    pointLight->setActive(true);
    pointLight->setParent(who.area, false);
    pointLight->setPosition(overHead);
    pointLight->get<ScaleTween>()->replay();
    nextBtn->setEnabled(true);
}

void UIPanelCreateChar::BeAnybody()
{
    // Does nothing before the clothes have come or once somebody is chosen. NextBtnClick can
    // follow directly because Choose has just set chosen, which ServerSendAccount needs.
    if (nowPanelStep != Choice_Sex || chosen)
        return;
    Choose(randomInt(0, 2) == 0 ? man : woman);
    NextBtnClick();
}

void UIPanelCreateChar::NextBtnClick()
{
    PlayClick();
    if (nowPanelStep == Choice_Sex)
    {
        if (!isBackBtnClick)
            TellOnce("Create_Character_FirstStep_Next");
        ServerSendAccount();
    }
    LockButtons();
}

// The skin comes last.
void UIPanelCreateChar::ServerSendAccount()
{
    std::vector<int> costumes = nowCustomList;
    // False sorts before true and equals keep their order: skin, head, body becomes head, body,
    // skin.
    std::ranges::stable_sort(costumes, {}, [](int costume) {
        return HVCharCustomizeManager::Instance()->GetCustomAllDataByCustomIndex(costume).customType == SkinCostume;
    });
    const auto user = UserDataManager::Instance();
    // This request goes out first, and the rest follows without waiting for its answer. The sex, 1
    // or 2, also serves as the profile's index.
    start(WaitForAccount(DBSend_CharCustomInit(costumes, chosen->sex)));
    user->ProfileIndex() = chosen->sex;
    DBSend_SetProfile(chosen->sex);
    services().offerwall->setUser(toText(user->UserGuid()));
    DBSend_CharStat();
}

Sequence UIPanelCreateChar::WaitForAccount(PendingAnswer account)
{
    const Answer answer = co_await account;
    const int code = Number(answer["retcd"]);
    if (code == CantBeUsed || code == HoldsBadWord)
        ServerCallbackNikNameErr(code);
    if (code != 0)
        co_return;
    TellOnce("Create_Character_MakeName_Complete");
    co_await DBSend_GetUserCustomData(false, CallForNewCharacter);
    ExitPanel();
}

void UIPanelCreateChar::EnableButtons(bool on)
{
    backBtn->setEnabled(on);
    // Without a choice Next stays off, also when the lock set by BackBtnClick runs out.
    nextBtn->setEnabled(on && chosen);
}

void UIPanelCreateChar::LockButtons()
{
    EnableButtons(false);
    later(1, [this] { EnableButtons(true); });
}

void UIPanelCreateChar::ServerCallbackNikNameErr(int returnCode)
{
    // The name is emptied in either case. Code 35 shows text 979, code 11 shows 142, and closing
    // the popup turns the buttons on.
    UserDataManager::Instance()->qh_LUD.nickname.clear();
    Ask({.text = Text(returnCode == HoldsBadWord ? 979 : 142)})
        .then(callOf(this, &UIPanelCreateChar::NickNameErrPopupClose));
}

void UIPanelCreateChar::NickNameErrPopupClose()
{
    PlayClick();
    EnableButtons(true);
}

void UIPanelCreateChar::AccountBtnClick()
{
    OpenScreen<UIPanelPopupLoginType>()->StartPopupLoginTypeForCreateCharacter();
}

// Who chooses faster than the town loads sees the rest of that.
void UIPanelCreateChar::ExitPanel()
{
    const auto state = StateManager::Instance();
    const auto loading = FieldLoadManager::Instance()->gLoadingUI;
    if (CreateCharPanelClose)
        CreateCharPanelClose();
    UiManager::Instance()->CloseUiPanelGameObj(object());
    // The screen has been closed by now, so only the locals fetched above are used from here on.
    loading->SetAlpha(1);
    // Only a load that waits for this screen is sent on to its final stage; one still under way is
    // left alone.
    if (state->game_Load_Stage != CREATE_CHAR_WAIT)
        return;
    state->game_Load_Stage = LOAD_DATA_FINAL;
    loading->LoadingFadeStart();
}

// --- Looks and a name

void UIPanelCreateChar::ShowChoiceLookStep()
{
    ShowStep(Choice_Look);
    chosen->area->setPosition({-453, -379, 0});
    groupCloset->AddPresetList(HVCharCustomizeManager::Instance()->GetCustomAllDataByCustomPreset(), chosen->sex,
                               nowCustomList);
}

void UIPanelCreateChar::ShowCreateNameStep()
{
    ShowStep(Choice_Name);
    chosen->area->setPosition({0, -311, 0});
    nextBtnLabel->text = Text(244);
    if (!isBackBtnClick)
        TellOnce("Create_Character_MakeName");
}

void UIPanelCreateChar::BackBtnClick()
{
    isBackBtnClick = true;
    PlayClick();
    // Leads to the first step from either later one and drops the choice, as both figures are
    // dressed anew from the default lists.
    CharCustomStartServerCallback();
    LockButtons();
}

void UIPanelCreateChar::ChangeParts(const s_CharCustomData& costume)
{
    const auto wardrobe = HVCharCustomizeManager::Instance();
    // The new costume replaces the one of its kind, but at the end: head 5 and body 8, given head
    // 6, become 8, 6. A kind that isn't in the list isn't added to it.
    const auto former = std::ranges::find_if(nowCustomList, [&](int worn) {
        return wardrobe->GetCustomAllDataByCustomIndex(worn).customType == costume.customType;
    });
    if (former != nowCustomList.end())
    {
        nowCustomList.erase(former);
        nowCustomList.push_back(costume.customIndex);
    }
    // Both calls are needed: the wardrobe's record serves copies made later, while the figure on
    // show has to be changed itself.
    wardrobe->CharChangeParts(chosen->charIndex, costume);
    chosen->figure->SetCustomParts(costume);
    chosen->figure->CharFieldAni(costume.customType);
}

void UIPanelCreateChar::InputText()
{
    // If setting the value below calls this again, it equals inputText by then, and the chain ends
    // here.
    if (input->value() == inputText)
        return;
    inputText = CheckInputTextWithSpace(input->value());
    input->setValue(inputText);
}

} // namespace quillhaven
