/*
 * Plays one transition at a time as a sequence that goes on frame by frame. Begin turns on the
 * extra camera, blocks touches and fits the grid to the view; Cover and Uncover then hand Show a
 * covered share, and End undoes the switches. Show turns the share into cells, alpha or a shifted
 * panel, by type.
 */
#include "ui/camera_transition_manager.h"

#include "engine/layout.h"
#include "engine/ui/touch_events.h"
#include "ui/camera_trans_grid.h"

namespace quillhaven
{

namespace
{

using enum eTransitionType;

bool IsLook(eTransitionType type)
{
    return type != NONE && type != WHOLE_COLOR_FADE && type != MOVE_FADE;
}

bool IsFade(eTransitionType type)
{
    return type == BLACK || type == WHITE;
}

// From where a panel slides in, in views.
vec3 SideOf(eTransitionType type)
{
    switch (type)
    {
    case MOVE_LEFT:
        return {1, 0, 0};
    case MOVE_RIGHT:
        return {-1, 0, 0};
    case MOVE_UP:
        return {0, -1, 0};
    case MOVE_DOWN:
        return {0, 1, 0};
    default:
        return vec3(0);
    }
}

// The member is emptied before the call, so a callback may set its successor without having it
// wiped afterwards.
void Tell(CameraTransitionManager::FinishCall& callback)
{
    if (const auto call = std::exchange(callback, nullptr))
        call();
}

} // namespace

// Far below the town, on a layer that no other camera draws.
void CameraTransitionManager::on_create()
{
    constexpr int layer = 17;
    constexpr float overAll = 10;
    HVSingleton::on_create();
    // A second instance stops here and gets no camera or grid of its own.
    if (Instance().get() != this)
        return;
    object().setPosition({0, -1000, 0});
    object().setLayers(layer);
    gTransitionCamera = object().add<Camera>();
    gTransitionCamera->orthographic = true;
    gTransitionCamera->depth = overAll;
    gTransitionCamera->setEnabled(false);
    gCameraTransGrid = addChild(object(), "Prefabs/CameraTransition/CameraTransGrid")->get<CameraTransGrid>();
}

void CameraTransitionManager::StartTransition(eTransitionType type, float inTime, float outTime, float stayTime)
{
    if (IsLook(type))
        restart(running, Transition(type, inTime, outTime, stayTime));
}

void CameraTransitionManager::StartOneTransition(bool fadeIn, eTransitionType type, float time)
{
    if (IsFade(type))
        restart(running, OneTransition(fadeIn, type, time));
}

Sequence CameraTransitionManager::Transition(eTransitionType type, float inTime, float outTime, float stayTime)
{
    Begin(type);
    co_await Cover(type, inTime);
    Tell(gStartFinishCallBack);
    co_await seconds(stayTime);
    Tell(gStayFinishCallBack);
    co_await Uncover(type, outTime);
    End();
}

// Tells only of the end; the start and stay callbacks keep what was set.
Sequence CameraTransitionManager::OneTransition(bool fadeIn, eTransitionType type, float time)
{
    Begin(type);
    if (fadeIn)
        co_await Cover(type, time);
    else
        co_await Uncover(type, time);
    End();
}

Sequence CameraTransitionManager::Cover(eTransitionType type, float time)
{
    // A time of 0 skips the loop, so nothing is divided by it and the view is covered at once.
    for (float passed = 0; passed < time; passed += float(Time::frame))
    {
        Show(type, passed / time, false);
        co_await nextFrame();
    }
    Show(type, 1, false);
}

Sequence CameraTransitionManager::Uncover(eTransitionType type, float time)
{
    // A share of 0 needs no showing, since End turns the camera off right after.
    for (float passed = 0; passed < time; passed += float(Time::frame))
    {
        Show(type, 1 - passed / time, true);
        co_await nextFrame();
    }
}

void CameraTransitionManager::Begin(eTransitionType type)
{
    gTransitionCamera->setEnabled(true);
    touchEvents().ignoreAll = true;
    // SetVertex moves the grid to fit the view, so its place can only be read afterwards.
    gCameraTransGrid->SetVertex();
    inView = gCameraTransGrid->object().worldPosition();
    gCameraTransGrid->material.colors["_TintColor"] = type == WHITE ? Color{1, 1, 1} : Color{0, 0, 0};
}

void CameraTransitionManager::End()
{
    gTransitionCamera->setEnabled(false);
    touchEvents().ignoreAll = false;
    Tell(gEndFinishCallBack);
}

// With 16 * 16 = 256 cells, a QUAD covered by a quarter shows cells 0 to 63 on the way in, but 192
// to 255 on the way out, so it also empties from below.
void CameraTransitionManager::Show(eTransitionType type, float covered, bool leaves)
{
    const int cells = gCameraTransGrid->gGridCount * gCameraTransGrid->gGridCount;
    const int shown = type == QUAD ? int(covered * float(cells)) : cells;
    ShowCells(leaves ? cells - shown : 0, leaves ? cells : shown);
    if (IsFade(type))
        gCameraTransGrid->material.colors["_TintColor"].a = covered;
    // The first and last points are opposite corners and give the panel's size; MOVE_LEFT at a
    // share of 0.25 stands 0.75 of the width aside.
    const vec3 view = gCameraTransGrid->vertices.back() - gCameraTransGrid->vertices.front();
    gCameraTransGrid->object().setWorldPosition(inView + SideOf(type) * view * (1 - covered));
}

// Row by row from below.
void CameraTransitionManager::ShowCells(int first, int last)
{
    const int count = gCameraTransGrid->gGridCount;
    auto& triangles = gCameraTransGrid->triangles;
    triangles.clear();
    for (int cell = first; cell < last; ++cell)
    {
        // A row has one point more than cells: with 16, cell 17 starts at point 18, and the point
        // above it is 35.
        const int corner = cell / count * (count + 1) + cell % count, above = corner + count + 1;
        triangles.insert(triangles.end(), {corner, above, corner + 1, corner + 1, above, above + 1});
    }
}

} // namespace quillhaven
