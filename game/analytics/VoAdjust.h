#pragma once
#include <string>

// Reports to the attribution service for which remote settings hold a token each; without one nothing is sent.
class VoAdjust {
 public:
  // Listens to adverts from now on. Once a run.
  static void Launch();
  static void Stop();

  static void EnterGame();
  static void QuitGame();
  static void FinishGame(bool win, bool magicWandUsed);
  static void OnBuyPoint();
  static void OnBuyPointIS();
  static void OnBuyPointTJ();
};
