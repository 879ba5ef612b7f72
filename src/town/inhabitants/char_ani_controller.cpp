#include "town/inhabitants/char_ani_controller.h"

#include "data/resource_paths.h"
#include "town/inhabitants/hv_citizen_speech_bubble_script.h"
#include "town/inhabitants/hv_emoticon.h"
#include "ui/field_hud.h"

namespace quillhaven
{

void CharAniController::MakeLabEmoticon(const std::string& emoticon)
{
    if (!emoticonPrefab)
        emoticonPrefab = AddFieldHud(e_FieldBalloonGroup::EmotionHUD, ResourcePaths::uiPrefabUrl + "EmoticonPrefab");
    if (emoticonPrefab)
        emoticonPrefab->get<HVEmoticon>()->StartHVEmoticon(object(), emoticon);
}

void CharAniController::DeleteEmoticon()
{
    if (emoticonPrefab)
        emoticonPrefab->destroy();
}

void CharAniController::MakeBubble(const std::string& text, double time)
{
    if (speechBubble)
        speechBubble->SpeechBubbleUpdate(text, time);
    else
        speechBubble = Say(object(), text, time);
}

} // namespace quillhaven
