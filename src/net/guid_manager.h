// Numbers for what the server has not numbered yet, for requests, and for those who wait for an answer.
#pragma once

#include "core/singletons.h"

namespace quillhaven
{

// Counts up; a number that was given back goes out again first.
class NumberStock
{
public:
    explicit NumberStock(int base = 0) : last_(base) {}

    int Take();
    void GiveBack(int number) { returned_.push_back(number); }
    int latest() const { return latest_; } // taken; 0 at first

private:
    int last_, latest_ = 0;
    std::vector<int> returned_;
};

class GuidManager : public NamedManager<GuidManager>
{
public:
    static constexpr const char* objectName = "GuidManager";

    void Init();

    int GetLocalBaseGuid() const { return base_number; }
    int GetLocalGuid() { return local_.Take(); } // for town objects and heroes without a number from the server
    int GetNetLocalGuid() { return net_.Take(); }
    void SaveNetLocalGuid(int id) { net_.GiveBack(id); }
    int GetPingLocalGuid() { return ping_.Take(); }
    int GetCurPingGuid() const { return ping_.latest(); }

private:
    static constexpr int base_number = 100000000;

    NumberStock local_{base_number}, net_, ping_;
};

} // namespace quillhaven

// Described once, in its source.
extern template const engine::ClassInfo& engine::classOf<quillhaven::GuidManager>();
