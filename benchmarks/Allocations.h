#pragma once

/// The number of this thread's allocations so far. Those of others, such as the network's, delay no frame.
extern thread_local long allocations;
