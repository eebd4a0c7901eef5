#pragma once
#include <string>

#include "engine/core/Callback.h"

// A guide as it stands at this moment: made for one question, and gone before the player has answered it.
class GuideItem {
 public:
  enum class Status { NotReach, isWorking, isFinished };

  explicit GuideItem(std::string aName) : name(std::move(aName)) {}
  virtual ~GuideItem() = default;

  virtual Status GetStartedStatus() const = 0;
  // Calls back when the player has done what he was shown.
  virtual void DoGuide(const engine::Callback<>& finishedCallback) const = 0;

  const std::string name;  // also the tag of its buttons

 protected:
  int GetStep() const;
  void SetStep(int step) const;
};

// Points at a button whenever it is asked to, as long as the player is at its level.
class GuideItemInfinity : public GuideItem {
 public:
  GuideItemInfinity(std::string aName, int aLevel, bool aIsForce)
      : GuideItem(std::move(aName)), m_level(aLevel), m_isForce(aIsForce) {}

  Status GetStartedStatus() const override;
  void DoGuide(const engine::Callback<>& finishedCallback) const override;
  void ForceFinish() const;

 private:
  const int m_level;  // 0 is any
  const bool m_isForce;
};

// The same, until the button was tapped once.
class GuideItemSingleTime : public GuideItemInfinity {
 public:
  using GuideItemInfinity::GuideItemInfinity;

  Status GetStartedStatus() const override;
  void DoGuide(const engine::Callback<>& finishedCallback) const override;
};
