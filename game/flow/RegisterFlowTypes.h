#pragma once

// Makes the classes of the session's flow known by name. Once, at the start.
void RegisterFlowTypes();
