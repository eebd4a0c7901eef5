#include "game/native/services/BVGoogleReview.h"

#include "game/framework/events/HearOnce.h"
#include "game/native/LMPlinthMessenger.h"
#include "game/native/NativeClass.h"

using Review = NativeClass<"com.bruvo.googlereview.IBruvoReviewManager">;

static void HearShowResult() {
  Nubra::HearOnce(LMPlinthMessenger::eventGoogleReviewShowResult,
                  engine::Bind<&BVGoogleReview::OnGoogleReviewShowResult>());
}

void BVGoogleReview::OpenGoogleReview() {
  HearShowResult();
  Review::Call("openGoogleReview");
}

void BVGoogleReview::LoadGoogleReview() {
  HearShowResult();
  Nubra::HearOnce(LMPlinthMessenger::eventGoogleReviewLoadResult,
                  engine::Bind<&BVGoogleReview::OnGoogleReviewLoadResult>());
  Review::Call("loadGoogleReview");
}

void BVGoogleReview::StartGoogleReview() { Review::Call("startGoogleReview"); }
