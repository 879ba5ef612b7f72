// Further kinds of services of which there is one. The game has none of them yet.
#pragma once

#include <memory>

#include "core/singletons.h"

namespace quillhaven
{

// One object of a scene. Once it is gone, there is none for the rest of the run.
template <class T>
class MonoSingleton : public Component
{
public:
    static Ref<T> Instance()
    {
        if (goneRun == world().number)
            return {};
        if (!_instance)
            _instance = world().first<T>();
        if (!_instance)
        {
            _instance = world().create(classOf<T>().name).template add<T>();
            _instance->object().name = _instance->type().name;
        }
        return _instance;
    }

    static bool HasInstance() { return bool(_instance); }
    static bool IsDestroyed() { return !HasInstance(); }

    void on_destroy() override { End(); }
    void on_quit() override { End(); }

private:
    static void End()
    {
        _instance = nullptr;
        goneRun = world().number;
    }

    inline static Ref<T> _instance;
    inline static long goneRun = 0;
};

// One plain object, made at the first use of its class and, once destroyed, not again.
template <class T>
class Singleton
{
public:
    virtual ~Singleton() = default;

    static T* Instance() { return instance().get(); }
    virtual void Destory() { instance().reset(); }

private:
    static std::unique_ptr<T>& instance()
    {
        static auto one = std::make_unique<T>();
        return one;
    }
};

} // namespace quillhaven
