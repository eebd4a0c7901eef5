#pragma once
#include "game/native/LMPlinthMessenger.h"

// The receiver for a scene that wants to bring its own.
class PlinthMessenger : public LMPlinthMessenger {};
