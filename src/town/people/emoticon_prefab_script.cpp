/*
 * Dresses one floating bubble for its different uses and handles its movement and touch. The three
 * Start methods go through Show, which places the bubble and wipes what it showed before, and then
 * add their own background or pictures. Touch works only while a callback is set.
 */
#include "town/people/emoticon_prefab_script.h"

#include "core/game_res_manager.h"
#include "engine/animation/animator.h"
#include "engine/field/town_light.h"
#include "engine/text.h"
#include "town/editing/field_input_manager.h"
#include "town/editing/ui_touch_state.h"
#include "town/people/hv_citizen_speech_bubble_script.h"

namespace quillhaven
{

void EmoticonPrefabScript::StartEmoticonPrefab(const Ref<Object>& owner, const std::string& icon,
                                               const std::string& bubble, int ani)
{
    Show(owner, icon, ani);
    actionBGSprite->spriteName = "emo_bubble_" + bubble;
    // A plain emoticon can't be touched, so a callback for it has to be set after this call. The
    // other two Start methods keep the callback they find.
    SetClickCallBack(nullptr);
}

void EmoticonPrefabScript::StartLabEmoticonPrefab(const Ref<Object>& owner, const std::string& icon, int ani,
                                                  int bubble)
{
    Show(owner, icon, ani);
    actionBGSprite->spriteName = "emo_bubble_" + toText(bubble);
}

void EmoticonPrefabScript::StartSeasonEmoticonPrefab(const Ref<Object>& owner, const std::string& item, float itemScale,
                                                     const std::string& eventBubble)
{
    const auto pictures = GameResManager::Instance();
    // Must come before the textures are set, because Show clears both of them.
    Show(owner, "", 0);
    actionTexture->texture = pictures->LoadTextureResAssetBundle(e_ResourceType::ICON_ITEM, item);
    actionTexture->object().setScale(vec3(itemScale));
    actionBGTexture->texture = pictures->LoadTextureResAssetBundle(e_ResourceType::SEASON_EVENT, eventBubble);
    actionBGSprite->spriteName = eventBubble.empty() ? "emo_bubble_1" : "";
}

void EmoticonPrefabScript::Show(const Ref<Object>& owner, const std::string& icon, int ani)
{
    // Icon "41" shows the dots and leaves the sprite empty; "7" would show "emoticon7". on_update
    // later tells chatting people by the active dots.
    const bool chats = icon == "41";
    FloatOverHead(object(), owner);
    dots->setActive(chats);
    actionSprite->spriteName = icon.empty() || chats ? "" : "emoticon" + icon;
    actionTexture->texture = actionBGTexture->texture = nullptr;
    object().setActive(true);
    restart(moving, Move(toText(ani)));
}

// Many chat at once: they let the town shine through, and don't outshine its windows at night.
void EmoticonPrefabScript::on_update()
{
    constexpr Color veil{1, 1, 1, 0.6f};
    actionBGSprite->color = dots->activeSelf() ? townLight().onUnits() * veil : Color();
}

// What doesn't move all the time does so now and then.
Sequence EmoticonPrefabScript::Move(std::string clip)
{
    // The clip name is taken by value because the sequence outlives the call in Show, where the
    // name is only a temporary. It repeats every ten seconds until play() returns false.
    constexpr double apart = 10;
    const auto animator = object().get<Animator>();
    animator->forget();
    while (animator->play(clip))
    {
        co_await seconds(apart);
        animator->forget();
    }
}

void EmoticonPrefabScript::SetClickCallBack(std::function<void()> call)
{
    // Keeps the touch area enabled only while there is something to call, which OnTouchClick
    // relies on when it calls without checking.
    object().get<TouchArea>()->setEnabled(bool(call)); // or it would only be in the way
    clicked = std::move(call);
}

void EmoticonPrefabScript::OnTouchClick()
{
    if (!MayTouchPeople())
        return;
    // An open product drag and the current selection are ended first, so the callback starts
    // without them.
    CloseProductDrag();
    FieldInputManager::Instance()->Clean_SelectObject();
    const auto call = clicked; // it may end this bubble
    call();
}

const LayoutClasses emoticonClass{classOf<EmoticonPrefabScript>};

void EmoticonPrefabScript::describe(Class<EmoticonPrefabScript> c)
{
    using T = EmoticonPrefabScript;
    c.fields<&T::actionBGSprite, &T::actionSprite, &T::dots, &T::actionBGTexture, &T::actionTexture>();
}

} // namespace quillhaven
