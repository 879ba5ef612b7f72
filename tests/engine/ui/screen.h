// An empty UI on a small screen, for tests that look at what is drawn.
#pragma once

#include <gtest/gtest.h>

#include "engine/json.h"
#include "engine/layout.h"
#include "engine/report.h"
#include "engine/ui/panel.h"
#include "tests/play/player.h"

class Screen : public testing::Test
{
protected:
    explicit Screen(int width = 480, int height = 270) : player{{.width = width, .height = height}}
    {
        root = add(R"({"name": "UI Root", "layer": "UI", "UIRoot": {},
                       "children": [{"name": "Camera", "Camera": {"orthographic": true}}]})");
        engine::takeReports();
    }

    engine::Ref<engine::Object> add(const std::string& layout)
    {
        return engine::instantiate(engine::Layout::parse(layout), "test", root);
    }

    // The colour at a place in UI units, as "rrggbb".
    std::string colorAt(float x, float y)
    {
        const auto picture = game.picture();
        const engine::vec2 pixel = engine::cameraOfLayer(root->layer)->worldToScreen(root->toWorld({x, y, 0}));
        const auto [r, g, b, a] = picture->pixel(int(pixel.x), int(pixel.y));
        char text[7];
        std::snprintf(text, sizeof text, "%02x%02x%02x", engine::toByte(r), engine::toByte(g), engine::toByte(b));
        return text;
    }

    Player player;
    engine::Runtime& game = player.game;
    engine::Ref<engine::Object> root;
};
