#pragma once

// Makes the screens between runs known by name. Once, at the start.
void RegisterMetaTypes();
