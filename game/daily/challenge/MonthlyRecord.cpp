#include "game/daily/challenge/MonthlyRecord.h"

#include <algorithm>
#include <array>

#include "engine/core/Random.h"
#include "game/data/Days.h"
#include "game/framework/Utils.h"

using engine::Calendar;
using engine::DateTime;
using DayType = DailyRecord::DayType;

// --- A day

Challenge::Challenge(const DateTime& day) : m_dayTimestamp(static_cast<int>(Utils::ConvertToLocalTimestamp(day))) {
  const auto state = engine::Random::GetState();
  engine::Random::Seed(static_cast<std::uint64_t>(day.year * 10000 + day.month * 100 + day.day));
  info4 = engine::Random::Range(0, 100);
  engine::Random::SetState(state);
}

DateTime Challenge::GetDay() const { return Utils::ConvertFromLocalTimestamp(m_dayTimestamp); }

int MonthlyMedal::GetMedalLevel() const {
  if (medals >= days) return 3;
  return medals >= 20 ? 2 : medals >= 10 ? 1 : 0;
}

// --- What is stored of them

static constexpr int kWonLater = 2;
static constexpr int kWonOnTheDay = 4;
static constexpr std::size_t kThirtyDays = 15;

// What is too short to be a month is none.
static int ReadCode(std::string_view codes, int day) {
  if (codes.size() < kThirtyDays) return 0;
  if (day == 31) return codes.size() == kThirtyDays + 1 ? codes.back() - '0' : 0;
  const int index = day - 1;
  return Utils::Int30Decode(codes.substr(static_cast<std::size_t>(index / 10 * 5), 5)) >> (index % 10 * 3) & 7;
}

std::string MonthlyRecord::GetCodes() {
  std::array<int, 3> tens{};
  std::string last;
  for (int day = 1; day <= monthlyMedal.days; ++day) {
    const Challenge& challenge = *GetDailyRecord(day).challenges;
    const int code = challenge.isNowDone ? kWonOnTheDay : challenge.isDone ? kWonLater : 0;
    const int index = day - 1;
    if (day == 31) {
      last = std::to_string(code);
    } else {
      tens[static_cast<std::size_t>(index / 10)] |= code << (index % 10 * 3);
    }
  }
  return Utils::Int30Encode(tens[0]) + Utils::Int30Encode(tens[1]) + Utils::Int30Encode(tens[2]) + last;
}

// --- The month

MonthlyRecord::MonthlyRecord(const DateTime& lastOpenDay, std::string_view codes)
    : monthlyMedal{lastOpenDay.year, lastOpenDay.month, 0, Days::CountOf(lastOpenDay.year, lastOpenDay.month)},
      m_lastOpenDay(lastOpenDay.day),
      m_selectedDay(lastOpenDay.day) {
  static constexpr double kDaySeconds = 86400;
  const double first = Calendar::Join({lastOpenDay.year, lastOpenDay.month, 1});
  firstWeekNoneDay = Calendar::WeekDay(first);
  const int weeks = (firstWeekNoneDay + monthlyMedal.days + 6) / 7;
  for (int i = 0; i < weeks * 7; ++i) {
    const int day = i - firstWeekNoneDay + 1;
    DailyRecord& cell = alldailyRecords.emplace_back();
    cell.day = Calendar::Split(first + (day - 1) * kDaySeconds);
    if (day < 1 || day > monthlyMedal.days) continue;
    const int code = ReadCode(codes, day);
    cell.dayType = day > m_lastOpenDay ? DayType::Locked : DayType::Opened;
    cell.challenges = std::make_shared<Challenge>(cell.day);
    cell.challenges->isDone = (code & (kWonLater | kWonOnTheDay)) != 0;
    cell.challenges->isNowDone = (code & kWonOnTheDay) != 0;
  }
  GetSelectedDailyRecord().dayType = DayType::Selected;
  CountMedals();
  ResetSelectedDay();
}

DailyRecord& MonthlyRecord::GetDailyRecord(int day) {
  return alldailyRecords[static_cast<std::size_t>(firstWeekNoneDay + std::clamp(day, 1, monthlyMedal.days) - 1)];
}

void MonthlyRecord::SetSelectedDay(int day) {
  DailyRecord& cell = GetDailyRecord(day);
  if (cell.dayType == DayType::Locked) return;
  GetSelectedDailyRecord().dayType = DayType::Opened;
  cell.dayType = DayType::Selected;
  m_selectedDay = cell.day.day;
}

void MonthlyRecord::ResetSelectedDay() {
  if (!GetSelectedDailyRecord().challenges->isDone) return;
  int day = m_lastOpenDay;
  while (day > 0 && GetDailyRecord(day).challenges->isDone) --day;
  SetSelectedDay(day > 0 ? day : m_lastOpenDay);
}

bool MonthlyRecord::HasOpenDay(int upTo) {
  for (int day = 1; day <= std::min(upTo, monthlyMedal.days); ++day) {
    if (!GetDailyRecord(day).challenges->isDone) return true;
  }
  return false;
}

void MonthlyRecord::CountMedals() {
  monthlyMedal.medals =
      static_cast<int>(std::count_if(alldailyRecords.begin(), alldailyRecords.end(), [](const DailyRecord& cell) {
        return cell.challenges && cell.challenges->isDone;
      }));
}
