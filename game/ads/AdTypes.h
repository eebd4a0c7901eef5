#pragma once
#include "engine/core/EnumNames.h"

// Kinds of adverts as the game tells them apart. A gate answers with the kind that would show, with None when there is
// none to be had, and with CoolDownTime when the place wants none now.
enum class AdType { CoolDownTime = -1, None, Banner, Interstitial, RewardedVideo, BBanner, Native, CrossPromotion };
ENUM_NAMES(AdType, CoolDownTime, None, Banner, Interstitial, RewardedVideo, BBanner, Native, CrossPromotion)

// How well they pay. A set is the sum of its grades.
enum class AdGrade { Default = 0, Hight = 1, Middle = 2, Low = 4 };
