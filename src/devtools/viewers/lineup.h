// A row of characters who all do the same, to see whether a clip suits everybody.
#pragma once

#include "devtools/viewers/model_browser.h"
#include "engine/ui/label.h"

namespace quillhaven
{

// On each of them. A drag turns it.
class AnimationChange : public Touchable
{
public:
    void Test(const std::string& aniName); // goes on as before where it has no such clip
    void HideWeapons(bool hidden);

    void on_press(bool pressed) override;
    void on_update() override;

private:
    bool isRotating = false;
    float preMousePos = 0, startAngle = 0;
};

// A place for somebody: whoever the object is called after.
class cs_InstanceChar : public Component
{
public:
    void on_create() override;
};

// The farther a row is from the middle of its list, the narrower it is.
class coverFlowUnit : public Component
{
public:
    int cellWidth = 135;
    float downScale = 0.1f;

    void on_physics() override;
    static void describe(Class<coverFlowUnit>);
};

class cs_text : public HVUIPanelInterface
{
public:
    void ActingAni(const std::string& aniName);
    void WeaponHide();

    void on_start() override;
    static void describe(Class<cs_text>);

private:
    bool weapon = false; // put away
    std::vector<std::string> aniNames;
    Ref<NameList> aniList;
    Ref<Label> aniText;
};

} // namespace quillhaven
