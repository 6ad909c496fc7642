#include "client/live/stage/views/SugorokuVSLiveView.h"

COMPONENT(Zav::SugorokuVSLiveView)
