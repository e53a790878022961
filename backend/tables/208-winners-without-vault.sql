-- Winners hear of their AVAX once its sum is known. They were told at the closing bell, also where no vault pays them.
delete from notices using race_rounds where about = 'prizes ' || race_rounds.id and settled_at is null;
delete from prizes using race_rounds where round = race_rounds.id and settled_at is null and chain_week is null;
