// What the training hall shows beside its hero: lists of those who can be chosen, and panels that work with the chosen.
// They know the hall, see ui_panel_training_main_script.h, and not each other. A list tells the hall of each tap; the
// hall hands the hero to the panel and has the list mark whom the panel takes.
#pragma once

#include "heroes/training/train_hero_grade_panel_script.h"
#include "heroes/training/train_hero_mix_panel_script.h"
#include "heroes/training/train_hero_reinforce_panel_script.h"
#include "heroes/training/training_hero_lists.h"
#include "heroes/training/training_item_lists.h"
#include "heroes/training/training_item_panels.h"
