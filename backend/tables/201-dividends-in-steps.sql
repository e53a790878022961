-- The last player who has received the day's dividends. Null if all have.
alter table company_days add column paid_to text;
