// What nearly every source of the game includes, compiled once.
#pragma once

#include "engine/precompiled.h"

#include "core/singletons.h"
#include "engine/layout.h"
#include "engine/text.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
