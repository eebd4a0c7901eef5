#include "game/native/PlinthMessenger.h"

#include "engine/scene/Register.h"

COMPONENT(PlinthMessenger)
