#include "game/native/services/BVPlinthShare.h"

#include "game/framework/events/HearOnce.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/NativeClass.h"

using Share = NativeClass<"com.quillon.bruvo.template.PlinthShare">;

void BVPlinthShare::ShareViaOS(OptionalText text, OptionalText url, OptionalText imageFilePath, const engine::Rect&) {
  Nubra::HearOnce(LMPlinthMessenger::eventPlinthShareResult, engine::Bind<&BVPlinthShare::OnPlinthShareResult>());
  Share::Call("shareViaOS", text.value_or(""), url.value_or(""), imageFilePath.value_or(""));
}
void BVPlinthShare::ShareViaAlbum(Text imageFilePath) { Share::Call("shareViaAlbum", imageFilePath); }
void BVPlinthShare::ShareVideoViaAlbum(Text videoFilePath, Text title) {
  Share::Call("shareVideoViaAlbum", videoFilePath, title);
}
