-- Winners are now notified once the amount of AVAX is known. Deletes earlier notices, which were also created without a
-- vault.
delete from notices using race_rounds where about = 'prizes ' || race_rounds.id and settled_at is null;
-- Weeks are paid in order. Assigns weeks that wait for an earlier one to the same chain.
update race_rounds set chain = before.chain from race_rounds before
where race_rounds.settled_at is null and race_rounds.closed_at is not null and race_rounds.chain_week is null
  and before.settled_at is null and before.chain_week is not null and before.week < race_rounds.week;
delete from prizes using race_rounds where round = race_rounds.id and settled_at is null and chain is null;
