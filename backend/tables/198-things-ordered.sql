-- What one player at a time pays for: nobody pays twice for the same, in whatever way.
alter table payments add column thing text;
