#include "game/native/services/BVGoogleReview.h"

#include "game/native/LMPlinthMessenger.h"
#include "game/native/NativeClass.h"

using Review = NativeClass<"com.bruvo.googlereview.IBruvoReviewManager">;

static void HearShowResult() {
  const auto handler = engine::Bind<&BVGoogleReview::OnGoogleReviewShowResult>();
  LMPlinthMessenger::eventGoogleReviewShowResult.Remove(handler);
  LMPlinthMessenger::eventGoogleReviewShowResult.Add(handler);
}

void BVGoogleReview::OpenGoogleReview() {
  HearShowResult();
  Review::Call("openGoogleReview");
}

void BVGoogleReview::LoadGoogleReview() {
  HearShowResult();
  const auto handler = engine::Bind<&BVGoogleReview::OnGoogleReviewLoadResult>();
  LMPlinthMessenger::eventGoogleReviewLoadResult.Remove(handler);
  LMPlinthMessenger::eventGoogleReviewLoadResult.Add(handler);
  Review::Call("loadGoogleReview");
}

void BVGoogleReview::StartGoogleReview() { Review::Call("startGoogleReview"); }
