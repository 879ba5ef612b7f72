// A base for components that something goes through often: it keeps a list of those that count.
#pragma once

#include "engine/object.h"

namespace engine
{

template <class T>
class Gathered : public Component
{
public:
    static const std::vector<T*>& all() { return all_; }

    void on_shown() override
    {
        place_ = all_.size();
        all_.push_back(static_cast<T*>(this));
    }

    void on_hidden() override
    {
        all_.back()->place_ = place_;
        std::swap(all_[place_], all_.back());
        all_.pop_back();
    }

private:
    inline static std::vector<T*> all_;

    size_t place_ = 0;
};

} // namespace engine
