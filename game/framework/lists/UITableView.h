#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/framework/lists/ScrollList.h"

class UITableView;

// A row. Rows of one kind share an identifier, so that one which scrolled out can come back as another of its kind.
class UITableViewCell : public engine::Component {
 public:
  // Draws itself anew from its data.
  virtual void RefreshUI() {}

  int index = -1;  // of the row that it shows, -1 while it shows none
  std::string identifier;
  FIELDS(identifier)
};

struct UITableViewDataSource {
  virtual ~UITableViewDataSource() = default;
  virtual int NumberOfCells(UITableView& tableview) = 0;
  // One from the view's reuse list, or a new one. None leaves the row empty.
  virtual engine::Ref<UITableViewCell> CellForIndex(UITableView& tableview, int index) = 0;
};

struct UITableViewDelegate {
  virtual ~UITableViewDelegate() = default;
  virtual float HeightForIndex(UITableView& tableview, int index) = 0;
  virtual void OnScrollChanged(glm::vec2) {}
};

// A long list of rows of different heights, of which only those exist that can be seen.
class UITableView : public ScrollList {
 public:
  // The data has changed: asks for everything again.
  void ReloadData();
  // Lets the rows that are shown draw themselves again.
  void RefreshUI();

  // The rows that are shown, from the top; the first and the last of them, none when there are none.
  const std::vector<engine::Ref<UITableViewCell>>& GetVisibleCells() const { return m_usedCells; }
  engine::Ref<UITableViewCell> HeadCellInSight() const { return m_usedCells.empty() ? nullptr : m_usedCells.front(); }
  engine::Ref<UITableViewCell> TailCellInSight() const { return m_usedCells.empty() ? nullptr : m_usedCells.back(); }
  engine::Ref<UITableViewCell> CellAtIndex(int index) const;

  // Rows that scrolled out: the last of any kind, or the first of a kind. None when there is none.
  engine::Ref<UITableViewCell> DequeueReusableCell();
  engine::Ref<UITableViewCell> DequeueReusableCellWithIdentifier(std::string_view identifier);

  // Shows the row at the lower edge of the view, also before the first reload.
  void ScrollToIndex(int index);
  // The list can't be scrolled beyond these offsets; -1 is no limit.
  void SetLImitedRange(float top, float bottom);

  engine::Event<const engine::Ref<UITableViewCell>&> eventCellWillAppear;
  engine::Event<const engine::Ref<UITableViewCell>&> eventCellWillDisappear;

  engine::Ref<UITableViewDelegate> Delegate;
  engine::Ref<UITableViewDataSource> Datasource;

 protected:
  void OnStart() override;
  void ShowVisible() override;
  void OnScrolled() override;

 private:
  void MeasureRows();
  void MoveCellOutOfSight(std::size_t place);
  void InsertCellAtIndex(int index);

  bool m_reloadOnStart = true;
  float m_roomBelow = 0;  // the last row, so that it comes clear of a soft edge
  std::vector<engine::Ref<UITableViewCell>> m_usedCells;
  std::vector<engine::Ref<UITableViewCell>> m_unUsedCells;
  float m_limitedRangeTop = -1;
  float m_limitedRangeBottom = -1;
  FIELDS(m_reloadOnStart, m_roomBelow, Delegate, Datasource)
};
