#include "engine/sound/AudioSource.h"

#include "engine/scene/Register.h"

namespace engine {

COMPONENT(AudioSource)

}  // namespace engine
