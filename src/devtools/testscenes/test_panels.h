// Ways to begin the game anew: as it is, or with another server.
#pragma once

#include "devtools/developer_page.h"

namespace quillhaven
{

class UIPanelPXTestSceneScript : public HVUIPanelInterface
{
public:
    void TestBtnClick(); // from the logo on

    void on_start() override; // tries the cipher of the device's account

    static void describe(Class<UIPanelPXTestSceneScript>);

private:
    std::string password;
};

class UIPanelHVServerSelectScript : public HVUIPanelInterface
{
public:
    static void describe(Class<UIPanelHVServerSelectScript>);

private:
    template <int build>
    void Choose();
};

} // namespace quillhaven
