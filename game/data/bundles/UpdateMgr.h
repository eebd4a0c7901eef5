#pragma once
#include <map>
#include <string>

#include "engine/core/Event.h"
#include "engine/storage/Bundle.h"
#include "game/framework/singletons/TMonoSingleton.h"

namespace engine {
class WebRequest;
}

namespace ABRes {

// Where bundles are downloaded from.
struct Const {
  // The two roots, "https://…/" or "file:///…/": settings of whoever publishes bundles. Folders of this machine as long
  // as there is no server.
  static inline std::string kURLBaseGC = "file:///srv/spider/";
  static inline std::string kURLBaseAWS = "file:///srv/spider-spare/";
  static constexpr const char* kURLAssetBundles = "u2d/Vireo4/Android/";
  static constexpr const char* kURLAssetBundlesTest = "u2d/Vireo4/Android_test/";
  static constexpr const char* kFileNameABHashInfo = "hashs.json";  // the MD5 of each bundle, by its name
};

// Downloads bundles, each once for all who wait for it. What fails is tried again, at first at one root and then at the
// other, and once more whenever the network comes back.
class UpdateMgr : public Nubra::TMonoSingleton<UpdateMgr> {
 public:
  struct AssetBundleWebRequest : engine::Target {
    std::string assetBundleName;
    engine::BundlePtr assetBundle;
    std::string hashCode;  // empty when nobody told which one to expect
    bool isDone = false;   // with the bundle, or without when everybody gave it up
    engine::Event<> done;

    float GetProgress() const;  // 0 to 1
    void Abort() { S()->StopRequests({assetBundleName}); }

   private:
    friend class UpdateMgr;
    int m_holders = 1;
    engine::Owned<engine::WebRequest> m_webRequest;  // while one is on its way
    int m_retryTimes = 0;
    float m_retryCooldown = 0;
  };
  using Download = engine::Owned<AssetBundleWebRequest>;

  // Ends at once for a bundle that an earlier run has kept, and for what is no name of a bundle.
  Download UpdateABBundle(const std::string& abName);
  // One of its holders gives it up.
  void StopUpdateABBundle(const std::string& abName);
  void StopRequests(const std::vector<std::string>& abNames);  // whoever holds them
  void StopAllRequest();
  Download GetRequest(const std::string& abName) const;  // none when it isn't on its way

  // Asks for the list of hashes. From then on only these bundles are taken.
  void UpdateABHashInfo();
  const std::map<std::string, std::string>& GetABHashInfo();
  bool SetABHashInfoStr(const std::string& text);  // false for what is no such list

  // Begins anew with all that has failed.
  void OnNetworkBack();

 protected:
  void OnStart() override;
  void OnFrame() override;
  void OnDestroy() override { StopAllRequest(); }

 private:
  void Ask(const Download& download);
  void OnBundle(const Download& download, const std::string& hash, const engine::WebRequest& answer);
  void End(const Download& download);
  void OnHashInfo(const engine::WebRequest& answer);

  std::map<std::string, Download> m_abWebRequests;
  std::optional<std::map<std::string, std::string>> m_abHashInfo;
  engine::Owned<engine::WebRequest> m_hashRequest;
  bool m_abHashInfoNeedRetry = false;
  int m_abHashInfoRetryTimes = 0;
  float m_abHashInfoRetryCooldown = 0;
  bool m_isReachable = false;
  float m_networkReachablityTimer = 0;
};

}  // namespace ABRes
