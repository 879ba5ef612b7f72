// The 2D UI is laid out for a 16:9 screen. This measures the real one, once, and tells by how much what belongs at the
// edges must move to get there.
#pragma once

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

    void SetResPos(Object&, bool right, bool up) const;
    void SetResXPos(Object&, bool right) const;
    void SetResYPos(Object&, bool up) const;
    void SetNotchMargin(Object&) const;

    void SetIsNotchTest(bool test) { gIsNotchTest = test; }
    void SetTestNotch(const std::string& device, const std::string& notch, const std::string& margin);

    void on_start() override;

private:
    Sequence Measure();
    void CalculateRes();
    void FindNotch();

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
