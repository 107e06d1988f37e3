#pragma once

// Closes what is still open of the last session outside of any status, and empties everything in memory that
// belongs to an account. What is stored on the device stays. The old screen's windows read the player until
// they close, so this runs behind the fade to the login screen.
void ForgetPlayer();
