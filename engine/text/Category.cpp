#include "engine/text/Category.h"

#include <hb.h>

namespace engine {

static_assert(static_cast<int>(Category::Zs) == HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR, "the same order");

Category CategoryOf(char32_t character) {
  return static_cast<Category>(hb_unicode_general_category(hb_unicode_funcs_get_default(), character));
}

}  // namespace engine
