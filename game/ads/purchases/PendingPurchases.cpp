#include "game/ads/purchases/PendingPurchases.h"

#include <bit>
#include <cstdint>
#include <cstring>
#include <map>

#include "engine/core/Error.h"

static_assert(std::endian::native == std::endian::little, "the format is little-endian");

using Byte = std::uint8_t;

static constexpr Byte kHeader = 0, kSameClass = 1, kSystemClass = 4, kClass = 5, kText = 6, kArray = 7, kReference = 9,
                      kEnd = 11, kLibrary = 12;
static constexpr Byte kOfPrimitive = 0, kOfText = 1, kOfSystemClass = 3, kOfClass = 4;
static constexpr Byte kBool = 1, kInt = 8, kFloat = 11;

static constexpr int kProgramId = 2;
static constexpr const char* kProgram = "Spider, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null";
static constexpr const char* kList = "System.Collections.Generic.List`1[[IAPData]]";
static constexpr int kMostPurchases = 1000;

namespace {
// Goes through a file in either direction, so that one description serves for both: what is passed is written, or read.
class Stream {
 public:
  Stream() = default;
  explicit Stream(std::string_view file) : m_file(file), m_isReading(true) {}

  bool IsReading() const { return m_isReading; }
  const std::string& GetFile() const { return m_file; }

  template <class T>
  requires std::is_arithmetic_v<T>
  void Pass(T& value) {
    if (m_isReading) {
      std::memcpy(&value, Take(sizeof value), sizeof value);
    } else {
      m_file.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
  }
  void Pass(bool& value) {
    Byte byte = value;
    Pass(byte);
    value = byte != 0;
  }
  // Its length stands before it, seven bits in each byte.
  void Pass(std::string& text) {
    std::size_t length = text.size();
    for (int shift = 0;; shift += 7) {
      Byte part = static_cast<Byte>((length >> shift & 0x7f) | (length >> shift > 0x7f ? 0x80 : 0));
      Pass(part);
      if (m_isReading) length = (shift == 0 ? 0 : length) | static_cast<std::size_t>(part & 0x7f) << shift;
      if (!(part & 0x80)) break;
      if (shift == 28) Fail();
    }
    if (m_isReading) {
      text.assign(Take(length), length);
    } else {
      m_file += text;
    }
  }
  // What always stands at this place.
  template <class... T>
  void Expect(T... constants) {
    (ExpectOne(constants), ...);
  }
  [[noreturn]] static void Fail() { throw engine::Error("this is no list of purchases"); }

 private:
  template <class T>
  void ExpectOne(T constant) {
    std::conditional_t<std::is_arithmetic_v<T>, T, std::string> found = constant;
    Pass(found);
    if (found != constant) Fail();
  }
  const char* Take(std::size_t length) {
    if (length > m_file.size() - m_at) Fail();
    return m_file.data() + std::exchange(m_at, m_at + length);
  }

  std::string m_file;
  std::size_t m_at = 0;
  bool m_isReading = false;
};

// The first object of a class describes it; the others point to that one.
class Classes {
 public:
  void Pass(Stream& stream, std::string& name, int id, void (*describe)(Stream&)) {
    Byte kind = m_first.contains(name) ? kSameClass : kClass;
    stream.Pass(kind);
    stream.Expect(id);
    if (kind == kClass) {
      stream.Pass(name);
      describe(stream);
      m_first[name] = id;
      return;
    }
    int first = stream.IsReading() ? 0 : m_first[name];
    stream.Pass(first);
    for (const auto& [known, at] : m_first) {
      if (kind == kSameClass && at == first) {
        name = known;
        return;
      }
    }
    Stream::Fail();
  }

 private:
  std::map<std::string, int> m_first;
};
}  // namespace

static void DescribeProduct(Stream& stream) {
  stream.Expect(7, "no", "price", "apppStoreIapId", "googlePlayIapId", "isConsumedIAP", "pageId", "coinNum");
  stream.Expect(kOfPrimitive, kOfPrimitive, kOfText, kOfText, kOfPrimitive, kOfClass, kOfPrimitive);
  stream.Expect(kInt, kFloat, kBool, "VoStaIapPageId", kProgramId, kInt, kProgramId);
}
static void DescribePage(Stream& stream) { stream.Expect(1, "value__", kOfPrimitive, kInt, kProgramId); }

static void Pass(Stream& stream, Classes& classes, IAPData& data, int id) {
  std::string kind = stream.IsReading() ? "" : data.isNoAD ? "IAPNoADBundle" : "IAPDataNormal";
  classes.Pass(stream, kind, id, &DescribeProduct);
  if (kind != "IAPNoADBundle" && kind != "IAPDataNormal") Stream::Fail();
  data.isNoAD = kind == "IAPNoADBundle";
  stream.Pass(data.no);
  stream.Pass(data.price);
  stream.Expect(kText, id + 1);
  stream.Pass(data.apppStoreIapId);
  stream.Expect(kText, id + 2);
  stream.Pass(data.googlePlayIapId);
  stream.Pass(data.isConsumedIAP);
  std::string page = stream.IsReading() ? "" : "VoStaIapPageId";
  classes.Pass(stream, page, id + 3, &DescribePage);
  int pageId = static_cast<int>(data.pageId);
  stream.Pass(pageId);
  data.pageId = static_cast<VoStaIapPageId>(pageId);
  if (page != "VoStaIapPageId" || engine::NameOf(data.pageId).empty()) Stream::Fail();
  stream.Pass(data.coinNum);
}

static void Pass(Stream& stream, std::vector<IAPData>& purchases) {
  constexpr int kRootId = 1, kListId = 3, kItemsId = 4, kFirstId = 5, kIdsOfOne = 4;
  stream.Expect(kHeader, kRootId, -1, 1, 0);
  stream.Expect(kLibrary, kProgramId, kProgram);
  stream.Expect(kClass, kRootId, "AllIAPDatas", 1, "datas", kOfSystemClass, kList, kProgramId);
  stream.Expect(kReference, kListId);

  int count = static_cast<int>(purchases.size());
  stream.Expect(kSystemClass, kListId, kList, 3, "_items", "_size", "_version");
  stream.Expect(kOfClass, kOfPrimitive, kOfPrimitive, "IAPData[]", kProgramId, kInt, kInt);
  stream.Expect(kReference, kItemsId);
  stream.Pass(count);
  if (count < 0 || count > kMostPurchases) Stream::Fail();
  purchases.resize(static_cast<std::size_t>(count));
  stream.Expect(0);

  constexpr Byte kSingle = 0;
  stream.Expect(kArray, kItemsId, kSingle, 1, count, kOfClass, "IAPData", kProgramId);
  for (int i = 0; i < count; ++i) stream.Expect(kReference, kFirstId + i * kIdsOfOne);
  Classes classes;
  int id = kFirstId;
  for (IAPData& data : purchases) Pass(stream, classes, data, std::exchange(id, id + kIdsOfOne));
  stream.Expect(kEnd);
}

std::string WritePurchases(const std::vector<IAPData>& purchases) {
  Stream stream;
  auto copy = purchases;
  Pass(stream, copy);
  return stream.GetFile();
}

std::vector<IAPData> ReadPurchases(std::string_view file) {
  Stream stream(file);
  std::vector<IAPData> purchases;
  Pass(stream, purchases);
  return purchases;
}
