#include "Answers.h"

namespace game {

std::vector<void (*)()>& Answers::All() {
    static std::vector<void (*)()> all;
    return all;
}

}
