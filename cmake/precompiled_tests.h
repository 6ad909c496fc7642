#include "cmake/precompiled.h"

#include <gtest/gtest.h>
