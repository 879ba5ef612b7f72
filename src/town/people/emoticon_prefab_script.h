// What floats over somebody's head, or over a building: a feeling, a wish, or something to fetch. A touch may ask for
// it.
//
// Icons, bubbles and movements go by number: the pictures "emoticon41" and "emo_bubble_1" of the atlas "Emoticons", and
// the clips of the template.
#pragma once

#include <functional>

#include "core/game.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class EmoticonPrefabScript : public Touchable
{
public:
    void StartEmoticonPrefab(const Ref<Object>& owner, const std::string& icon, const std::string& bubble, int ani);
    void StartLabEmoticonPrefab(const Ref<Object>& owner, const std::string& icon, int ani, int bubble);
    // An item in place of the icon, and a picture of a season event in place of the bubble; neither without a name.
    void StartSeasonEmoticonPrefab(const Ref<Object>& owner, const std::string& item, float itemScale,
                                   const std::string& eventBubble);

    void SetClickCallBack(std::function<void()>); // until there is a plain emoticon
    void EmoticonBubbleDelete() { object().destroy(); }

    void OnTouchClick();
    void on_click() override { OnTouchClick(); }
    void on_update() override;

    static void describe(Class<EmoticonPrefabScript>);

private:
    void Show(const Ref<Object>& owner, const std::string& icon, int ani);
    Sequence Move(std::string clip);

    Ref<Sprite> actionBGSprite, actionSprite;
    Ref<Object> dots; // in place of icon 41: somebody would like to chat
    Ref<TextureView> actionBGTexture, actionTexture;
    std::function<void()> clicked;
    Running moving;
};

} // namespace quillhaven
