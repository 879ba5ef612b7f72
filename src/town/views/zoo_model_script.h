// An animal of the zoo: it rests, and now and then it plays. Where it is played with, it hardly ever rests, and can be
// touched.
#pragma once

#include "core/game.h"
#include "engine/ui/touch_events.h"

namespace quillhaven
{

class zoo_model_script : public Component
{
public:
    void ActionEvent() { Begin(Event); }
    void ActionFeed() { Begin(Feed); }
    void SetPlayUI(bool); // in a screen it only rests
    void SetPlayAnimalDungeon(bool, const std::function<void(vec3 place)>& touchCallback);
    void SetAllEffectScale(float scale, float flip); // -1 mirrors what shines about it
    void StopAI() { co_AI.stop(); }

    void on_create() override { SetPlayAnimalDungeon(false, {}); }
    void on_shown() override;

    static void describe(Class<zoo_model_script>);

private:
    enum AnimalAIState
    {
        Idle,
        Event,
        Feed,
    };
    void Begin(AnimalAIState);
    Sequence Do_AI(AnimalAIState first);
    void Play(AnimalAIState);

    std::vector<std::string> idle_Ani{"idle01"}, event_Ani, eat_Ani; // its clips
    std::vector<Ref<Object>> modelEffect;
    std::vector<Ref<TouchArea>> dgColliders;
    AnimalAIState animalAIState = Idle;
    size_t cur_ani_index = 0;
    bool isPlayUI = false, ani_reactive = false; // it has been seen before: it plays at once
    Running co_AI;
};

} // namespace quillhaven
