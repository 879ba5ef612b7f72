// The running game: everything there is one of, and the order of a frame.
#pragma once

#include "engine/bundles.h"
#include "engine/camera.h"
#include "engine/device.h"
#include "engine/field/town_light.h"
#include "engine/gui.h"
#include "engine/guide.h"
#include "engine/http.h"
#include "engine/input.h"
#include "engine/jobs.h"
#include "engine/pictures.h"
#include "engine/preferences.h"
#include "engine/sequence.h"
#include "engine/services.h"
#include "engine/sound.h"
#include "engine/ui/touch_events.h"
#include "engine/window.h"
#include "engine/world.h"

namespace engine
{

struct RuntimeSettings
{
    std::vector<std::string> scenes;
    std::string contentFolder = "content";
    std::string playerFolder = {}; // without one, nothing outlives the run
    bool inWindow = false;         // else in memory, where tests and pictures are made
    int width = 1280, height = 720;
    std::string title = {};
};

class Runtime
{
public:
    explicit Runtime(const RuntimeSettings&);
    Runtime(const Runtime&) = delete;
    ~Runtime();

    void run(); // until the player quits
    void frame(double seconds);
    TexturePtr picture();        // what a player would see now
    TexturePtr picture(Camera&); // what this camera sees, on or off, with nothing behind it

    // Read when first used: a run at which nobody looks does without.
    Pictures& pictures();
    Fonts& fonts();

    int frameRate = 60;
    bool drawing; // in each frame; of use only where somebody looks

    Folder playerFiles, packageFiles;
    Preferences preferences;
    Device device;
    Services services;
    Guide guide;
    Http http;
    Jobs jobs;
    Bundles bundles;
    Mixer mixer;
    std::unique_ptr<Window> window;
    Display display;
    Sequences sequences;
    Input input;
    TownLight townLight;
    TouchEvents touchEvents;
    Gui gui;
    World world;

private:
    bool takeEvents(); // false when the player quits
    void followWindow(int event);
    void setAway(bool);
    void draw();
    void forgetPictures(double seconds);

    double sinceForgotten_ = 0;
    bool away_ = false; // minimised or hidden
    std::string contentFolder_;
    std::optional<Pictures> pictures_;
    std::optional<Fonts> fonts_;
};

Runtime& runtime();

} // namespace engine
