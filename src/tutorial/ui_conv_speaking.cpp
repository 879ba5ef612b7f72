// How a conversation looks: who speaks, and the bubble with their words.
#include "core/game_res_manager.h"
#include "core/resolution_manager.h"
#include "engine/ui/tween.h"
#include "engine/ui/typewriter.h"
#include "heroes/character_models.h"
#include "heroes/hero_tables.h"
#include "tutorial/conv_reward.h"
#include "tutorial/field_conv_manager.h"
#include "tutorial/speaker.h"
#include "tutorial/ui_conv.h"
#include "ui/screen_list.h"

namespace quillhaven
{

namespace
{

// Whoever is broader stands further in.
float StepIn(int body)
{
    return body == 101 ? 80 : body == 102 ? 20 : body == 103 ? 60 : 0;
}

// Left to right, or the other way.
void PutAside(Object& thing, bool isRight)
{
    const vec3 place = thing.position();
    thing.setPosition({isRight ? std::abs(place.x) : -std::abs(place.x), place.y, place.z});
}

} // namespace

const GameScreen<UIConv> convScreen{e_UiPanel_Conv, "UIPanelConv", {.z = -5500}};

void UIConv::describe(Class<UIConv> c)
{
    using T = UIConv;
    c.fields<&T::talkUiObj, &T::panelBack, &T::talkUiBack, &T::characterName, &T::talkText, &T::talkChoice, &T::Choice1,
             &T::Choice2, &T::heroModelFrameLeft, &T::heroModelFrameRight, &T::backImg, &T::convReward, &T::skipBtn,
             &T::castleStoryWhite, &T::castleStoryTitle>();
    c.click("touchArea", &T::NextConvSearch).click("skipBtn", &T::SkipNextConvSearch);
    c.click("Choice1Btn", &T::NextConvSearchUp).click("Choice2Btn", &T::NextConvSearchDown);
}

void UIConv::on_create()
{
    const auto edges = ResolutionManager::Instance();
    edges->SetResPos(*skipBtn, true, true);
    edges->SetResPos(heroModelFrameRight->object(), true, false);
    edges->SetResPos(heroModelFrameLeft->object(), false, false);
    edges->SetResPos(castleStoryTitle->object(), false, true);
    edges->SetResYPos(*talkUiObj, false);
    edges->SetResYPos(*panelBack, false);
    for (const auto& frame : {heroModelFrameLeft, heroModelFrameRight})
        frame->object().get<PositionTween>()->onFinish = {callOf(this, &UIConv::EndHeroMove)};
}

void UIConv::Speak(const FieldConvData_DB& now)
{
    const bool isRight = now.ui != 0;
    const bool isNew = !talkUiObj->active() || isRight != isOnRight || now.character_name != beforeNpcName;
    if (!talkUiObj->active())
        ShowTalk();
    talkUiObj->get<ScaleTween>()->replay();
    isOnRight = isRight;
    beforeNpcName = characterName->text = now.character_name;
    if (isNew)
        Enter(now);
    else
        EndHeroMove();
    ArrangeAnswers(now);
    talkChoice->setActive(now.IsQuestion());
    talkText->write(now.contents);
    if (now.IsQuestion())
        talkText->finish();
}

void UIConv::ShowTalk()
{
    for (const auto& part : {talkUiObj, panelBack})
    {
        part->setActive(true);
        part->get<AlphaTween>()->replay();
    }
}

void UIConv::HideTalk()
{
    for (const auto& part : {talkUiObj, panelBack})
        part->setActive(false);
    for (const auto& speaker : {heroModelFrameLeft, heroModelFrameRight})
        speaker->Leave();
}

void UIConv::Enter(const FieldConvData_DB& now)
{
    const auto& [speaker, silent] = isOnRight ? std::tie(heroModelFrameRight, heroModelFrameLeft)
                                              : std::tie(heroModelFrameLeft, heroModelFrameRight);
    silent->Leave();
    speaker->Come(GetCharacterThumb(now.character), now.characterScale > 0 ? now.characterScale : 1,
                  isOnRight ? -StepIn(now.body) : StepIn(now.body));
    speaker->object().get<PositionTween>()->replay();
    PutAside(*talkUiObj, !isOnRight);
    PutAside(characterName->object(), isOnRight);
    PutAside(talkUiBack->object(), isOnRight);
    talkUiBack->mirrored = isOnRight;
}

void UIConv::EndHeroMove()
{
    const auto* now = Line();
    if (now && now->IsSpoken())
        (isOnRight ? heroModelFrameRight : heroModelFrameLeft)->Act(now->character_ani, now->character_ani_loop == 1);
}

// The question gives way to them. They stand side by side, each as wide as what it says.
void UIConv::ArrangeAnswers(const FieldConvData_DB& now)
{
    constexpr int margin = 160, gap = 33;
    const bool isQuestion = now.IsQuestion();
    talkText->object().setPosition({0, isQuestion ? 46 : -6, 0});
    talkText->object().get<Label>()->height = isQuestion ? 120 : 210;
    if (!isQuestion)
        return;
    const auto show = [](Label& answer, const std::string& text) {
        answer.text = text;
        return answer.object().parent()->get<Sprite>()->width = int(answer.printedSize().x) + margin;
    };
    const int first = show(*Choice1, now.choice1), second = show(*Choice2, now.choice2);
    Choice1->object().parent()->setPosition({-(second + gap) / 2, 0, 0});
    Choice2->object().parent()->setPosition({(first + gap) / 2, 0, 0});
}

void UIConv::ShowPicture(const FieldConvData_DB& now)
{
    const bool isThere = now.back != "0";
    backImg->object().setActive(isThere);
    if (!isThere)
        return;
    backImg->texture = GameResManager::Instance()->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, now.back);
    backImg->makeNaturalSize();
    backImg->object().setPosition({now.back_x, now.back_z, 0});
    backImg->object().get<ScaleTween>()->replay();
}

} // namespace quillhaven
