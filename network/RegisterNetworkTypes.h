#pragma once

// Makes the classes of the network known by name. Once, at the start.
void RegisterNetworkTypes();
