#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Fields.h"

// The deal of one day, and whether it was ever won. The one in play is stored as it stands here.
struct Challenge {
  int type = 2;
  int info1 = 0, info2 = 0, info3 = 0;
  int info4 = 0;  // by chance, but always the same for a day
  bool isDone = false;
  bool isNowDone = false;  // on that very day
  int m_dayTimestamp = 0;  // its midnight in local seconds since 1970
  FIELDS(type, info1, info2, info3, info4, isDone, isNowDone, m_dayTimestamp)

  explicit Challenge(const engine::DateTime& day = {});
  engine::DateTime GetDay() const;
};

// A cell of the calendar.
struct DailyRecord {
  enum class DayType { None, Opened, Selected, Locked };  // None lies outside of the month

  engine::DateTime day;
  DayType dayType = DayType::None;
  std::shared_ptr<Challenge> challenges;  // only of days in the month
};

struct MonthlyMedal {
  int year = 0;
  int month = 0;
  int medals = 0;
  int days = 0;

  // 0, or the month's crown: 1 is bronze for ten medals, 2 silver for twenty, 3 gold for all.
  int GetMedalLevel() const;
};

// A month of challenges as the calendar shows it, in whole weeks from Sunday on. One of its days is selected.
class MonthlyRecord {
 public:
  // The days after the last open one are locked. The codes tell which are won, see GetCodes.
  MonthlyRecord(const engine::DateTime& lastOpenDay, std::string_view codes);

  MonthlyMedal monthlyMedal;
  int firstWeekNoneDay = 0;  // cells before the first day
  std::vector<DailyRecord> alldailyRecords;

  bool IsOf(const engine::DateTime& day) const {
    return monthlyMedal.year == day.year && monthlyMedal.month == day.month;
  }
  DailyRecord& GetDailyRecord(int day);
  int GetSelectedDay() const { return m_selectedDay; }
  DailyRecord& GetSelectedDailyRecord() { return GetDailyRecord(m_selectedDay); }
  // One that can't be played changes nothing.
  void SetSelectedDay(int day);
  // From a day that is won to the last open one that isn't.
  void ResetSelectedDay();
  bool HasOpenDay(int upTo);

  void CountMedals();
  // Three bits a day, ten days in five characters; a 31st is one digit more.
  std::string GetCodes();

 private:
  int m_lastOpenDay = 0;
  int m_selectedDay = 0;
};
