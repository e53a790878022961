-- When the operator was notified of the refund.
alter table refunds add column told_at timestamptz;
