// The 2D UI is laid out for a 16:9 screen. This measures the real one, keeps what belongs at an edge there, and does so
// again whenever the screen changes.
//
//     ResolutionManager::Instance()->SetResPos(*coins, true, true); // in the upper right corner, from now on
//     coins->setPosition({578, 494, 0});                            // where it stands on a 16:9 screen
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/singletons.h"

namespace quillhaven
{

// A phone with a notch: the side offset is smaller by it, and some screens leave a margin below it.
struct s_NotchOption
{
    std::string modelName; // a part of the device's
    float notchOffset = 0, notchMargin = 0;

    static void describe(Class<s_NotchOption>);
};

// Stands in the logo scene.
struct NotchOption : Component
{
    std::vector<s_NotchOption> gNotchList;

    static void describe(Class<NotchOption>);
};

class ResolutionManager : public HVSingleton<ResolutionManager>
{
public:
    enum e_ResRatioType
    {
        SIXTEEN_NINE,
        SIXTEEN_TEN,
        FOUR_THREE,
        EIGHTEEN_DOT_NINE,
        NINETEEN_DOT_NINE,
        UNDEFINED
    };
    enum eRatioAspectType
    {
        NORMAL,
        WIDTH_LARGE,
        HEIGHT_LARGE
    };

    bool gIsNotchTest = false;

    e_ResRatioType ResRatioType() const { return gResRatioType; }
    eRatioAspectType RatioAspectType() const { return gRatioAspectType; }
    float ScreenRatio() const { return gScreenRatio; }
    vec2 ResVec() const { return gResVec; } // side and top/bottom offset, in units of the UI root
    vec2 UINeedSizeVec() const;             // what a background must have to cover the screen, in the same units
    bool IsNotch() const { return gIsNotch; }
    float NotchOffset() const { return gNotchOffset; }
    float NotchMargin() const { return gNotchMargin; }
    float ScreenRatioGap() const; // by how much the screen is narrower than 16:9
    float ScreenRatioPerLandscape2560() const;

    // The object's position counts from that edge.
    void SetResPos(Object&, bool right, bool up);
    void SetResXPos(Object&, bool right);
    void SetResYPos(Object&, bool up);
    void SetNotchMargin(Object&); // and from above the notch's margin

    // What else depends on the screen: called at once, and after each change while the component lives.
    void Follow(Component&, std::function<void()> fit);

    void SetIsNotchTest(bool test) { gIsNotchTest = test; }
    void SetTestNotch(const std::string& device, const std::string& notch, const std::string& margin);

    void on_start() override;
    void on_update() override;

private:
    struct EdgePlace
    {
        Ref<Object> object;
        vec2 side{0, 0}; // 1: right or up, -1: left or down
        bool isAboveNotch = false;
    };
    struct Follower
    {
        Ref<Component> component;
        std::function<void()> fit;
    };

    Sequence Measure();
    void CalculateRes();
    void FindNotch();
    void Classify(vec2 root);
    EdgePlace& PlaceOf(Object&);
    void Place(const EdgePlace&) const;

    std::vector<EdgePlace> edgePlaces;
    std::vector<Follower> followers;
    vec2 measured{0, 0};

    e_ResRatioType gResRatioType = UNDEFINED;
    eRatioAspectType gRatioAspectType = NORMAL;
    float gScreenRatio = 0;
    vec2 gResVec{0, 0};
    bool gIsNotch = false;
    float gNotchOffset = 0, gNotchMargin = 0;

    bool gIsNotchTestTriggerOn = false;
    std::string gNotchTestDevice;
    float gNotchTestNotch = 0, gNotchTestMargin = 0;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::ResolutionManager>();
