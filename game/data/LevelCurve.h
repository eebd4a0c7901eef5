#pragma once
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

namespace UI_B {

// How much experience each level takes. Beyond the table the last step repeats for ever.
class LevelCurve {
 public:
  LevelCurve() = default;
  explicit LevelCurve(std::vector<int> exps) : m_exps(std::move(exps)) {}
  // From a table of the game, [{"Exp": 20}, …]: the first line is level 2. With fewer than two lines all is level 1.
  static LevelCurve Load(std::string_view table);

  int GetLevel(int exp) const;
  int GetNeededExp(int level) const;
  // How far it is from its level to the next, 0 to 1.
  float GetProgress(int exp) const;
  // What gives the same level on this curve, and the same share of it, as exp does on another.
  int Convert(int exp, const LevelCurve& from) const;

 private:
  bool IsUsable() const { return m_exps.size() >= 2; }
  long long GetLastStep() const { return static_cast<long long>(m_exps.back()) - m_exps[m_exps.size() - 2]; }

  std::vector<int> m_exps;
};

}  // namespace UI_B
