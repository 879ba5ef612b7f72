// A whole frame of the game, beside the same triangles straight to SDL.
#include <benchmark/benchmark.h>

#include <dlfcn.h>
#include <random>

#include <SDL.h>

#include "bench/limits.h"
#include "engine/camera.h"
#include "engine/field/field_camera.h"
#include "engine/field/field_sprite.h"
#include "engine/layers.h"
#include "engine/runtime.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"

namespace
{

// One call to SDL, kept for repetition. Vertices and indices are copied, as the caller's arrays
// need not outlive the call. Renderer and texture are only pointers, so the frame that made them
// must live as long as the recording is used.
struct Call
{
    SDL_Renderer* renderer;
    SDL_Texture* texture;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
};

std::vector<Call> recorded;
bool recording = false;

} // namespace

// Stands before the library's own, so that a frame's calls can be kept and repeated without the engine.
int SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices, int vertexCount,
                       const int* indices, int indexCount)
{
    // RTLD_NEXT finds the next definition after this one, which is SDL's own; calling the function
    // by its name would only come back here. The static keeps the address, so the lookup happens
    // once.
    static const auto draw = reinterpret_cast<decltype(&SDL_RenderGeometry)>(dlsym(RTLD_NEXT, "SDL_RenderGeometry"));
    if (recording)
        recorded.push_back({renderer, texture, {vertices, vertices + vertexCount}, {indices, indices + indexCount}});
    return draw(renderer, texture, vertices, vertexCount, indices, indexCount);
}

namespace
{

using namespace engine;

constexpr int columns = 50, rows = 40; // of the town, with a sprite on each cell
constexpr int widgets = 300, labels = 100;

// Builds a town under one camera and a screen of widgets under another, then draws once, so that a
// benchmark starts with its pictures and texts made. The fixed seed gives each Frame the same
// layout.
class Frame
{
public:
    Frame()
    {
        root_.setLayers(uiLayer);
        root_.add<UIRoot>();
        Object& camera = world().create("Camera", root_);
        camera.add<Camera>().orthographic = true;
        addTown();
        const char* icons[] = {"coin", "gem", "wood", "star", "gift"};
        Object& screen = world().create("Panel", root_);
        screen.add<Panel>();
        // Odd widgets are green buttons. Even ones take the icons 0, 2, 4, 1 and 3 in turn, so all
        // five occur and the picture changes from each widget to the next.
        for (int i = 0; i < widgets; ++i)
            add<Sprite>(screen, 120, 60).spriteName = i % 2 ? "button_green" : icons[i % 5];
        for (int i = 0; i < labels; ++i)
            add<Label>(screen, 200, 40).text = "Wheat " + std::to_string(i % 30);
        game.drawing = true;
        game.frame(0.02); // draws pictures and prints texts
    }

    // Must stay the first member: root_ is created in the world by its initialiser, which runs
    // after this one, and is used by the constructor.
    Runtime game{{}};

private:
    void addTown()
    {
        Object& eye = world().create("camera");
        eye.add<Camera>().depth = -1;
        orbit(eye, {columns / 2, 0, -rows / 2}, 315, 86, 100);
        const char* kinds[] = {"house", "tree", "fir", "garden_house", "shop"};
        // Fills the cells row by row. Pictures change after every five units and repeat after 25;
        // as a row has 50, each row shows the same sequence.
        for (int i = 0; i < columns * rows; ++i)
        {
            Object& unit = world().create("unit");
            unit.setPosition(cellCentre({i % columns, i / columns}));
            unit.add<Footprint>();
            unit.add<FieldSprite>().picture = kinds[i / 5 % 5]; // neighbours are often alike
        }
    }

    template <class T>
    T& add(Object& panel, int width, int height)
    {
        Object& object = world().create("Widget", panel);
        // Scatters widgets from -900 to 899 across and from -500 to 499 up, around the middle.
        // Braces fix the order of the two random draws, x before y.
        object.setPosition({int(random_() % 1800) - 900, int(random_() % 1000) - 500, 0});
        T& widget = object.add<T>();
        widget.width = width;
        widget.height = height;
        return widget;
    }

    Object& root_ = world().create("UI Root");
    std::mt19937 random_{1};
};

void wholeFrame(benchmark::State& state)
{
    Frame frame;
    for (auto _ : state)
        frame.game.frame(0.02);
}

void itsTrianglesStraightToSdl(benchmark::State& state)
{
    Frame frame;
    // The library may run this function several times with different counts of rounds, so calls
    // kept from an earlier run, whose renderer is gone, must be dropped.
    recorded.clear();
    // Keeps the calls of exactly one frame. Recording must be off before the loop below, since its
    // calls pass through the same function and would otherwise add to the list being walked.
    recording = true;
    frame.game.frame(0.02);
    recording = false;
    for (auto _ : state)
    {
        SDL_RenderClear(recorded.front().renderer);
        for (const Call& call : recorded)
            SDL_RenderGeometry(call.renderer, call.texture, call.vertices.data(), int(call.vertices.size()),
                               call.indices.data(), int(call.indices.size()));
        SDL_RenderPresent(recorded.front().renderer);
    }
}

BENCHMARK(itsTrianglesStraightToSdl);
BENCHMARK(wholeFrame);
const Limits frameLimits{{"wholeFrame", 1.7, "itsTrianglesStraightToSdl"}};

} // namespace
