#pragma once

// The components of this folder that templates name, and its table rows.
void RegisterResourceTypes();
