#include <gtest/gtest.h>

#include "engine/core/Callback.h"
#include "engine/core/Clock.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Event.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Routine.h"
#include "engine/core/Values.h"

namespace engine {
namespace {

enum class Suit { Spade, Heart };
ENUM_NAMES(Suit, Spade, Heart)

struct Named {
  std::string name = "none";
  FIELDS(name)
};
struct Score : Named {
  int moves = 0;
  float factor = 0;
  Suit suit = Suit::Spade;
  std::vector<std::int64_t> times;
  std::optional<std::string> note;
  std::map<std::string, int> wins;
  FIELDS(moves, factor, suit, times, note, wins)
};

class Counter : public Target {
 public:
  explicit Counter(Event<int>& event) : m_event(event) {}
  void Add(int n) { total += n; }
  void AddOnce(int n) {
    total += n;
    m_event.Remove(Bind<&Counter::AddOnce>(this));
    m_event.Add(Bind<&Counter::Add>(this));
  }
  void Fail(int) { throw Error("a listener fails"); }
  int total = 0;

 private:
  Event<int>& m_event;
};

TEST(Records, KeepFieldOrderWithThoseOfTheBaseFirstAndReadBack) {
  Score score;
  score.name = "Ann";
  score.factor = 0.1f;
  score.suit = Suit::Heart;
  score.times = {5, 1ll << 40};
  score.wins["two"] = 2;
  const std::string text = ToText(score);
  EXPECT_EQ(text,
            R"({"name":"Ann","moves":0,"factor":0.1,"suit":1,"times":[5,1099511627776],"note":null,"wins":{"two":2}})");
  Score read;
  FromText(text, read);
  EXPECT_EQ(ToText(read), text);
  FromText(R"({"suit":"Spade"})", read);
  EXPECT_EQ(read.suit, Suit::Spade);
}

TEST(Records, RefuseWhatDoesNotFit) {
  for (const char* text : {"", "{", "[]", R"({"moves":"3"})", R"({"moves":3000000000})", R"({"moves":1.5})",
                           R"({"times":5})", R"({"name":7})", R"({"suit":"Club"})"}) {
    Score score;
    EXPECT_THROW(FromText(text, score), JsonError) << text;
  }
  EXPECT_THROW(Parse(std::string(100000, '[')), JsonError);
}

TEST(Events, MayChangeWhileTheyAreRaisedAndSurviveAListenerThatThrows) {
  Event<int> event;
  const Owned<Counter> counter = MakeOwned<Counter>(event);
  event.Add(Bind<&Counter::Fail>(counter.Get()));
  event.Add(Bind<&Counter::AddOnce>(counter.Get()));
  event.Raise(1);
  EXPECT_EQ(counter->total, 1);  // what was added inside is not called yet
  event.Raise(10);
  EXPECT_EQ(counter->total, 11);
  event.Remove(Bind<&Counter::Add>(counter.Get()));
  event.Raise(100);
  EXPECT_EQ(counter->total, 11);
}

TEST(Events, LoseTheLastOfEqualListeners) {
  static std::string heard;
  const Callback<int> one = [](int) { heard += "1"; };
  const Callback<int> two = [](int) { heard += "2"; };
  Event<int> event;
  for (const auto& listener : {one, two, one}) event.Add(listener);
  event.Remove(one);
  event.Raise(0);
  EXPECT_EQ(heard, "12");
}

TEST(Logs, GiveTextStackAndLevelAndNeverEnterAListenerFromInside) {
  static std::vector<std::string> heard;
  const Callback<const std::string&, const std::string&, Severity> listener =
      [](const std::string& text, const std::string& stack, Severity level) {
        heard.push_back(std::string(NameOf(level)) + " " + text + (stack.empty() ? "" : " with a stack"));
        Log::Info("from inside");
      };
  Log::Listener().Add(listener);
  Log::Warning("careful");
  Guard("a test", [] { throw Error("too late"); });
  Log::Listener().Remove(listener);
  EXPECT_EQ(heard, (std::vector<std::string>{"Warning careful", "Exception too late (in a test) with a stack"}));
}

TEST(Callbacks, KeepWhatIsSharedAndSkipWhatSomebodyElseOwned) {
  Event<int> event;
  Ref<Counter> handle;
  Callback<int> shared;
  Callback<int> foreign;
  Callback<int> lambda;
  int seen = 0;
  {
    const auto owned = MakeOwned<Counter>(event);
    Counter local(event);
    handle = owned;
    shared = Bind<&Counter::Add>(owned.Get());
    foreign = Bind<&Counter::Add>(&local);
    lambda = Bind(&local, [&seen](int n) { seen += n; });
    EXPECT_EQ(foreign, Callback<int>(Bind<&Counter::Add>(&local)));
    EXPECT_NE(foreign, shared);
    lambda(2);
  }
  foreign(1);
  lambda(1);
  EXPECT_EQ(seen, 2);
  EXPECT_TRUE(foreign.IsOrphan());
  shared(5);
  EXPECT_EQ(handle->total, 5);
  shared = nullptr;
  EXPECT_FALSE(handle);
  EXPECT_THROW(handle->Add(1), MissingReference);
  EXPECT_EQ(handle, Ref<Counter>());
}

TEST(ValueLists, ReadEnumsAsNumbersAndRefuseOtherKinds) {
  const Values values = {Suit::Heart, 2, 1.5f, "text", true, glm::vec3(1, 2, 3)};
  EXPECT_EQ(values[0].As<int>(), 1);
  EXPECT_EQ(values[1].As<Suit>(), static_cast<Suit>(2));
  EXPECT_EQ(values[1].As<float>(), 2.0f);
  EXPECT_EQ(values[3].As<std::string>(), "text");
  EXPECT_EQ(values[5].As<glm::vec3>().z, 3);
  EXPECT_THROW(values[3].As<int>(), Error);
  EXPECT_EQ(values[4].Or(7), 7);
}

Routine Inner(std::string* trace, bool fail) {
  *trace += "i";
  co_await NextFrame();
  if (fail) throw Error("inner");
  *trace += "j";
}
Routine Outer(std::string* trace) {
  *trace += "a";
  co_await Inner(trace, false);
  *trace += "b";
  try {
    co_await Inner(trace, true);
  } catch (const Error&) {
    *trace += "x";
  }
  co_await Seconds(2);
  *trace += "c";
}

TEST(Routines, StepThroughInnerOnesAndTheirExceptions) {
  std::string trace;
  Routine routine = Outer(&trace);
  EXPECT_TRUE(routine.Step());
  EXPECT_EQ(trace, "ai");
  EXPECT_TRUE(routine.Step());
  EXPECT_EQ(trace, "aijbi");
  EXPECT_TRUE(routine.Step());
  EXPECT_EQ(trace, "aijbix");
  EXPECT_EQ(routine.GetWait().seconds, 2);
  EXPECT_FALSE(routine.Step());
  EXPECT_EQ(trace, "aijbixc");
}

TEST(Dates, SplitAndJoinOnBothSidesOf1970) {
  for (const DateTime date :
       {DateTime{2026, 12, 22, 18, 30, 5}, DateTime{1969, 12, 31, 23, 59, 59}, DateTime{2024, 2, 29, 0, 0, 0}}) {
    EXPECT_EQ(Calendar::Split(Calendar::Join(date)), date);
  }
  EXPECT_EQ(Calendar::WeekDay(Calendar::Join({2026, 12, 22})), 2);
  EXPECT_EQ(Calendar::WeekDay(Calendar::Join({1969, 12, 28})), 0);
}

TEST(RandomNumbers, RepeatFromTheirSeedAndStayInRange) {
  Random::Seed(7);
  const int first = Random::Range(0, 1000);
  for (int i = 0; i < 1000; ++i) {
    const int n = Random::Range(-3, 4);
    EXPECT_TRUE(n >= -3 && n < 4);
  }
  Random::Seed(7);
  EXPECT_EQ(Random::Range(0, 1000), first);
  EXPECT_EQ(Random::Range(5, 5), 5);
}

}  // namespace
}  // namespace engine
