-- Winners hear of their AVAX once its sum is known. They were told at the closing bell, also where no vault pays them.
delete from notices using race_rounds where about = 'prizes ' || race_rounds.id and settled_at is null;
-- Weeks wait for each other: behind one that the vault hasn't paid yet, the others are still to come there, too.
update race_rounds set chain = before.chain from race_rounds before
where race_rounds.settled_at is null and race_rounds.closed_at is not null and race_rounds.chain_week is null
  and before.settled_at is null and before.chain_week is not null and before.week < race_rounds.week;
delete from prizes using race_rounds where round = race_rounds.id and settled_at is null and chain is null;
