#pragma once
#include <string_view>
#include <vector>

#include "game/defines/IAPData.h"

// The purchases under way as the file "iap.dat" holds them: objects in the binary format MS-NRBF, with the members of
// IAPData.
std::string WritePurchases(const std::vector<IAPData>& purchases);
// Throws Error for anything that WritePurchases doesn't write.
std::vector<IAPData> ReadPurchases(std::string_view file);
