// What the link costs: messages that wait for a frame, and an account record with a full bag.
