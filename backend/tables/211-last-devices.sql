-- On which device somebody was online last, and until when on another one.
alter table online add device text, add elsewhere_at timestamptz;
