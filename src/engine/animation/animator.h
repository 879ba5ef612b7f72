// Plays the clips of a model. Its controller names them; a clip is played by that name, or whenever a flag is set:
//
//     "Animator": {"controller": {"slots": [ {"name": "idle", "clip": "citizen/idle"},
//                                            {"name": "build", "clip": "citizen/hammer", "flag": "B_build"} ]}}
//
// In place of the slots may stand the name of a file in content/controllers/ that lists them.
#pragma once

#include <set>

#include "engine/animation/clip.h"

namespace engine
{

class Animator : public Component
{
public:
    float speed = 1;

    Animator();
    ~Animator() override;

    const std::vector<ClipSlot>& slots() const;
    void setController(ControllerPtr);

    // The name of the slot that it last went over to; none after a freeze.
    const std::string& current() const { return current_; }
    void forget() { current_.clear(); } // so that the same clip can begin anew

    // Goes over to a clip within 0.3 s, or sooner to a short one that would else be over before it is seen; at once
    // from rest. The current one simply goes on. False when there is none of that name: then the model freezes as its
    // current clip begins.
    bool play(std::string_view slot, float speed = 1);
    void setFlag(const std::string& flag, bool);
    bool playing() const; // on its way to the clip's end; one that loops has none

    void on_create() override;
    void on_shown() override;
    void on_hidden() override { moving_.stop(); }

    static void describe(Class<Animator>);

private:
    struct Part;

    void followFlags();
    void goOver(AnimationClipPtr);
    Sequence move();
    void letRest();
    void freeze();
    void pose();
    void callMethods(float from, float to);
    Part& partOf(Object&);

    ControllerPtr controller_;
    std::string current_;
    std::set<std::string> flags_; // those that are set
    AnimationClipPtr clip_;
    Running moving_;          // only while something moves: most models of a town stand still
    std::vector<Part> parts_; // all that clips move, or lead back to rest
    double seen_ = 0;         // the game time up to which it has played
    float time_ = 0, faded_ = 1, fadeTime_ = 0;
};

} // namespace engine
