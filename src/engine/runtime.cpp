#include "engine/runtime.h"

#include <chrono>
#include <thread>

#include <SDL.h>

#include "engine/drawable.h"
#include "engine/layout.h"

namespace engine
{

namespace
{

Runtime* current = nullptr;

std::unique_ptr<Window> openWindow(const RuntimeSettings& settings, Preferences& preferences)
{
    if (!settings.inWindow)
        return nullptr;
    return std::make_unique<Window>(settings.width, settings.height, settings.title, preferences);
}

} // namespace

Runtime& runtime()
{
    return *current;
}

Folder& playerFiles()
{
    return current->playerFiles;
}

const Folder& packageFiles()
{
    return current->packageFiles;
}

Preferences& preferences()
{
    return current->preferences;
}

Device& device()
{
    return current->device;
}

Services& services()
{
    return current->services;
}

Guide& guide()
{
    return current->guide;
}

Http& http()
{
    return current->http;
}

Jobs& jobs()
{
    return current->jobs;
}

Bundles& bundles()
{
    return current->bundles;
}

Mixer& mixer()
{
    return current->mixer;
}

Pictures& pictures()
{
    return current->pictures();
}

Fonts& fonts()
{
    return current->fonts();
}

vec2 screenSize()
{
    return current->device.screen;
}

Gui& gui()
{
    return current->gui;
}

World& world()
{
    return current->world;
}

Sequences& sequences()
{
    return current->sequences;
}

TownLight& townLight()
{
    return current->townLight;
}

Input& input()
{
    return current->input;
}

TouchEvents& touchEvents()
{
    return current->touchEvents;
}

Runtime::Runtime(const RuntimeSettings& settings)
    : drawing(settings.inWindow), playerFiles(settings.playerFolder), packageFiles(settings.contentFolder),
      preferences(playerFiles), device(readDevice(playerFiles)),
      bundles(http, jobs, Folder(settings.playerFolder.empty() ? "" : settings.playerFolder + "/bundles")),
      window(openWindow(settings, preferences)),
      display(window ? Display(*window) : Display(settings.width, settings.height)), world(settings.scenes),
      contentFolder_(settings.contentFolder)
{
    current = this;
    device.screen = display.size();
    setLayoutFolder(settings.contentFolder + "/layouts");
}

Runtime::~Runtime()
{
    world.clear();
    current = nullptr;
}

void Runtime::run()
{
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now(), next = last;
    while (takeEvents())
    {
        const auto now = Clock::now();
        if (away_)
            services.notifications->poll(); // the game itself stands still
        else
            frame(std::chrono::duration<double>(now - last).count());
        last = now;
        next = std::max(now, next + std::chrono::microseconds(1'000'000 / frameRate));
        std::this_thread::sleep_until(next);
    }
    world.tellQuit();
}

bool Runtime::takeEvents()
{
    for (SDL_Event event; SDL_PollEvent(&event);)
    {
        if (event.type == SDL_QUIT)
            return false;
        input.take(event);
        if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F11 && !event.key.repeat)
            window->toggleFullScreen();
        else if (event.type == SDL_WINDOWEVENT)
            followWindow(event.window.event);
    }
    return true;
}

void Runtime::followWindow(int event)
{
    if (event == SDL_WINDOWEVENT_MINIMIZED || event == SDL_WINDOWEVENT_HIDDEN)
        setAway(true);
    else if (event == SDL_WINDOWEVENT_RESTORED || event == SDL_WINDOWEVENT_SHOWN)
        setAway(false);
}

void Runtime::setAway(bool away)
{
    if (std::exchange(away_, away) == away)
        return;
    world.tellFocus(!away);
    world.tellPause(away);
}

void Runtime::frame(double seconds)
{
    device.screen = display.size(); // a window may change
    sequences.beginFrame();
    world.beginFrame(seconds);
    input.beginFrame();
    http.poll();
    jobs.poll();
    bundles.poll();
    world.stepPhysics();
    touchEvents.dispatch();
    world.update();
    sequences.resumeDue();
    world.lateUpdate();
    gui.beginFrame();
    world.showGui();
    if (drawing)
    {
        draw();
        display.present();
        forgetPictures(seconds);
    }
    else
        arrangeWhenAsked();
    sequences.resumeFrameEnd();
    world.endFrame();
    if (const auto camera = mainCamera())
        mixer.listener = camera->object().worldPosition();
    mixer.update(seconds);
    preferences.save();
}

// Whoever opens one screen after the other would keep the pictures of all. Those of a world that is hidden for a while
// stay: it comes back all at once.
void Runtime::forgetPictures(double seconds)
{
    constexpr double often = 1;
    sinceForgotten_ += seconds;
    const auto camera = mainCamera();
    if (sinceForgotten_ < often || (camera && !camera->counts()))
        return;
    sinceForgotten_ = 0;
    pictures().freeUnused();
}

Pictures& Runtime::pictures()
{
    if (!pictures_)
        pictures_.emplace(drawing ? &jobs : nullptr).load(contentFolder_);
    return *pictures_;
}

Fonts& Runtime::fonts()
{
    if (!fonts_)
        fonts_.emplace().load(contentFolder_ + "/fonts.json");
    return *fonts_;
}

void Runtime::draw()
{
    display.begin();
    drawWorld(display.canvas());
    gui.draw(display.canvas());
}

TexturePtr Runtime::picture()
{
    draw();
    return display.read();
}

TexturePtr Runtime::picture(Camera& camera)
{
    const vec2 size = display.size();
    return display.drawToTexture(int(size.x), int(size.y), [&] { drawWorld(display.canvas(), {camera}); });
}

} // namespace engine
