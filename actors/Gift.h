#pragma once

namespace game {

enum class Gift { Closed, Due, Taken };  // a step that is claimed once

}
