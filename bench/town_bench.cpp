// A frame with 2,000 town sprites, beside the same triangles straight to SDL; and what an edit of a large town costs.
#include <benchmark/benchmark.h>

#include <SDL.h>

#include "engine/drawable.h"
#include "engine/field/field_camera.h"
#include "engine/field/field_sprite.h"
#include "engine/field/town_order.h"
#include "engine/runtime.h"

namespace
{

using namespace engine;

constexpr int width = 1920, height = 1080;
constexpr int columns = 50, rows = 40;
constexpr const char* kinds[] = {"house", "tree", "fir", "garden_house", "shop"};

struct Town
{
    Runtime game{{.contentFolder = "content", .width = width, .height = height}};
    Ref<Camera> camera;
    std::vector<Ref<FieldSprite>> sprites; // from far to near

    Town()
    {
        Object& look = world().create("look");
        look.setPosition({columns / 2, 0, -rows / 2});
        look.setAngles({0, 315, 0});
        Object& eye = world().create("camera");
        camera = eye.add<Camera>();
        FieldCamera& follow = eye.add<FieldCamera>();
        follow.lookObject = look;
        follow.zoom = 2.5f;
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column)
                addSprite({column, row});
        game.frame(0.02);
    }

    void addSprite(Cell cell)
    {
        Object& unit = world().create("unit");
        unit.setPosition(cellCentre(cell));
        unit.add<Footprint>();
        sprites.push_back(unit.add<FieldSprite>());
        sprites.back()->picture = kinds[sprites.size() / 5 % 5];
    }
};

void TownThroughWorld(benchmark::State& state)
{
    Town town;
    for (auto _ : state)
    {
        town.game.display.begin();
        drawWorld(town.game.display.canvas());
        town.game.display.present();
    }
}

struct BareSprites
{
    SDL_Texture* texture;
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;

    void add(vec2 foot, vec2 size)
    {
        const int at = int(vertices.size());
        const float left = std::round(foot.x - size.x / 2), right = std::round(foot.x + size.x / 2);
        const float top = std::round(foot.y - size.y), bottom = std::round(foot.y);
        constexpr SDL_Color white{255, 255, 255, 255};
        vertices.push_back({{left, bottom}, white, {0, 1}});
        vertices.push_back({{left, top}, white, {0, 0}});
        vertices.push_back({{right, top}, white, {1, 0}});
        vertices.push_back({{right, bottom}, white, {1, 1}});
        for (const int corner : {1, 2, 3, 1, 3, 0})
            indices.push_back(at + corner);
    }
};

SDL_Texture* upload(SDL_Renderer* renderer, Texture& picture)
{
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC,
                                             picture.width(), picture.height());
    SDL_UpdateTexture(texture, nullptr, picture.bytes().data(), picture.width() * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

void TownStraightToSdl(benchmark::State& state)
{
    Town town;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::map<Texture*, SDL_Texture*> textures;
    std::vector<BareSprites> groups;
    for (const auto& sprite : town.sprites)
    {
        const vec3 foot = sprite->object().worldPosition(), right(town.camera->object().worldMatrix()[0]);
        const vec2 pixel = town.camera->worldToScreen(foot);
        const float tall = town.camera->worldToScreen(foot + right).x - pixel.x;
        const Picture& picture = *pictures().find("Town", sprite->picture, tall);
        SDL_Texture*& texture = textures[picture.texture.get()];
        if (!texture)
            texture = upload(renderer, *picture.texture);
        if (groups.empty() || groups.back().texture != texture)
            groups.push_back({texture, {}, {}});
        groups.back().add(pixel, {tall * picture.size.x / picture.size.y, tall});
    }
    for (auto _ : state)
    {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        for (const auto& [texture, vertices, indices] : groups)
            SDL_RenderGeometry(renderer, texture, vertices.data(), int(vertices.size()), indices.data(),
                               int(indices.size()));
        SDL_RenderPresent(renderer);
    }
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
}

void RankTown(benchmark::State& state)
{
    std::vector<CellArea> areas;
    const int side = int(std::sqrt(state.range(0)));
    for (int i = 0; i < int(state.range(0)); ++i)
        areas.push_back({i % side * 3, i / side * 3, 1 + i % 3, 1 + i / 7 % 3});
    for (auto _ : state)
        benchmark::DoNotOptimize(rankFarToNear(areas));
}

BENCHMARK(TownThroughWorld)->Unit(benchmark::kMillisecond);
BENCHMARK(TownStraightToSdl)->Unit(benchmark::kMillisecond);
BENCHMARK(RankTown)->Arg(3000)->Arg(6000)->Unit(benchmark::kMicrosecond);

} // namespace
