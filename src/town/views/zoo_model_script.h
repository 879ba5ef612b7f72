// An animal of the zoo: it rests, and now and then it plays.
#pragma once

#include "core/game.h"
#include "engine/classes.h"

namespace quillhaven
{

class zoo_model_script : public Component
{
public:
    void ActionEvent() { Begin(Event); }
    void ActionFeed() { Begin(Feed); }
    void SetPlayUI(bool); // in a screen it only rests
    void StopAI() { co_AI.stop(); }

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
    AnimalAIState animalAIState = Idle;
    size_t cur_ani_index = 0;
    bool isPlayUI = false;
    Running co_AI;
};

} // namespace quillhaven
