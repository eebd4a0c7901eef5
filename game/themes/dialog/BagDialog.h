#pragma once
#include "game/themes/dialog/ThemePages.h"

class BagCellItemTipsBubble;
class WinAnimTableView;

namespace engine {
class Image;
class InputField;
}  // namespace engine

namespace UI_B {

class AllToast;
class CollectedBar;

// The themes dialog: here the player chooses what the table looks like, buys card faces, sees the win animations and
// learns how to get what is missing.
class BagDialog : public ThemePages {
 public:
  // HOME is this dialog, GAME the one that slides in over the table.
  enum class eBagType { HOME, GAME };
  friend ENUM_NAMES(eBagType, HOME, GAME)

  // With a callback, called at the end, it opens with the win animations.
  static void Show(eBagType eType, engine::Callback<> callBack = nullptr);

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override;
  void OnDestroy() override;
  void Close() override;

  void RefreshData() override;
  void RefreshUI() override;
  void LeavePage() override;
  void OnClickedItem(const engine::Ref<ThemeItem>& item, const engine::Ref<engine::Object>& cell) override;
  void OnRefreshTheme(int key, const engine::Values& param) override;

 private:
  void OnClickedBagItem(int key, const engine::Values& args);
  void RefreshProgress();
  bool ShowToast();

  // --- For those who try the game out
  void ShowTests();
  void ShowWinCount();
  void UnlockAll();
  void AddWin();
  void SetWinsTo3();
  void SetWins();
  void CheckWins();

  engine::Ref<WinAnimTableView> m_winAnimTableView;
  engine::Ref<CollectedBar> m_progressPart;
  engine::Ref<engine::Image> m_iconImage;
  std::vector<engine::SpritePtr> m_iconRes;  // by page
  engine::Ref<BagCellItemTipsBubble> m_bagCellItemTipsBubble;
  engine::Ref<AllToast> m_allToast;
  engine::Ref<engine::Text> m_winCountText;
  engine::Ref<engine::InputField> m_inputSetWinCount;
  engine::Callback<> m_aniThemeCallBack;
  FIELDS(m_winAnimTableView, m_progressPart, m_iconImage, m_iconRes, m_bagCellItemTipsBubble, m_allToast,
         m_winCountText, m_inputSetWinCount)
  METHODS(UnlockAll, AddWin, SetWinsTo3, SetWins)
};

}  // namespace UI_B
