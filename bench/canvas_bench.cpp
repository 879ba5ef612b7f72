// A frame of 3,000 quads through the canvas, beside the same triangles straight to SDL.
#include <benchmark/benchmark.h>

#include <random>

#include <SDL.h>

#include "bench/limits.h"
#include "engine/canvas.h"

namespace
{

using namespace engine;

constexpr int width = 1280, height = 720;
// Quads 0 to 4 use texture 0, quads 5 to 9 texture 1, and quad 100 is back at texture 0. That
// makes 600 runs of five quads.
constexpr int quadCount = 3000, textureCount = 20, neighbours = 5; // so many in a row share their texture
constexpr int size = 48;

struct Quad
{
    int texture;
    std::array<vec2, 4> corners;
};

// The seed is fixed, so both benchmarks draw the same quads in the same order and their times can
// be compared.
std::vector<Quad> scatterQuads()
{
    std::mt19937 random(1);
    std::vector<Quad> quads;
    for (int i = 0; i < quadCount; ++i)
    {
        // Keeps each quad wholly on the screen: x is at most 1231, so its right edge is at most
        // 1279.
        const vec2 at(int(random() % (width - size)), int(random() % (height - size)));
        // The corners go from bottom left over top left and top right to bottom right. The texture
        // coordinates in straightToSdl follow the same order.
        quads.push_back(
            {i / neighbours % textureCount, {at + vec2(0, size), at, at + vec2(size, 0), at + vec2(size, size)}});
    }
    return quads;
}

// Like an emoji: a full disc with a soft edge.
void paint(std::span<uint8_t> bytes)
{
    for (int i = 0; i < size * size; ++i)
    {
        // Distance from the middle of the picture. The alpha below is full up to 22 pixels, half
        // at 23 and zero at 24, which makes the soft edge.
        const float distance = glm::length(vec2(i % size, i / size) - float(size) / 2);
        bytes[size_t(i) * 4] = 200;
        bytes[size_t(i) * 4 + 3] = toByte((float(size) / 2 - distance) / 2);
    }
}

void throughCanvas(benchmark::State& state)
{
    Display display(width, height);
    const auto quads = scatterQuads();
    std::vector<TexturePtr> textures;
    for (int i = 0; i < textureCount; ++i)
        paint(textures.emplace_back(std::make_shared<Texture>(size, size))->bytes());
    for (auto _ : state)
    {
        display.begin();
        for (const Quad& quad : quads)
            display.canvas().quad(textures[size_t(quad.texture)], quad.corners, {});
        display.present();
    }
}

void straightToSdl(benchmark::State& state)
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    std::vector<uint8_t> bytes(size * size * 4);
    paint(bytes);
    std::vector<SDL_Texture*> textures;
    for (int i = 0; i < textureCount; ++i)
    {
        textures.push_back(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, size, size));
        SDL_UpdateTexture(textures.back(), nullptr, bytes.data(), size * 4);
        SDL_SetTextureBlendMode(textures.back(), SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(textures.back(), SDL_ScaleModeLinear);
    }

    const auto quads = scatterQuads();
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
    for (int i = 0; i < quadCount; ++i)
    {
        constexpr SDL_FPoint uv[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
        for (size_t corner = 0; corner < 4; ++corner)
        {
            const vec2 at = quads[size_t(i)].corners[corner];
            vertices.push_back({{at.x, at.y}, {255, 255, 255, 255}, uv[corner]});
        }
        // Two triangles for each quad. Indices count from the start of a run of five, not of the
        // whole list, as the drawing loop passes a pointer to the run's first vertex: quad 7 is
        // third in its run and uses 8 to 11.
        for (const int index : {1, 2, 3, 1, 3, 0})
            indices.push_back(i % neighbours * 4 + index);
    }
    for (auto _ : state)
    {
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        // One call for each run, with 20 vertices and 30 indices. This relies on the quads of a
        // run sharing a texture and on quadCount being a multiple of neighbours.
        for (int i = 0; i < quadCount; i += neighbours)
            SDL_RenderGeometry(renderer, textures[size_t(quads[size_t(i)].texture)], &vertices[size_t(i) * 4],
                               neighbours * 4, &indices[size_t(i) * 6], neighbours * 6);
        SDL_RenderPresent(renderer);
    }
    // The renderer goes first, as it draws into the surface; its textures are freed along with it.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
}

BENCHMARK(straightToSdl);
BENCHMARK(throughCanvas);
const Limits canvasLimits{{"throughCanvas", 1.5, "straightToSdl"}};

} // namespace
