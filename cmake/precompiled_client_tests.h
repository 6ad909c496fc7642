#include "cmake/precompiled_client.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
