-- The device that a player was last online with, and until when they were online with another one.
alter table online add device text, add elsewhere_at timestamptz;
