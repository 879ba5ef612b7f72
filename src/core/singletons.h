// Managers: services of which there is one, reached from anywhere through `Instance()`.
//
// What `Instance()` needs of a large manager takes the compiler a while: a manager that many sources use has an
// `extern template` line below its class, and the same line without `extern` in its source.
#pragma once

#include <memory>

#include "core/game.h"
#include "engine/classes.h"
#include "engine/world.h"

namespace quillhaven
{

// The base of most managers. The first one made is the one: it survives scene changes, and a later one removes itself.
// Once the application quits, none is made any more.
template <class T>
class HVSingleton : public Component
{
public:
    static Ref<T> Instance()
    {
        if (!_instance)
            _instance = world().first<T>();
        if (!_instance && !isAppQuit())
            _instance = world().create("_" + classOf<T>().name).template add<T>();
        return _instance;
    }

    void on_create() override
    {
        quitRun = 0;
        if (_instance && _instance.get() != this)
            return object().destroy();
        _instance = static_cast<T*>(this);
        object().survive();
    }

    void on_quit() override { quitRun = world().number; }

private:
    static bool isAppQuit() { return quitRun == world().number; }

    inline static Ref<T> _instance;
    inline static long quitRun = 0; // the run of the game in which it was told to quit
};

// The base of managers with an object name of their own, `T::objectName`, and perhaps a step at their first use,
// `FirstUse`. One whose `livesWithScene` is true goes with its scene.
template <class T>
class NamedManager : public Component
{
public:
    static constexpr bool livesWithScene = false;

    static Ref<T> Instance()
    {
        if (!instance)
            instance = world().first<T>();
        if (!instance)
        {
            instance = world().create(T::objectName).template add<T>();
            instance->FirstUse();
        }
        return instance;
    }

    void FirstUse() {}

    void on_create() override
    {
        if (!T::livesWithScene)
            object().survive();
    }

private:
    inline static Ref<T> instance;
};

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
