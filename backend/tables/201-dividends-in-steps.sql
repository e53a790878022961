-- The last player who has got a day's dividends, while others still wait for theirs.
alter table company_days add column paid_to text;
