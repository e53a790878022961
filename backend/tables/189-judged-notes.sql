-- The price at the due time, which decided the result.
alter table analyst_notes add column price_due double precision;
update analyst_notes set price_due = last_price_by(symbol, due_at) where result is not null;
