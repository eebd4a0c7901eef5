#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/KeyStore.h"
#include "phone/PhoneStore.h"
#include "phone/calls/NativeCalls.h"
#include "phone/cloud/BackupFolder.h"
#include "tests/cloud/CloudGame.h"
#include "tests/engine/TempFolder.h"

// Two devices share a backup folder, and each is a process of its own, which dies at any moment. So this test has a
// program for itself: it must not have opened anything before.
namespace cloud_test {
namespace {

using CloudBackup::Runtime::EnumSocialBindType;

constexpr int kDevices = 2;
constexpr int kProfiles = 2;
constexpr int kFirstProfile = 1'000'000'001;

// All processes see it. Who plays has more coins than anybody before him.
struct Shared {
  int coins = 0;
  // What was last saved, by the guest of each device and under each profile.
  int guests[kDevices]{};
  int profiles[kProfiles]{};
  // What can be found again.
  struct Found {
    int profile = -1;  // whose coins lie in the game's store; none for the guest's
    int coins = 0;
    int archived = 0;
    int stored[kProfiles]{};
  } found[kDevices];
};

class Device {
 public:
  Device(const TempFolder& folder, int number, unsigned seed)
      : m_number(number),
        m_random(seed),
        m_login("com.quillon.bruvo.template.PlinthFB", "login", [this](std::string) { LogIn(); }) {
    engine::Files::Open(folder.Path("device" + std::to_string(number)));
    phone::BackupFolder::Choose(folder.Path("backup"));
    m_backups = &Begin();
  }

  [[noreturn]] void Live(Shared& shared) {
    m_backups->DownloadData(false);
    for (;;) {
      for (int steps = Draw(12); steps > 0; --steps) engine::World::Step(0.05);
      if (m_isWaiting) continue;  // nobody plays behind a dialog
      // He keeps what is worth more, or leaves the question open.
      const auto choose = std::exchange(Dialogs::choose, nullptr);
      if (Draw(3) != 0) choose(Dialogs::sides.first > Dialogs::sides.second);
      const int wish = Draw(8);
      if (wish < 3) Play(shared);
      if (wish == 3) m_backups->UploadData(false);
      if (wish == 4) m_backups->DownloadData(false);
      if (wish == 5) m_backups->IsSyncActive() ? SignOut() : SignIn();
    }
  }

  void Find(Shared::Found& found) const {
    const auto archive = m_backups->GetArchivedLocalPlayerData();
    found = {GetProfile(), GetCoins(), archive ? GetCoins(*archive) : 0, {}};
    for (int i = 0; i < kProfiles; ++i) {
      const auto newest = phone::BackupFolder::Get().FindNewest(kFirstProfile + i);
      if (newest) found.stored[i] = GetCoins(PlayerBackupData(*engine::Parse(newest->text)));
    }
  }

 private:
  int Draw(int below) { return static_cast<int>(m_random() % static_cast<unsigned>(below)); }
  static int GetProfile() {
    const int uid = engine::KeyStore::Game().GetInt("CloudBackupProgressUidCacheKey");
    return uid == 0 ? -1 : uid - kFirstProfile;
  }

  void Play(Shared& shared) const {
    SetCoins(++shared.coins);
    SettingMgr::Instance()->Save();
    (GetProfile() < 0 ? shared.guests[m_number] : shared.profiles[GetProfile()]) = GetCoins();
  }

  // What the phone does when the player has tapped a name.
  void LogIn() {
    phone::PhoneStore().SetInt("ProfileId", kFirstProfile + Draw(kProfiles));
    phone::PhoneStore().SetString("ProfileName", "Ann");
    phone::PhoneStore().SetString("ProfileToken", phone::BackupFolder::MakeMark());
    phone::MessageQueue::Send({"PlinthMessenger", "onFBLogin", "{}"});
  }
  void SignIn() {
    m_isWaiting = true;
    m_backups->BindSocialAccountEvent.Clear();
    m_backups->BindSocialAccountEvent.Add([this](Code) { m_isWaiting = false; });
    m_backups->BindSocialAccount(EnumSocialBindType::Facebook, false);
  }
  void SignOut() {
    m_isWaiting = true;
    m_backups->UploadDataEvent.Add([this](Code) {
      m_isWaiting = false;
      m_backups->UploadDataEvent.Clear();
      m_backups->LogoutSocialAccount(EnumSocialBindType::Facebook);
    });
    m_backups->UploadData(false);
  }

  int m_number;
  std::minstd_rand m_random;
  phone::StandIn m_login;
  CloudBackupMgr* m_backups;
  bool m_isWaiting = false;
};

template <class F>
pid_t Start(F run) {
  const pid_t process = fork();
  if (process == 0) {
    run();
    _exit(0);
  }
  return process;
}
int WaitFor(pid_t process) {
  int status = 0;
  waitpid(process, &status, 0);
  return status;
}

TEST(Devices, LoseNothingWhenTheyDie) {
  const TempFolder folder;
  Shared& shared =
      *new (mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Shared;
  std::minstd_rand random(7);
  for (int death = 0; death < 50; ++death) {
    const int number = static_cast<int>(random() % kDevices);
    const unsigned seed = random();
    const pid_t device = Start([&] { Device(folder, number, seed).Live(shared); });
    usleep(random() % 150'000);
    kill(device, SIGKILL);
    WaitFor(device);
    for (int i = 0; i < kDevices; ++i) {
      ASSERT_EQ(WaitFor(Start([&] { Device(folder, i, seed).Find(shared.found[i]); })), 0);
    }

    for (int i = 0; i < kDevices; ++i) {
      const auto& found = shared.found[i];
      EXPECT_GE(found.profile < 0 ? found.coins : found.archived, shared.guests[i]) << "of guest " << i;
    }
    for (int i = 0; i < kProfiles; ++i) {
      int most = shared.found[0].stored[i];
      for (const auto& found : shared.found) {
        if (found.profile == i) most = std::max(most, found.coins);
      }
      EXPECT_GE(most, shared.profiles[i]) << "of profile " << i;
    }
    if (HasFailure()) FAIL() << "after " << death + 1 << " deaths";
  }
  EXPECT_GT(shared.coins, 0);
}

}  // namespace
}  // namespace cloud_test
