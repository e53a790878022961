-- When the operator was told of what has to be paid back.
alter table refunds add column told_at timestamptz;
