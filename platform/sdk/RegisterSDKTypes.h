#pragma once

// The SDK classes that a scheme may name.
void RegisterSDKTypes();
