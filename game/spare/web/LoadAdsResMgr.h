#pragma once
#include <string>
#include <vector>

#include "game/framework/singletons/TSingleton.h"

namespace ABRes {

// What the advert that brought the player here has shown him, as its group's name tells: "spring [bg:3,7-de:1]" are the
// backgrounds 3 and 7.
class LoadAdsResMgr : public Nubra::TSingleton<LoadAdsResMgr> {
 public:
  void LoadAdIds();
  const std::vector<std::string>& BGAdInfos() const { return m_BGAdInfos; }
  // What can't be read ends the list; what came before it stays.
  void Read(std::string_view adGroup);

 private:
  std::vector<std::string> m_BGAdInfos;
};

}  // namespace ABRes
